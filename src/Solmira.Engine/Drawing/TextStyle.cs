namespace Solmira.Engine.Drawing;

/// <summary>How the letters of a <see cref="Label"/> look. Derive variants with <c>with</c>.</summary>
public sealed record TextStyle
{
    public static TextStyle Default { get; } = new();

    public float Size { get; init; } = 30;
    public FontWeight Weight { get; init; } = FontWeight.SemiBold;
    public Color Color { get; init; } = Color.White;

    /// <summary>Whether colour tags are passed over, since what the letters lie on has said it already.</summary>
    public bool IgnoresColorTags { get; init; }

    /// <summary>Multiplies the colour of each line, from the top of its capitals to its baseline.</summary>
    public TextGradient? Gradient { get; init; }

    /// <summary>The colour of a stroke behind the letters and of a copy dropped below them; null for neither.</summary>
    public Color? Outline { get; init; }

    /// <summary>Multiplies the width of the stroke, which follows the size.</summary>
    public float OutlineScale { get; init; } = 1;

    /// <summary>How far the copy drops, as a fraction of the size.</summary>
    public float Drop { get; init; } = 0.08f;

    /// <summary>From one baseline to the next, as a multiple of the size.</summary>
    public float LineHeight { get; init; } = 1.25f;

    /// <summary>The full width of the stroke, of which the outer half shows.</summary>
    internal float StrokeAt(float size) => Outline is null ? 0 : (0.17f * size + 2) * OutlineScale;
}

/// <summary>The colours at the top and at the foot of a line of text.</summary>
public readonly record struct TextGradient(Color Top, Color Bottom);

/// <summary>The two weights of the typeface.</summary>
public enum FontWeight
{
    SemiBold,
    ExtraBold,
}

/// <summary>Where lines lie across a label.</summary>
public enum TextAlign
{
    Left,
    Center,
    Right,
}

/// <summary>Where the block of lines lies between a label's top and bottom.</summary>
public enum VerticalAlign
{
    Top,
    Middle,
    Bottom,
}
