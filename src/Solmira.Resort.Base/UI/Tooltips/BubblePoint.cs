using Solmira.Common.UI.Placing;

namespace Solmira.Resort.UI.Tooltips;

/// <summary>Stands its bubble beside what that speaks of, on the side where it covers least, and turns its arrow there.</summary>
internal sealed class BubblePoint : Component
{
    /// <summary>From the owner's edge to the bubble's, with room for the arrow, in pixels of the design.</summary>
    private const float GAP = 26;
    private const float EDGE_MARGIN = 16;

    /// <summary>How near to a corner the arrow may come.</summary>
    private const float ARROW_INSET = 44;

    /// <summary>From an owner further off than this to one side, the arrow would point at a neighbour.</summary>
    private const float REACH = 3 * GAP;

    internal required Node m_arrow;

    [Inject]
    private readonly FreeSpots m_freeSpots = null!;

    private Node Bubble => Node.Parent!;

    private Vector2 Scale => Bubble.Parent!.WorldScale;

    /// <summary>The arrow of a bubble that is pinned to the middle of its parent.</summary>
    public static Node Template(out BubblePoint point) =>
        Kit.BubbleArrow().Out(out var arrow).With(point = new BubblePoint { m_arrow = arrow });

    /// <param name="overlap">How far it may lie on its owner, whose rectangle may have an empty rim.</param>
    /// <param name="sides">
    /// The edges of the owner at which it may stand, the best first: with its middle, or else as far along as its arrow allows.
    /// </param>
    public void StandBy(Node owner, float overlap, params ReadOnlySpan<Anchor> sides)
    {
        var area = FreeSpots.OnScreen(owner).Inflate(-overlap * Canvas.ScreenScale);
        Span<Rect> places = stackalloc Rect[3 * sides.Length];
        var count = 0;
        foreach (var along in (ReadOnlySpan<int>)[0, 1, -1])
        foreach (var side in sides)
            places[count++] = Beside(area, side, along);
        Stand(area, places);
    }

    /// <summary>Picks among places of the caller's own, which are on the screen, and points from there at an area.</summary>
    public void Stand(Rect owner, params ReadOnlySpan<Rect> places)
    {
        var place = places[m_freeSpots.Choose(Bubble, owner, places)];
        Bubble.Position = place.Center;
        PointAt((owner.Center - place.Center) / Scale);
        m_arrow.SetActive(MathF.Max(place.Min.X - owner.Max.X, owner.Min.X - place.Max.X) < REACH * Scale.X);
    }

    /// <summary>The room that the bubble takes at one edge of an area, slid along that to stay in the window.</summary>
    /// <param name="along">How far it is slid besides, from -1 to 1.</param>
    public Rect Beside(Rect area, Anchor side, float along = 0)
    {
        var outwards = new Vector2((int)side % 3 - 1, (int)side / 3 - 1);
        var size = Bubble.Size * Scale;
        var slide =
            (Vector2.One - Vector2.Abs(outwards)) * along * Vector2.Max(default, size / 2 - Scale * ARROW_INSET);
        var center = area.Center + slide + outwards * ((area.Size + size) / 2 + new Vector2(GAP) * Scale);
        var reach = size / 2 + new Vector2(EDGE_MARGIN) * Scale;
        var slid = Vector2.Max(reach, Vector2.Min(Runtime.Current.ScreenSize - reach, center));
        return Rect.Around(
            side is Anchor.Top or Anchor.Bottom ? center with { X = slid.X } : center with { Y = slid.Y },
            size
        );
    }

    /// <summary>For a bubble that finds its own place: turns the arrow to what that speaks of.</summary>
    /// <param name="target">From the bubble's middle.</param>
    public void PointAt(Vector2 target)
    {
        var beyond = Vector2.Abs(target) - Bubble.Size / 2;
        var reach = Vector2.Max(Vector2.Zero, Bubble.Size / 2 - new Vector2(ARROW_INSET));
        if (beyond.Y >= beyond.X)
            m_arrow.OnEdge(target.Y < 0 ? Anchor.Bottom : Anchor.Top, Math.Clamp(target.X, -reach.X, reach.X));
        else
            m_arrow.OnEdge(target.X < 0 ? Anchor.Left : Anchor.Right, Math.Clamp(target.Y, -reach.Y, reach.Y));
    }
}
