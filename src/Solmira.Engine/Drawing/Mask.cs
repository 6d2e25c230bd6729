namespace Solmira.Engine.Drawing;

/// <summary>Cuts what lies below its node to the node's rectangle, for the eye and for the pointer alike.</summary>
public sealed class Mask : DrawingComponent
{
    public float CornerRadius { get; set; }

    /// <summary>The next mask up, as of the last draw list.</summary>
    internal Mask? Outer { get; set; }

    /// <summary>Whether this mask and all above it let a world point through.</summary>
    internal bool Contains(Vector2 worldPoint)
    {
        var rect = Node.Rect;
        var radius = MathF.Min(CornerRadius, MathF.Min(rect.Width, rect.Height) / 2);
        var beyond = Vector2.Abs(Node.ToLocal(worldPoint) - rect.Center) - rect.Size / 2 + new Vector2(radius);
        return Vector2.Max(beyond, Vector2.Zero).Length() <= radius && (Outer?.Contains(worldPoint) ?? true);
    }

    /// <summary>The upright bounds, in the world, of what gets through.</summary>
    internal Rect Window => Outer is null ? Node.WorldRect : Node.WorldRect.Intersect(Outer.Window);
}
