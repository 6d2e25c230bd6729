using System.Runtime.InteropServices;

namespace Solmira.Engine.Drawing.Text;

/// <summary>How a text is to lie in a rectangle.</summary>
/// <param name="MinSize">The smallest size that it may shrink to in order to fit.</param>
internal readonly record struct TextFrame(
    Rect Rect,
    TextAlign Align,
    VerticalAlign VerticalAlign,
    bool Wrap,
    float MinSize
);

/// <summary>A letter at its place.</summary>
/// <param name="Box">The room that it takes in its line.</param>
internal readonly record struct PlacedLetter(
    int Index,
    Rect Box,
    float Baseline,
    float Size,
    Color Color,
    Sprite? Fill,
    Sprite? Stroke
);

/// <summary>A text set into a rectangle. All its lists are reused, so a text that keeps changing makes no garbage.</summary>
internal sealed class TextBlock
{
    private readonly RichText m_text = new();
    private readonly TextLines m_lines = new();
    private readonly List<PlacedLetter> m_placed = [];
    private TextStyle m_style = TextStyle.Default;
    private TextFrame? m_frame;
    private int m_sourceLength;

    /// <summary>The letters in reading order, and after them an empty one that marks the end.</summary>
    public ReadOnlySpan<PlacedLetter> Letters => CollectionsMarshal.AsSpan(m_placed);

    public Rect Bounds { get; private set; }

    /// <summary>The size of untagged letters after shrinking.</summary>
    public float Size { get; private set; }

    public string PlainText => string.Concat(m_text.Letters.Select(letter => char.ConvertFromUtf32(letter.CodePoint)));

    private float Stroke => m_style.StrokeAt(m_style.Size);

    public void Read(ReadOnlySpan<char> text, TextStyle style, bool literal)
    {
        m_text.Read(text, style, literal);
        m_style = style;
        m_sourceLength = text.Length;
        m_frame = null;
    }

    public Vector2 Measure(float width, TextAlign align)
    {
        m_lines.Break(m_text.Letters, m_style, 1, width - Stroke, align == TextAlign.Center);
        return m_lines.Size + new Vector2(m_text.Letters.Count > 0 ? Stroke : 0, 0);
    }

    public void Place(TextFrame frame)
    {
        if (m_frame == frame)
            return;
        m_frame = frame;

        // A side of no length sets no limit: the text then simply lies around the node.
        var rect = frame.Rect;
        var room = new Vector2(
            rect.Width > 0 ? rect.Width - Stroke : float.PositiveInfinity,
            rect.Height > 0 ? rect.Height : float.PositiveInfinity
        );
        Size = m_style.Size;
        while (!BreakToFit(room, frame) && Size > frame.MinSize)
            Size = MathF.Max(frame.MinSize, Size - MathF.Max(1, MathF.Floor(Size / 24)));

        var across = (int)frame.Align / 2f;
        var axis = float.Lerp(rect.Min.X + Stroke / 2, rect.Max.X - Stroke / 2, across);
        var top = rect.Max.Y - (rect.Height - m_lines.Size.Y) * (int)frame.VerticalAlign / 2f;
        Bounds = new Rect(new Vector2(axis - m_lines.Size.X * across, top - m_lines.Size.Y), m_lines.Size);
        PlaceLetters(axis, across, top);
    }

    private bool BreakToFit(Vector2 room, TextFrame frame)
    {
        m_lines.Break(
            m_text.Letters,
            m_style,
            Size / m_style.Size,
            frame.Wrap ? room.X : float.PositiveInfinity,
            frame.Align == TextAlign.Center
        );
        var excess = m_lines.Size - room;
        return !m_lines.SplitsWord && MathF.Max(excess.X, excess.Y) <= TextLines.TOLERANCE;
    }

    private void PlaceLetters(float axis, float across, float top)
    {
        m_placed.Clear();
        Rect box = default;
        foreach (var line in m_lines.Lines)
        {
            box = new Rect(axis - line.Width * across, top - line.Top - line.Height, 0, line.Height);
            for (var i = line.Start; i < line.End; i++)
            {
                var (index, _, glyph, size, color) = m_text.Letters[i];
                size *= Size / m_style.Size;
                box = new Rect(box.Max.X, box.Min.Y, glyph.Advance * size, line.Height);
                var stroke = m_style.Outline is null ? null : glyph.Shape(m_style.StrokeAt(size) / size);
                m_placed.Add(
                    new PlacedLetter(
                        index,
                        box,
                        top - line.Baseline,
                        size,
                        color ?? m_style.Color,
                        glyph.Shape(0),
                        stroke
                    )
                );
            }
        }
        m_placed.Add(new PlacedLetter { Index = m_sourceLength, Box = new Rect(box.Max.X, box.Min.Y, 0, box.Height) });
    }
}
