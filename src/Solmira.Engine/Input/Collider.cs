namespace Solmira.Engine.Input;

/// <summary>The shape by which the pointer finds a node in the world. Its measures are in the node's own space.</summary>
public abstract class Collider : Component
{
    public Vector2 Offset { get; set; }

    /// <summary>The upright rectangle around the shape, in the world.</summary>
    public Rect Bounds => new Rect(Extent.Min + Offset, Extent.Size).Transform(Node.WorldMatrix);

    protected abstract Rect Extent { get; }

    public bool Contains(Vector2 worldPoint) =>
        Matrix3x2.Invert(Node.WorldMatrix, out var inverse) && Covers(Vector2.Transform(worldPoint, inverse) - Offset);

    protected abstract bool Covers(Vector2 point);

    protected override void OnEnable() => Runtime.Current.Get<Raycasters>().Colliders.Add(this);

    protected override void OnDisable() => Runtime.Current.Get<Raycasters>().Colliders.Remove(this);
}

/// <summary>A rectangle around the node.</summary>
public sealed class BoxCollider(Vector2 size) : Collider
{
    public Vector2 Size { get; set; } = size;

    protected override Rect Extent => Rect.Around(default, Size);

    protected override bool Covers(Vector2 point) => Extent.Contains(point);
}

/// <summary>The whole plane, for what lies behind everything else. Give its node a visual or a group that sorts it there.</summary>
public sealed class PlaneCollider : Collider
{
    protected override Rect Extent => Rect.Around(default, new Vector2(10_000));

    protected override bool Covers(Vector2 point) => true;
}

/// <summary>A disc around the node.</summary>
public sealed class CircleCollider(float radius) : Collider
{
    public float Radius { get; set; } = radius;

    protected override Rect Extent => Rect.Around(default, new Vector2(2 * Radius));

    protected override bool Covers(Vector2 point) => point.LengthSquared() <= Radius * Radius;
}

/// <summary>Any outline, given by its corners in order.</summary>
public sealed class PolygonCollider(params Vector2[] corners) : Collider
{
    protected override Rect Extent { get; } =
        Rect.Between(corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));

    // A ray from a point inside crosses the outline an odd number of times.
    protected override bool Covers(Vector2 point)
    {
        var inside = false;
        var from = corners[^1];
        foreach (var to in corners)
        {
            if (from.Y > point.Y != to.Y > point.Y)
                inside ^= point.X < float.Lerp(from.X, to.X, (point.Y - from.Y) / (to.Y - from.Y));
            from = to;
        }
        return inside;
    }
}
