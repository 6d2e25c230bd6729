using Solmira.Engine.Drawing;

namespace Solmira.Engine.Input;

/// <summary>A node that answers presses, clicks or drags, and a screen point at which the pointer reaches it.</summary>
public readonly record struct PointerTarget(Node Node, Vector2 Point)
{
    /// <summary>False for a control that takes the pointer but is disabled.</summary>
    public bool IsUsable => Node.Find<UI.Control>()?.IsUsable ?? true;
}

/// <summary>Tells scripted players what a hand could reach right now. It casts many rays: not for use in every frame.</summary>
public static class PointerTargets
{
    private const int SAMPLES = 7;
    private const int MOST_SHAPES = 6;

    private static readonly Vector2[] s_samplesFromCentre =
    [
        .. Enumerable
            .Range(0, SAMPLES * SAMPLES)
            .Select(index => new Vector2(index % SAMPLES + 0.5f, index / SAMPLES + 0.5f) / SAMPLES)
            .OrderBy(share => Vector2.DistanceSquared(share, new Vector2(0.5f))),
    ];

    /// <summary>Everything that takes the pointer and is not wholly covered, masked, off screen or filtered out.</summary>
    public static List<PointerTarget> All()
    {
        List<PointerTarget> targets = [];
        foreach (var shapes in Shapes().GroupBy(shape => Taker(shape.Node)))
            if (
                shapes.Key is { } taker
                && Search(Few([.. shapes.Select(shape => shape.Area)]), hit => Taker(hit) == taker) is { } point
            )
                targets.Add(new PointerTarget(taker, point));
        return targets;
    }

    /// <summary>
    /// A screen point at which the pointer reaches a node, or whatever takes the pointer for it: a button for its label,
    /// or a button inside a holder that takes nothing itself. Null if there is none.
    /// </summary>
    public static Vector2? PointOn(Node node)
    {
        var taker = Taker(node);
        var areas = Shapes().Where(shape => shape.Node.IsWithin(node)).Select(shape => shape.Area).ToList();
        if (taker != node && Search(areas, hit => Taker(hit)?.IsWithin(node) == true) is { } inside)
            return inside;
        areas.Add(OnScreen(node, node.Find<Visual>()?.Bounds ?? node.WorldRect));
        return Search(areas, hit => Taker(hit) == taker && (taker is not null || hit.IsWithin(node)));
    }

    /// <summary>The nearest node, from this one upwards, that answers presses, clicks or drags.</summary>
    public static Node? Taker(Node? node) => node is null || node.Components.Any(Takes) ? node : Taker(node.Parent);

    private static bool Takes(Component component) =>
        component
            is (IPointerDownHandler or IPointerUpHandler or IPointerClickHandler or IDragHandler)
                and { IsActiveAndEnabled: true };

    private static IEnumerable<(Node Node, Rect Area)> Shapes()
    {
        var colliders = Runtime.Current.Get<Raycasters>().Colliders.Where(collider => collider.IsActiveAndEnabled);
        var visuals = Runtime.Current.Get<Renderer>().DrawList.Where(entry => entry.TakesPointer);
        return colliders
            .Select(collider => (collider.Node, OnScreen(collider.Node, collider.Bounds)))
            .Concat(visuals.Select(entry => (entry.Visual.Node, entry.ScreenRect)));
    }

    /// <summary>A map takes the pointer for hundreds of shapes, all of which would be searched while a screen covers it.</summary>
    private static IEnumerable<Rect> Few(List<Rect> areas) =>
        areas.Count <= MOST_SHAPES
            ? areas
            : areas.OrderByDescending(area => area.IsEmpty ? 0 : area.Size.X * area.Size.Y).Take(MOST_SHAPES);

    private static Rect OnScreen(Node node, Rect world) =>
        Rect.Between(Canvas.WorldToScreen(node, world.Min), Canvas.WorldToScreen(node, world.Max))
            .Intersect(new Rect(Vector2.Zero, Runtime.Current.ScreenSize));

    private static Vector2? Search(IEnumerable<Rect> areas, Func<Node, bool> isWanted)
    {
        var raycasters = Runtime.Current.Get<Raycasters>();
        foreach (var area in areas.Where(area => !area.IsEmpty))
        foreach (var share in s_samplesFromCentre)
            if (raycasters.First(area.At(share)) is { } hit && isWanted(hit.Node))
                return area.At(share);
        return null;
    }
}
