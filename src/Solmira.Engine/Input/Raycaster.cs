using Solmira.Engine.Drawing;

namespace Solmira.Engine.Input;

/// <summary>Finds what lies under the pointer. Without one, nothing can be hit.</summary>
public abstract class Raycaster : Component
{
    /// <summary>A node on any other layer is not hit, and does not cover what lies behind it.</summary>
    public LayerMask EventMask { get; set; } = LayerMask.Everything;

    /// <summary>Appends the hits at a screen point, in no particular order.</summary>
    public abstract void Raycast(Vector2 screenPoint, List<RaycastHit> hits);

    protected override void OnEnable() => Runtime.Current.Get<Raycasters>().Add(this);

    protected override void OnDisable() => Runtime.Current.Get<Raycasters>().Remove(this);
}

/// <summary>
/// Finds the pointer targets on the canvas of its node. That includes nested canvases, up to the next that has a
/// raycaster of its own.
/// </summary>
public class CanvasRaycaster : Raycaster
{
    public override void Raycast(Vector2 screenPoint, List<RaycastHit> hits)
    {
        foreach (var entry in Runtime.Current.Get<Renderer>().PointerTargets)
        {
            var node = entry.Visual.Node;
            if (
                entry.IsHit(screenPoint)
                && EventMask.Contains(node.Layer)
                && node.FindInParents<CanvasRaycaster>() == this
            )
                hits.Add(
                    new RaycastHit(node, this, entry.Order, entry.Visual)
                    {
                        WorldPosition = entry.Camera?.ScreenToWorld(screenPoint) ?? screenPoint,
                    }
                );
        }
    }
}

/// <summary>Finds the colliders that the camera on its node shows. They sort as the visuals on or below their nodes do.</summary>
public class WorldRaycaster : Raycaster
{
    public override void Raycast(Vector2 screenPoint, List<RaycastHit> hits)
    {
        var (camera, renderer) = (Node.Get<Camera>(), Runtime.Current.Get<Renderer>());
        var point = camera.ScreenToWorld(screenPoint);
        foreach (var collider in Runtime.Current.Get<Raycasters>().Colliders)
        {
            var node = collider.Node;
            if (!collider.IsActiveAndEnabled || !collider.Contains(point))
                continue;
            if (node.Layer == Node.IGNORE_RAYCAST_LAYER || !EventMask.Contains(node.Layer) || !camera.Shows(node))
                continue;
            var hit = new RaycastHit(node, this, renderer.SortKeyOf(node), node.FindInChildren<Visual>());
            hits.Add(hit with { WorldPosition = point });
        }
    }
}
