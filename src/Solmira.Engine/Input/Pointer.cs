namespace Solmira.Engine.Input;

/// <summary>
/// The left mouse button or first finger, as the device reports it: no layer filter hides its presses. Only the second
/// click of a double click that hits something new goes unheard, though <see cref="IsDown"/> holds for it too.
/// </summary>
public static class Pointer
{
    /// <summary>In screen pixels, Y up.</summary>
    public static Vector2 Position => Primary.Position;

    public static bool IsDown => System.IsPointerDown;

    /// <summary>True for the one frame in which it was pressed.</summary>
    public static bool WentDown => System.PointerWentDown;

    /// <summary>True for the one frame in which it was released.</summary>
    public static bool WentUp => System.PointerWentUp;

    /// <summary>The front-most node under it that the raycasters let through.</summary>
    public static Node? Over => Primary.Event.Hit?.Node;

    private static InputSystem System => Runtime.Current.Get<InputSystem>();
    private static PointerRoad Primary => System.Road(PointerEvent.PRIMARY);

    /// <summary>
    /// For what vanishes at a click though players may think that it asks for a second one: for so long, that hits nothing
    /// which lay behind it.
    /// </summary>
    public static void AwaitSecondClick(float seconds) => Primary.AwaitSecondClick(seconds);

    /// <summary>Fills a list with everything that the raycasters find at a screen point, front to back.</summary>
    public static void RaycastAll(Vector2 screenPoint, List<RaycastHit> hits) =>
        Runtime.Current.Get<Raycasters>().All(screenPoint, hits);

    /// <summary>Everything that the raycasters find at a screen point, front to back.</summary>
    public static List<Node> NodesAt(Vector2 screenPoint)
    {
        List<RaycastHit> hits = [];
        RaycastAll(screenPoint, hits);
        return hits.ConvertAll(hit => hit.Node);
    }

    /// <summary>The components of a kind that active nodes at a screen point belong to, for a sweep over many.</summary>
    public static IEnumerable<T> ComponentsAt<T>(Vector2 screenPoint)
        where T : Component
    {
        // Looked up one by one, since dealing with one may put away the next.
        foreach (var node in NodesAt(screenPoint))
            if (node.IsActive && node.FindInParents<T>() is { } component)
                yield return component;
    }
}
