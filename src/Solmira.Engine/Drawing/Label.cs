using System.Globalization;
using Solmira.Engine.Drawing.Text;

namespace Solmira.Engine.Drawing;

/// <summary>
/// Text in its node's rectangle. It understands <c>&lt;color=#RGB[A]&gt;</c>, <c>&lt;color=#RRGGBB[AA]&gt;</c>,
/// <c>&lt;size=N&gt;</c> and <c>&lt;b&gt;</c>, which may be nested, crossed or left open.
/// </summary>
public sealed partial class Label : Visual, ILayoutElement
{
    private readonly TextBlock m_block = new();
    private char[] m_buffer = [];
    private int m_length;
    private string? m_text = "";
    private bool m_isRead;

    public string Text
    {
        get => m_text ??= new string(m_buffer, 0, m_length);
        set
        {
            SetText(value);
            m_text = value;
        }
    }

    public TextStyle Style
    {
        get;
        set => Change(ref field, value);
    } = TextStyle.Default;

    /// <summary>The colour of the letters alone, where <see cref="Visual.Color"/> also tints the outline.</summary>
    public Color TextColor
    {
        get => Style.Color;
        set => Style = value == Style.Color ? Style : Style with { Color = value };
    }

    public TextAlign Align
    {
        get;
        set => Change(ref field, value);
    } = TextAlign.Center;

    public VerticalAlign VerticalAlign { get; set; } = VerticalAlign.Middle;

    /// <summary>Whether lines break at the rectangle's width. A line feed always breaks.</summary>
    public bool Wrap
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Whether text that is too wide or too high gets smaller, down to <see cref="MinSize"/>.</summary>
    public bool ShrinkToFit
    {
        get;
        set => Change(ref field, value);
    }

    public float MinSize { get; set; } = 14;

    /// <summary>Shows tags as they are written. Use it for everything that a player wrote.</summary>
    public bool Literal
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The text as the player reads it, without tags.</summary>
    public string PlainText => Read().PlainText;

    /// <summary>The type size in use, after shrinking.</summary>
    public float FittedSize => Placed().Size;

    /// <summary>What the lines cover, in the node's space; it exceeds the node's rectangle if the text overflows.</summary>
    public Rect TextBounds => Placed().Bounds;

    public override Rect LocalBounds => Node.Rect.Union(TextBounds);

    /// <summary>Sets the text without making a string, for text that changes every frame.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(m_buffer.AsSpan(0, m_length)))
            return;
        if (text.Length > m_buffer.Length)
            m_buffer = new char[text.Length + 8];
        text.CopyTo(m_buffer);
        m_length = text.Length;
        m_text = null;
        Invalidate();
    }

    /// <summary>Shows a whole number, such as "-1,250", without making a string: <c>SetNumber(damage, "-")</c>.</summary>
    public void SetNumber<T>(T number, string prefix = "")
        where T : ISpanFormattable
    {
        Span<char> text = stackalloc char[prefix.Length + 64];
        prefix.CopyTo(text);
        number.TryFormat(text[prefix.Length..], out var digits, "N0", CultureInfo.InvariantCulture);
        SetText(text[..(prefix.Length + digits)]);
    }

    public Vector2 PreferredSize(float availableWidth)
    {
        var size = Read().Measure(Wrap && availableWidth > 0 ? availableWidth : float.PositiveInfinity, Align);
        return ShrinkToFit && availableWidth > 0 ? size with { X = MathF.Min(size.X, availableWidth) } : size;
    }

    protected internal override void Draw(Painter painter)
    {
        var letters = Placed().Letters;
        if (Style.Outline is { } ink)
        {
            // Fading letters show the ink behind them and turn grey, unless it fades sooner.
            ink = ink.WithAlpha(ink.A * painter.Tint.A);
            if (Style.Drop != 0)
                DrawStrokes(painter, letters, ink, Style.Drop);
            DrawStrokes(painter, letters, ink, 0);
        }
        foreach (ref readonly var letter in letters)
            if (letter.Fill is { } fill)
                painter.DrawGradient(
                    fill,
                    Area(letter, fill, 0),
                    Shade(letter, fill.Bounds.Min.Y),
                    Shade(letter, fill.Bounds.Max.Y)
                );
    }

    private static void DrawStrokes(Painter painter, ReadOnlySpan<PlacedLetter> letters, Color ink, float drop)
    {
        foreach (ref readonly var letter in letters)
            if (letter.Stroke is { } stroke)
                painter.Draw(stroke, Area(letter, stroke, drop), ink.WithAlpha(ink.A * letter.Color.A));
    }

    private static Rect Area(in PlacedLetter letter, Sprite shape, float drop)
    {
        var bounds = shape.Bounds;
        var pen = new Vector2(letter.Box.Min.X, letter.Baseline - drop * letter.Size);
        return new Rect(pen + bounds.Min * letter.Size, bounds.Size * letter.Size);
    }

    /// <param name="height">Above the baseline, as a fraction of the letter's size.</param>
    private Color Shade(in PlacedLetter letter, float height) =>
        Style.Gradient is var (top, bottom)
            ? letter.Color * Color.Lerp(bottom, top, height / Line.CAP_HEIGHT)
            : letter.Color;

    private TextBlock Read()
    {
        if (!m_isRead)
            m_block.Read(m_buffer.AsSpan(0, m_length), Style, Literal);
        m_isRead = true;
        return m_block;
    }

    private TextBlock Placed()
    {
        Read().Place(new TextFrame(Node.Rect, Align, VerticalAlign, Wrap, ShrinkToFit ? MinSize : Style.Size));
        return m_block;
    }

    private void Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;
        stored = value;
        Invalidate();
    }

    private void Invalidate()
    {
        m_isRead = false;
        Node?.InvalidateLayout();
    }
}
