using static Solmira.Campaign.Battle.Views.VFXPiece;

namespace Solmira.Campaign.Battle.Views;

/// <summary>The vocabulary that all effect views are written in: measures, colours and the figures that recur.</summary>
internal static class Motifs
{
    // Design pixels from the middle of a cell, for a figure of ordinary height.
    public const float FEET = -26;
    public const float CHEST = 34;
    public const float HEAD = 112;
    public const float CELL = 136;

    public static readonly Color White = Color.White;
    public static readonly Color Cream = Color.Hex(0xFFF1A0);
    public static readonly Color Gold = Color.Hex(0xFFC629);
    public static readonly Color Orange = Color.Hex(0xFF8A2A);
    public static readonly Color Red = Color.Hex(0xF5483F);
    public static readonly Color Pink = Color.Hex(0xFF9CC8);
    public static readonly Color Lilac = Color.Hex(0xD9AEFF);
    public static readonly Color Violet = Color.Hex(0xB06CFF);
    public static readonly Color Blue = Color.Hex(0x4FB4FF);
    public static readonly Color Ice = Color.Hex(0xB8F0FF);
    public static readonly Color Lagoon = Color.Hex(0x4AD6E4);
    public static readonly Color Lime = Color.Hex(0xA6EC4A);
    public static readonly Color Venom = Color.Hex(0xD2F51E);
    public static readonly Color Sand = Color.Hex(0xFFE7C4);
    public static readonly Color Soot = Color.Hex(0x9790B5);

    /// <summary>A jagged star with a white heart: something has struck here.</summary>
    public static VFXPiece Bang(Color color, float width, float seconds = 0.22f) =>
        Group(
            new Shape("burst", width).For(seconds).Growing(0.45f).Turning(-12, 10).Colored(color),
            new Shape("flash", width * 0.55f).For(seconds).Growing(1, 0.3f, Ease.InQuad).Turning(-12, 10)
        );

    public static Spray Sparks(Color color, int count, float speed) =>
        new Spray("spark", count, 22 + speed / 40).Bursting(speed).Living(0.35f).Pointed().Colored(color);

    public static Spray Twinkles(Color color, int count) =>
        new Spray("glint", count, 38).Within(120, 90).Rising(130).Living(0.6f).At(0, CHEST).Colored(color);

    /// <summary>A ring that runs outwards through the air.</summary>
    public static Shape Ring(Color color, float width, float seconds = 0.35f) =>
        width < 2 * CELL
            ? new Shape("ring", width).For(seconds).Growing(0.3f).Fading(0, 0.5f).Colored(color)
            : new Shape("shock", width).For(seconds).Growing(0.3f).Fading(0, 0.8f).Colored(color.WithAlpha(0.7f));

    /// <summary>A ring that closes in: power is gathering.</summary>
    public static Shape Gathering(Color color, float width, float seconds) =>
        Ring(color, width, seconds).Growing(1, 0.4f, Ease.InQuad).Fading(0.4f, 0.2f);

    /// <summary>A ring that runs outwards over the ground.</summary>
    public static Shape Ripple(Color color, float width, float seconds = 0.4f) =>
        Ring(color, width, seconds).Flat(SquashOf(width)).At(0, FEET);

    public static Shape Rune(Color color, float width, float seconds) =>
        new Shape("rune", width)
            .For(seconds)
            .Popping(share: 0.3f)
            .Turning(0, -120)
            .Fading(0, 0.25f)
            .Flat(SquashOf(width))
            .At(0, FEET)
            .Colored(color);

    public static Shape Beam(Color color, float width, float seconds) =>
        new Shape("beam", width).For(seconds).Popping(0.1f, 1.2f).Fading(0, 0.55f).At(0, FEET).Colored(color);

    public static Shape Rays(Color color, float width, float seconds) =>
        new Shape("rays", width).For(seconds).Popping().Turning(0, 50).Colored(color).In(Depth.Behind);

    /// <summary>A mark that stays on the ground for a while.</summary>
    public static Shape Scar(string picture, float width, float seconds) =>
        new Shape(picture, width).For(seconds).Popping(0.5f, 0.5f, 0.12f).Flat(SquashOf(width)).At(0, FEET);

    /// <summary>Something that shoots out of the ground.</summary>
    public static Shape Sprout(string picture, float width, float seconds) =>
        new Shape(picture, width).For(seconds).Popping(0.7f, 0, 0.25f).Fading(0, 0.45f);

    /// <summary>A sign that springs up and floats off.</summary>
    public static Shape Emblem(string picture, float width, float seconds = 0.7f) =>
        new Shape(picture, width).For(seconds).Popping().Moving(0, 26).In(Depth.Sky);

    /// <summary>Clouds that roll away from the feet to both sides.</summary>
    public static VFXPiece Dust(Color color, float reach) =>
        Many(
            4,
            index =>
                new Shape("puff", reach * (index < 2 ? 0.62f : 0.46f))
                    .For(0.42f)
                    .Growing(0.5f)
                    .Moving((index % 2 * 2 - 1) * reach * (index < 2 ? 0.7f : 1), index < 2 ? 14 : 2, Ease.OutCubic)
                    .At(0, FEET + 4)
                    .Colored(color)
        );

    public static Spray Smoke(Color color, int count, float size) =>
        new Spray("puff", count, size) { Gravity = -220 }
            .Within(size, size)
            .Bursting(size * 4)
            .Living(0.65f)
            .Tumbling()
            .Colored(color);

    public static Spray Rubble(int count, float speed) =>
        new Spray("pebble", count, 30).Within(60, 20).Tossed(speed).Living(0.55f).Tumbling().At(0, FEET);

    public static Spray Flames(int count, float size) =>
        new Spray("flame", count, size).Within(84, 50).Rising(130).Living(0.55f).At(0, 6);

    /// <summary>It is solid for a moment only, for it is larger than whoever stands there.</summary>
    public static Shape Explosion(float width, float seconds = 0.4f) =>
        new Shape("explosion", width)
            .For(seconds)
            .Growing(0.3f, 1, Ease.OutQuart)
            .Moving(0, width / 10)
            .Turning(0, 20)
            .Fading(0, 0.75f);

    public static Shape Slash(Color color, float width, float angle) =>
        new Shape("slash", width).For(0.24f).Growing(0.7f).Turning(angle + 45, angle - 25).Colored(color);

    /// <summary>Arrows that climb for a boon, or sink for a curse.</summary>
    public static Spray Chevrons(Color color, int count, bool isRising) =>
        new Spray("chevron", count, 34) { EndScale = 1, Angle = isRising ? 0 : 180 }
            .Within(120, 30)
            .Heading(isRising ? 90 : 270, 130)
            .Living(0.65f)
            .At(0, isRising ? 0 : 70)
            .Colored(color);

    /// <summary>Copies of a piece at even distances round an ellipse.</summary>
    public static VFXPiece Around(int count, float radiusX, float radiusY, VFXPiece piece, float stagger = 0) =>
        Many(
            count,
            index =>
            {
                var direction = MathX.Direction(360f * index / count);
                return piece.At(direction.X * radiusX, direction.Y * radiusY).After(index * stagger);
            }
        );

    /// <summary>Copies of a piece one after another, each a step further ahead.</summary>
    public static VFXPiece Row(int count, float step, float stagger, VFXPiece piece) =>
        Many(count, index => piece.At(step * (index + 1), 0).After(index * stagger));

    // What lies at one unit's feet is seen as flat as its shadow; what spans cells must match the board's rows.
    private static float SquashOf(float width) => width < 2 * CELL ? 0.5f : 0.82f;
}
