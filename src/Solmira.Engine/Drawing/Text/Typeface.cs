/*
 * Hands out glyphs by code point from one shared instance per weight, which loads its font file on
 * first use and keeps the glyphs it has found.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Text;

/// <summary>One weight of the game's typeface. What it lacks is borrowed from the fonts of the machine.</summary>
internal sealed class Typeface
{
    private const int REPLACEMENT = 0xFFFD;

    private static readonly Lazy<Typeface> s_semiBold = new(() => new Typeface("OpenSans-SemiBold.ttf"));
    private static readonly Lazy<Typeface> s_extraBold = new(() => new Typeface("OpenSans-ExtraBold.ttf"));

    private readonly ConcurrentDictionary<int, Glyph> m_glyphs = new();

    private Typeface(string file)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "fonts", file);
        Face = SKTypeface.FromFile(path) ?? throw new FileNotFoundException("The typeface is missing.", path);
    }

    public SKTypeface Face { get; }

    /// <summary>
    /// The factory runs outside the dictionary's locks, so Find may come back through here.
    /// </summary>
    public Glyph this[int codePoint] => m_glyphs.GetOrAdd(codePoint, static (code, self) => self.Find(code), this);

    public static Typeface Of(FontWeight weight) => (weight == FontWeight.ExtraBold ? s_extraBold : s_semiBold).Value;

    /// <summary>
    /// A code point without a glyph gets that of U+FFFD, or of '?' if U+FFFD is missing too.
    /// </summary>
    private Glyph Find(int codePoint) =>
        Glyph.From(Face, codePoint)
        ?? InstalledFonts.Find(codePoint)
        ?? this[codePoint == REPLACEMENT ? '?' : REPLACEMENT];
}
