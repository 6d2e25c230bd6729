namespace Solmira.Engine.Drawing;

/// <summary>
/// Effects on everything that one <see cref="Visual"/> draws. A look may be shared; change a single visual through
/// <see cref="Visual.OwnLook"/>.
/// </summary>
public sealed record Look
{
    /// <summary>Multiplies the picture. Also named "_Color" and "_Tint".</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>What black in the picture becomes, while white stays. Also named "_Black".</summary>
    public Color Black { get; set; } = Color.Black;

    /// <summary>From 0 to 1, how far the picture has turned white.</summary>
    public float Flash { get; set; }

    /// <summary>From 0 to 1, how far the picture's colours have turned white, while its dark lines stay.</summary>
    public float Glare { get; set; }

    /// <summary>From 0 to 1, how far the picture has lost its colours.</summary>
    public float Grey { get; set; }

    /// <summary>Around the whole silhouette, in pixels of the design.</summary>
    public float OutlineWidth { get; set; }

    /// <summary>Also named "_OutlineColor".</summary>
    public Color OutlineColor { get; set; } = Color.White;

    /// <summary>In pixels of the design. Costly: keep it for still pictures.</summary>
    public float Blur { get; set; }

    /// <summary>
    /// From 0 to 1, for the picture as one: its parts do not show through each other, as they do in a faded
    /// <see cref="Visual.Color"/>. Costly: keep it for a few.
    /// </summary>
    public float Opacity { get; set; } = 1;

    public ColorCode ColorCode { get; set; }

    public Color GetColor(string name) =>
        name switch
        {
            "_Color" or "_Tint" => Tint,
            "_Black" => Black,
            "_OutlineColor" => OutlineColor,
            _ => throw Unknown(name),
        };

    public void SetColor(string name, Color value) =>
        _ = name switch
        {
            "_Color" or "_Tint" => Tint = value,
            "_Black" => Black = value,
            "_OutlineColor" => OutlineColor = value,
            _ => throw Unknown(name),
        };

    /// <summary>What a visual of the given colour is really multiplied by, and how far its colours have faded.</summary>
    internal (Color Color, float Fade) Decode(Color color)
    {
        const float DIMMED = 0.55f;
        var brightness = DIMMED + (1 - DIMMED) * color.G;
        return ColorCode switch
        {
            ColorCode.RedIsSaturation => (new Color(1, 1, 1, color.A) * Tint, 1 - color.R),
            ColorCode.GreenIsBrightness => (new Color(brightness, brightness, brightness, color.A) * Tint, 0),
            _ => (color * Tint, 0),
        };
    }

    private static ArgumentException Unknown(string name) => new($"A look has no such property: \"{name}\".");
}

/// <summary>Makes a look read its visual's colour as a switch instead of a tint. Alpha stays alpha.</summary>
public enum ColorCode
{
    None,

    /// <summary>Faded to a bright, cool grey when red is 0, normal when it is 1.</summary>
    RedIsSaturation,

    /// <summary>Dimmed when green is 0, normal when it is 1.</summary>
    GreenIsBrightness,
}
