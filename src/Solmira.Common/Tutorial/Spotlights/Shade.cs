namespace Solmira.Common.Tutorial.Spotlights;

/// <summary>Darkens its whole rectangle but for a hole.</summary>
internal abstract class Shade : Visual
{
    /// <summary>The dark rim of a round hole. A square one needs none.</summary>
    protected Sprite? HoleSprite { get; set; }

    protected static Sprite RoundHole => Art.Get("tutorial/spotlight");

    /// <summary>In the node's own space.</summary>
    public abstract Rect Hole { get; }

    protected override void Draw(Painter painter)
    {
        var (hole, all) = (Hole, LocalBounds.Union(Hole).Inflate(1));
        painter.Fill(Rect.Between(all.Min, new Vector2(all.Max.X, hole.Min.Y)), Color);
        painter.Fill(Rect.Between(new Vector2(all.Min.X, hole.Max.Y), all.Max), Color);
        painter.Fill(Rect.Between(new Vector2(all.Min.X, hole.Max.Y), hole.Min), Color);
        painter.Fill(Rect.Between(hole.Max, new Vector2(all.Max.X, hole.Min.Y)), Color);
        // The picture's own edge is left out, or filtering would draw a seam along it.
        if (HoleSprite is { } sprite)
            painter.Draw(sprite, new Rect(0, 0, 1, 1).Inflate(-0.03f), hole, Color);
    }
}
