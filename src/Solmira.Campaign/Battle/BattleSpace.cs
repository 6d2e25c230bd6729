namespace Solmira.Campaign.Battle;

/// <summary>
/// The measures of the battlefield. The rules count in world units, 20 from cell to cell; the art is drawn in pixels of
/// the 1920x1080 design, 136 from cell to cell. The world's origin is the middle of the screen.
/// </summary>
internal static class BattleSpace
{
    public const float CELL_DISTANCE = 20;
    public const float PIXELS_PER_UNIT = 136 / CELL_DISTANCE;

    private const float FIGURE_SCALE = 0.8f;
    private const float GIANT_SCALE = 0.9f;
    private const float SMALLEST_GIANT = 0.9f;

    /// <summary>The scale that shows a sprite, a skeleton or particles at the size that they were drawn.</summary>
    public static Vector2 ArtScale => new(100 / PIXELS_PER_UNIT);

    /// <summary>The scale of a world canvas that is laid out in design pixels.</summary>
    public static Vector2 CanvasScale => new(1 / PIXELS_PER_UNIT);

    /// <summary>What the camera shows at least.</summary>
    public static Vector2 View => Canvas.DesignSize / PIXELS_PER_UNIT;
    public static Vector2 BoardCenter => Pixels(0, 5);

    /// <summary>How much of its drawn size a figure has on the board, where it must leave the row behind it in view.</summary>
    public static float FigureScale(Rig rig) => IsGiant(rig) ? GIANT_SCALE / rig.Scale : FIGURE_SCALE;

    /// <summary>Whether a figure is drawn larger than a cell, as the bosses are.</summary>
    public static bool IsGiant(Rig rig) => rig.Scale > SMALLEST_GIANT;

    /// <summary>A step in design pixels, as world units.</summary>
    public static Vector2 Pixels(float x, float y) => new Vector2(x, y) / PIXELS_PER_UNIT;
}
