namespace Solmira.Resort.World.Balloons;

/// <summary>Moves a balloon from its place as far as it must so that all its parts can be seen, clear of the HUD.</summary>
internal sealed class StaysInView(params Node[] parts) : Component
{
    private const float GLIDE = 20;
    private const float ARRIVED = 0.005f;

    /// <summary>What the HUD takes of the window, in pixels of the design.</summary>
    private static readonly Edges s_hud = new(Left: 150, Top: 176, Right: 150, Bottom: 170);

    [Inject]
    private readonly Camera m_camera = null!;

    private bool m_isPlaced;
    private Vector2? m_clicked;

    /// <summary>
    /// If set, the balloon's middle stays on this picture, so that it leaves the window with it; and so does its lower edge,
    /// or its tip would point at what stands before that.
    /// </summary>
    public SpriteRenderer? Tether { get; set; }

    /// <summary>If set, it stands on this area's upper edge, or else below or beside it, before it would cover that.</summary>
    public Rect? Spared { get; set; }

    /// <summary>
    /// From now on its last part, if that is free to move, leaves the pointer's place alone: a second click there must not
    /// hit what the first has brought up.
    /// </summary>
    public void KeepOffPointer() => m_clicked = m_camera.ScreenToWorld(Pointer.Position);

    /// <summary>The shortest way into view for an area of the window, in pixels of the design from the bottom left.</summary>
    public static Vector2 WayIntoView(Rect area)
    {
        var view = s_hud.Shrink(new Rect(Vector2.Zero, Runtime.Current.ScreenSize / Canvas.ScreenScale));
        return Vector2.Clamp(area.Min, view.Min, Vector2.Max(view.Min, view.Max - area.Size)) - area.Min;
    }

    protected override void OnEnable() => m_isPlaced = false;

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
        area = area with { Min = area.Min - Node.LocalPosition };

        var way = WayFrom(area);
        if ((Spared ?? Tether?.Bounds) is not { } picture)
            return way + FindSidestep(way);
        return (Spared is null ? null : FindWayAround(picture, area))
            ?? Vector2.Clamp(
                way,
                Vector2.Min(Vector2.Zero, picture.Min - area.At(new Vector2(0.5f, 0))),
                Vector2.Max(Vector2.Zero, picture.Max - area.Center)
            );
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
