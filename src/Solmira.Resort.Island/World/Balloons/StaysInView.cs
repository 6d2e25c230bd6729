namespace Solmira.Resort.World.Balloons;

/// <summary>Moves a balloon from its place as far as it must so that all its parts can be seen, clear of the HUD.</summary>
internal sealed class StaysInView(params Node[] parts) : Component
{
    private const float GLIDE = 20;
    private const float ARRIVED = 0.005f;

    /// <summary>Between two balloons of which one gives way.</summary>
    private const float GAP = 0.02f;

    /// <summary>How far down its own picture a balloon may point when it gives way.</summary>
    private static readonly Vector2 s_lowestTip = new(0.5f, 0.3f);

    /// <summary>What the HUD takes of the window, in pixels of the design.</summary>
    private static readonly Edges s_hud = new(Left: 150, Top: 176, Right: 150, Bottom: 170);

    [Inject]
    private readonly Camera m_camera = null!;

    [Inject]
    private readonly BalloonZoomManager m_balloons = null!;

    private bool m_isPlaced;
    private Vector2? m_clicked;
    private Rect m_area;

    /// <summary>
    /// If set, the balloon's middle stays on this picture, so that it leaves the window with it; and so does its lower edge,
    /// or its tip would point at what stands before that.
    /// </summary>
    public SpriteRenderer? Tether { get; set; }

    /// <summary>Where its tip would be if nothing were in the way.</summary>
    public Vector2 Home { get; private set; }

    /// <summary>If set, it stands on this area's upper edge, or else below or beside it, before it would cover that.</summary>
    public Rect? Spared { get; set; }

    /// <summary>
    /// From now on its last part, if that is free to move, leaves the pointer's place alone: a second click there must not
    /// hit what the first has brought up.
    /// </summary>
    public void KeepOffPointer() => m_clicked = m_camera.ScreenToWorld(Pointer.Position);

    /// <summary>Whether it lies on an area from which one that belongs further down must give way.</summary>
    public bool Covers(Rect area, StaysInView other) =>
        Tether is not null
        && (Home.Y, Home.X).CompareTo((other.Home.Y, other.Home.X)) > 0
        && m_area.Overlaps(area)
        && parts[0].IsActive;

    public Rect PutBelow(Rect area) => area with { Min = new Vector2(area.Min.X, m_area.Min.Y - area.Height - GAP) };

    /// <summary>The shortest way into view for an area of the window, in pixels of the design from the bottom left.</summary>
    public static Vector2 WayIntoView(Rect area)
    {
        var view = s_hud.Shrink(new Rect(Vector2.Zero, Runtime.Current.ScreenSize / Canvas.ScreenScale));
        return Vector2.Clamp(area.Min, view.Min, Vector2.Max(view.Min, view.Max - area.Size)) - area.Min;
    }

    protected override void OnEnable()
    {
        m_isPlaced = false;
        m_balloons.Add(this);
    }

    protected override void OnDisable() => m_balloons.Remove(this);

    protected override void OnLateUpdate()
    {
        var (way, wanted) = (Node.LocalPosition, FindWay());
        if (m_isPlaced && Vector2.Distance(way, wanted) > ARRIVED)
            wanted = Vector2.Lerp(wanted, way, MathF.Exp(-GLIDE * Time.UnscaledDelta));
        m_isPlaced = !parts[0].WorldRect.IsEmpty;
        if (way != wanted)
            Node.LocalPosition = wanted;
    }

    private Vector2 FindWay()
    {
        var area = parts[0].WorldRect;
        foreach (var part in parts)
            if (part.IsActive)
                area = area.Union(part.WorldRect);
        m_area = area;
        area = area with { Min = area.Min - Node.LocalPosition };
        Home = area.At(new Vector2(0.5f, 0));

        var way = WayFrom(area);
        if ((Spared ?? Tether?.Bounds) is not { } picture)
            return way + FindSidestep(way);
        if (Spared is not null && FindWayAround(picture, area) is { } wayAround)
            return wayAround;
        way = Vector2.Clamp(
            way,
            Vector2.Min(Vector2.Zero, picture.Min - Home),
            Vector2.Max(Vector2.Zero, picture.Max - area.Center)
        );
        return Tether is null ? way : way - new Vector2(0, FindDrop(area with { Min = area.Min + way }, picture));
    }

    /// <summary>
    /// How far it gives way to the balloons of buildings behind its own. Its tip stays on its building's walls.
    /// </summary>
    private float FindDrop(Rect area, Rect picture)
    {
        var lowered = m_balloons.LowerFrom(area, this);
        return lowered.Min.Y < picture.At(s_lowestTip).Y || WayFrom(lowered).Y > ARRIVED
            ? 0
            : area.Min.Y - lowered.Min.Y;
    }

    /// <summary>To the nearer side on which there is room.</summary>
    private Vector2 FindSidestep(Vector2 way)
    {
        var area = parts[^1].WorldRect;
        area = area with { Min = area.Min + way - Node.LocalPosition };
        if (m_clicked is not { } spot || !area.Contains(spot))
            return Vector2.Zero;
        var (left, right) = (new Vector2(spot.X - area.Max.X, 0), new Vector2(spot.X - area.Min.X, 0));
        var (near, far) = -left.X < right.X ? (left, right) : (right, left);
        return WayFrom(area with { Min = area.Min + near }).Length() < ARRIVED ? near : far;
    }

    /// <summary>To the first edge of a picture at which all of it can be seen: its own, below, to the right, or left.</summary>
    private Vector2? FindWayAround(Rect picture, Rect area)
    {
        var (middle, reach) = (picture.Center, (picture.Size + area.Size) / 2);
        ReadOnlySpan<Vector2> places =
        [
            area.Center,
            new(middle.X, middle.Y - reach.Y),
            new(middle.X + reach.X, middle.Y),
            new(middle.X - reach.X, middle.Y),
        ];
        foreach (var place in places)
        {
            var way = place - area.Center + WayFrom(Rect.Around(place, area.Size));
            var distance = Vector2.Abs(area.Center + way - middle) - reach;
            if (MathF.Abs(MathF.Max(distance.X, distance.Y)) < ARRIVED)
                return way;
        }
        return null;
    }

    private Vector2 WayFrom(Rect area)
    {
        var pixels = m_camera.PixelsPerUnit / Canvas.ScreenScale;
        return WayIntoView(new Rect(m_camera.WorldToScreen(area.Min) / Canvas.ScreenScale, area.Size * pixels))
            / pixels;
    }
}
