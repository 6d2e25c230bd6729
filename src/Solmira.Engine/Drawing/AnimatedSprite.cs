using Solmira.Engine.Drawing.Motion;

namespace Solmira.Engine.Drawing;

/// <summary>
/// A sprite whose top-level groups move as their <c>data-motion</c> says. It is one visual, so it is tinted, greyed,
/// outlined and sorted as one; and its pose is worked out only when it is drawn, so out of sight it costs nothing.
/// </summary>
public sealed class AnimatedSprite : SpriteRenderer
{
    private readonly float m_headStart = Runtime.Current.Get<CutOuts>().NextHeadStart();

    /// <summary>Sets off the groups marked <c>data-when="working"</c>.</summary>
    public bool IsWorking { get; set; }

    /// <summary>Prepares a sprite for <see cref="DrawMoving"/>.</summary>
    public static void Warm(Sprite sprite) => Runtime.Current.Get<CutOuts>().Warm(sprite);

    /// <summary>Like <see cref="Warm"/>, for a later scene: no frame waits for it.</summary>
    public static void WarmForLater(Sprite sprite) => Runtime.Current.Get<CutOuts>().WarmForLater(sprite);

    /// <summary>Draws a sprite in motion, for a visual that shows many.</summary>
    public static void DrawMoving(Painter painter, Sprite sprite, in Matrix3x2 placement) =>
        Draw(painter, sprite, placement, Time.Now, isWorking: false);

    /// <summary>Where the points of a root attribute lie in the world: "door" reads <c>data-door="x,y"</c>.</summary>
    public IEnumerable<Vector2> GetPoints(string name) =>
        Sprite?.GetPoints(name).Select(point => Node.ToWorld(Vector2.Transform(point, Placement))) ?? [];

    /// <summary>The first of <see cref="GetPoints"/>, or the pivot if there is none.</summary>
    public Vector2 GetPoint(string name) => GetPoints(name).DefaultIfEmpty(Node.Position).First();

    protected override void OnStart()
    {
        if (Sprite is not null)
            Warm(Sprite);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is not null && LocalBounds.Inflate(0.5f).Overlaps(painter.LocalWindow))
            Draw(painter, Sprite, Placement, Time.Now + m_headStart, IsWorking);
    }

    private static void Draw(Painter painter, Sprite sprite, in Matrix3x2 placement, double seconds, bool isWorking)
    {
        var parts = Runtime.Current.Get<CutOuts>().Of(sprite);
        if (parts.Length == 0)
            painter.Draw(sprite, placement, Color.White);

        var fromPicture = sprite.PixelsToUnits * placement;
        foreach (var part in parts)
            part.Draw(painter, seconds, isWorking, fromPicture);
    }
}
