/*
 * Turns tagged text into a flat list of letters, each with its glyph and size settled. Read walks
 * the text once: Apply lets a tag change the stacks or the bold depth, and Add gives each letter
 * what is then on top. Read clears all this state first, so an instance can be reused, but its
 * earlier letters are lost.
 */
using System.Globalization;
using System.Text;

namespace Solmira.Engine.Drawing.Text;

/// <summary>One character with what the tags around it say.</summary>
/// <param name="Index">Where it begins in the source text.</param>
internal readonly record struct Letter(int Index, int CodePoint, Glyph Glyph, float Size, Color? Color);

/// <summary>
/// Reads colour, size and bold tags. Each kind has a stack of its own, so tags may be crossed or left open; a stray
/// closing tag is dropped, and anything else in angle brackets is plain text.
/// </summary>
internal sealed class RichText
{
    private const float MAX_SIZE = 500;

    private readonly Stack<Color> m_colors = new();
    private readonly Stack<float> m_sizes = new();
    private int m_boldDepth;

    public List<Letter> Letters { get; } = [];

    public void Read(ReadOnlySpan<char> text, TextStyle style, bool literal)
    {
        Letters.Clear();
        m_colors.Clear();
        m_sizes.Clear();
        m_boldDepth = 0;
        for (int i = 0, length; i < text.Length; i += length)
        {
            // Counts both brackets, so "<b>" gives 3 and Apply sees the 1 character between them.
            // Without a closing bracket IndexOf gives -1 and the length is 0.
            length = !literal && text[i] == '<' ? text[i..].IndexOf('>') + 1 : 0;
            if (length > 0 && Apply(text.Slice(i + 1, length - 2), i, style))
                continue;
            // Also reached when Apply refuses a tag: the length is overwritten, so only the "<"
            // becomes a letter and the rest is read on as text.
            Rune.DecodeFromUtf16(text[i..], out var rune, out length);
            Add(i, rune, style);
        }
    }

    private void Add(int index, Rune rune, TextStyle style)
    {
        var typeface = Typeface.Of(m_boldDepth > 0 ? FontWeight.ExtraBold : style.Weight);
        // A tab is itself a control character, so it must be tested before IsInvisible to get the
        // width of a space.
        var glyph =
            rune.Value == '\t' ? typeface[' ']
            : IsInvisible(rune) ? Glyph.None
            : typeface[rune.Value];
        var size = m_sizes.TryPeek(out var tagged) ? tagged : style.Size;
        // Null leaves the colour to the text's style, which TextBlock fills in when it places the
        // letter.
        Color? color = !style.IgnoresColorTags && m_colors.TryPeek(out var tinted) ? tinted : null;
        Letters.Add(new Letter(index, rune.Value, glyph, size, color));
    }

    private static bool IsInvisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format
        || rune.Value is >= 0xFE00 and <= 0xFE0F;

    private bool Apply(ReadOnlySpan<char> tag, int index, TextStyle style)
    {
        var split = tag.IndexOf('=');
        var value = split < 0 ? [] : tag[(split + 1)..].Trim("\"' ");
        switch (split < 0 ? tag : tag[..split])
        {
            case "color" when Color.TryParse(value, out var color):
                m_colors.Push(color);
                return true;
            case "size" when TryReadSize(value, style.Size, out var size):
                m_sizes.Push(Math.Clamp(size, 1, MAX_SIZE));
                return true;
            case "b":
                m_boldDepth++;
                return true;
            case "br":
                Add(index, new Rune('\n'), style);
                return true;
            case "/color":
                m_colors.TryPop(out _);
                return true;
            case "/size":
                m_sizes.TryPop(out _);
                return true;
            case "/b":
                m_boldDepth = Math.Max(0, m_boldDepth - 1);
                return true;
            default:
                return false;
        }
    }

    /// <summary>"40", "+6", "-6" or "120%".</summary>
    private static bool TryReadSize(ReadOnlySpan<char> value, float normal, out float size)
    {
        if (!float.TryParse(value.TrimEnd('%'), CultureInfo.InvariantCulture, out size) || !float.IsFinite(size))
            return false;
        // The percent sign is tested before the plus or minus. With a normal size of 40, "120%"
        // gives 48, "-6" gives 34 and "+50%" gives 20.
        if (value[^1] == '%')
            size = size * normal / 100;
        else if (value[0] is '+' or '-')
            size += normal;
        return true;
    }
}
