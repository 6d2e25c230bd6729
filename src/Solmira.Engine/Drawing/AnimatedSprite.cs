using Solmira.Engine.Drawing.Motion;

namespace Solmira.Engine.Drawing;

/// <summary>
/// A sprite whose top-level groups move as their <c>data-motion</c> says. It is one visual, so it is tinted, greyed,
/// outlined and sorted as one; and its pose is worked out only when it is drawn, so out of sight it costs nothing.
/// </summary>
public sealed class AnimatedSprite : SpriteRenderer
{
    private readonly CutOuts m_cutOuts = Runtime.Current.Get<CutOuts>();
    private readonly float m_headStart = Runtime.Current.Get<CutOuts>().NextHeadStart();

    /// <summary>Sets off the groups marked <c>data-when="working"</c>.</summary>
    public bool IsWorking { get; set; }

    /// <summary>Where the points of a root attribute lie in the world: "door" reads <c>data-door="x,y"</c>.</summary>
    public IEnumerable<Vector2> GetPoints(string name) =>
        Sprite?.GetPoints(name).Select(point => Node.ToWorld(Vector2.Transform(point, Placement))) ?? [];

    /// <summary>The first of <see cref="GetPoints"/>, or the pivot if there is none.</summary>
    public Vector2 GetPoint(string name) => GetPoints(name).DefaultIfEmpty(Node.Position).First();

    protected override void OnStart()
    {
        if (Sprite is not null)
            m_cutOuts.Warm(Sprite);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is null || !LocalBounds.Inflate(0.5f).Overlaps(painter.LocalWindow))
            return;
        var parts = m_cutOuts.Of(Sprite);
        if (parts.Length == 0)
            base.Draw(painter);

        var fromPicture = Sprite.PixelsToUnits * Placement;
        foreach (var part in parts)
            part.Draw(painter, Time.Now + m_headStart, IsWorking, fromPicture);
    }
}
