namespace Solmira.Common.UI;

/// <summary>The colours, type and spacing of the interface, for the 1920x1080 design.</summary>
public static class Theme
{
    /// <summary>From the edge of the screen.</summary>
    public const float MARGIN = 28;
    public const float GAP = 20;
    public const float SMALL_GAP = 10;

    public static readonly Color Ink = Color.Hex(0x2B1B3D);
    public static readonly Color Brown = Color.Hex(0x6B4040);
    public static readonly Color Lavender = Color.Hex(0xC9C2F5);
    public static readonly Color Scrim = Ink.WithAlpha(0.72f);

    public static readonly Swatch Primary = new(0xC8F56B, 0x6FD12F, 0x2F9438);
    public static readonly Swatch Secondary = new(0x8FDCFF, 0x2F9BF5, 0x2260C8);
    public static readonly Swatch Danger = new(0xFF9D8A, 0xF5483F, 0xB9244A);
    public static readonly Swatch Reward = new(0xFFF1A0, 0xFFC629, 0xE8860F);
    public static readonly Swatch Magic = new(0xD9AEFF, 0xA15CF0, 0x6B35BD);
    public static readonly Swatch Stone = new(0xE2DEEC, 0xABA5C2, 0x766E99);
    public static readonly Swatch Wood = new(0xE0A263, 0xB06A38, 0x77402F);
    public static readonly Swatch Paper = new(0xFFFFFF, 0xFFF3D6, 0xF0CF9C);
    public static readonly Swatch Night = new(0x6A62A8, 0x453C7D, 0x30275A);

    // White with an ink outline: these read on anything.
    public static readonly TextStyle Huge = Bold(64, Color.White) with { Outline = Ink };
    public static readonly TextStyle Title = Huge with { Size = 48 };
    public static readonly TextStyle Number = Huge with { Size = 38 };
    public static readonly TextStyle Caption = Huge with { Size = 30 };
    public static readonly TextStyle Small = Huge with { Size = 24, Drop = 0 };

    // For paper and bubbles.
    public static readonly TextStyle Heading = Bold(34, Ink);
    public static readonly TextStyle Subheading = Bold(26, Brown);
    public static readonly TextStyle Body = new() { Size = 30, Color = Brown };
    public static readonly TextStyle Note = Body with { Size = 24 };

    // For dark panels.
    public static readonly TextStyle HeadingOnDark = Bold(28, Reward.Base);
    public static readonly TextStyle BodyOnDark = Body with { Color = Color.White };
    public static readonly TextStyle NoteOnDark = Note with { Color = Lavender };

    public static Swatch Of(Grade grade) =>
        grade switch
        {
            Grade.Uncommon => Primary,
            Grade.Rare => Secondary,
            Grade.Epic => Magic,
            Grade.Legendary => Reward,
            _ => Stone,
        };

    /// <summary>The kit's picture of a piece in one of its colours, such as "kit/card-epic".</summary>
    public static Sprite Piece<TVariant>(string piece, TVariant variant, string state = "")
        where TVariant : Enum => Art.Get($"kit/{piece}-{variant.ToString().ToLowerInvariant()}{state}");

    /// <summary>A button that cannot be used looks like one that only says why not: flat stone.</summary>
    public static ButtonSprites Faces(ButtonStyle style) =>
        new(
            Piece("button", style),
            Piece("button", style, "-hover"),
            Piece("button", style, "-pressed"),
            Piece("button", ButtonStyle.Stone)
        );

    private static TextStyle Bold(float size, Color color) =>
        new()
        {
            Size = size,
            Color = color,
            Weight = FontWeight.ExtraBold,
        };
}

/// <summary>One row of the palette.</summary>
public readonly record struct Swatch(Color Light, Color Base, Color Shade)
{
    public Swatch(uint light, uint middle, uint shade)
        : this(Color.Hex(light), Color.Hex(middle), Color.Hex(shade)) { }
}

/// <summary>The colours in which buttons, ribbons, bars and skill frames come: green, blue, red, gold, purple, grey.</summary>
public enum ButtonStyle
{
    Primary,
    Secondary,
    Danger,
    Reward,
    Magic,
    Stone,
}

/// <summary>How precious a frame looks. It is numbered like the rarities of items, which can be cast to it.</summary>
public enum Grade
{
    Common = 1,
    Uncommon,
    Rare,
    Epic,
    Legendary,
}
