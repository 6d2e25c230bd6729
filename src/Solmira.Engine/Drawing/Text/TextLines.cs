namespace Solmira.Engine.Drawing.Text;

/// <summary>The letters from <paramref name="Start"/> up to <paramref name="End"/>, set on one baseline.</summary>
/// <param name="Width">Without the blanks at its end.</param>
/// <param name="Top">Downwards from the top of the first line.</param>
/// <param name="Size">Of its largest letter.</param>
internal readonly record struct Line(int Start, int End, float Width, float Top, float Height, float Size)
{
    public const float CAP_HEIGHT = 0.714f;

    /// <summary>Capitals are centred in the line, which is what looks centred on a button.</summary>
    public float Baseline => Top + (Height + Size * CAP_HEIGHT) / 2;
}

/// <summary>Breaks letters into lines of a given width.</summary>
internal sealed class TextLines
{
    // Layout hands back the width that was measured, give or take rounding.
    public const float TOLERANCE = 0.05f;

    public List<Line> Lines { get; } = [];
    public Vector2 Size { get; private set; }

    /// <summary>Some word was too long for a line of its own.</summary>
    public bool SplitsWord { get; private set; }

    public void Break(List<Letter> letters, TextStyle style, float scale, float maxWidth)
    {
        Lines.Clear();
        Size = default;
        SplitsWord = false;
        var start = 0;
        do
        {
            var end = FindEnd(letters, start, (maxWidth + TOLERANCE) / scale);
            AddLine(letters, start, end, style, scale);
            start = end;
        } while (start < letters.Count);

        if (letters is [.., { CodePoint: '\n' }])
            AddLine(letters, start, start, style, scale);
    }

    private int FindEnd(List<Letter> letters, int start, float maxWidth)
    {
        var width = 0f;
        var lastBreak = start;
        for (var i = start; i < letters.Count; i++)
        {
            var letter = letters[i];
            if (letter.CodePoint == '\n')
                return i + 1;
            width += letter.Glyph.Advance * letter.Size;
            if (width > maxWidth && i > start && !IsBlank(letter))
            {
                SplitsWord |= lastBreak == start;
                return lastBreak > start ? lastBreak : i;
            }
            if (IsBlank(letter) || (letter.CodePoint == '-' && i > start && !IsBlank(letters[i - 1])))
                lastBreak = i + 1;
        }
        return letters.Count;
    }

    private void AddLine(List<Letter> letters, int start, int end, TextStyle style, float scale)
    {
        float pen = 0,
            width = 0,
            size = start == end ? style.Size * scale : 0;
        for (var i = start; i < end; i++)
        {
            pen += letters[i].Glyph.Advance * letters[i].Size * scale;
            size = MathF.Max(size, letters[i].Size * scale);
            if (!IsBlank(letters[i]))
                width = pen;
        }
        var line = new Line(start, end, width, Size.Y, size * style.LineHeight, size);
        Lines.Add(line);
        Size = new Vector2(MathF.Max(Size.X, width), Size.Y + line.Height);
    }

    private static bool IsBlank(in Letter letter) => letter.CodePoint is ' ' or '\t' or '\n' or 0x200B;
}
