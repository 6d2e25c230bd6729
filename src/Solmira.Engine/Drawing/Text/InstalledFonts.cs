/*
 * Finds a glyph by asking the system's font match first, then the Linux files in their listed
 * order, until a face has the character.
 */
using SkiaSharp;

namespace Solmira.Engine.Drawing.Text;

/// <summary>The fonts of the machine, for the characters that the game's typeface lacks.</summary>
internal static class InstalledFonts
{
    // On Linux our build of Skia knows no fonts by itself.
    private const string LINUX_FOLDER = "/usr/share/fonts";

    /// <summary>
    /// The folder is listed once, on the first search, and each file is opened only when a search
    /// gets as far as it, then kept.
    /// </summary>
    private static readonly Lazy<Lazy<SKTypeface?>[]> s_files = new(ListFiles);

    public static Glyph? Find(int codePoint) =>
        s_files
            .Value.Select(file => file.Value)
            .Prepend(SKFontManager.Default.MatchCharacter(codePoint))
            .Select(face => face is null ? null : Glyph.From(face, codePoint))
            .FirstOrDefault(glyph => glyph is not null);

    private static Lazy<SKTypeface?>[] ListFiles()
    {
        if (!Directory.Exists(LINUX_FOLDER))
            return [];
        // True sorts after false, so descending order puts bold files first; ordinal names settle
        // ties.
        return
        [
            .. Directory
                .EnumerateFiles(LINUX_FOLDER, "*Sans*.?t?", new EnumerationOptions { RecurseSubdirectories = true })
                .Where(file => !file.Contains("Italic") && !file.Contains("Oblique") && !file.Contains("Mono"))
                .OrderByDescending(file => file.Contains("Bold"))
                .ThenBy(file => file, StringComparer.Ordinal)
                .Select(file => new Lazy<SKTypeface?>(() => SKTypeface.FromFile(file))),
        ];
    }
}
