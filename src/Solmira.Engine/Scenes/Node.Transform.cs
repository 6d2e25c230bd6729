namespace Solmira.Engine.Scenes;

// Where a node is. Every node has a rectangle that hangs on anchors in its parent's; in the world the rectangles are
// simply empty, and the anchored position is the local position.
public sealed partial class Node
{
    private static readonly Vector2 s_middle = new(0.5f);

    private Vector2 m_size;
    private Matrix3x2 m_worldMatrix;
    private bool m_hasMoved = true;

    /// <summary>The lower left anchor, as a share of the parent's rectangle.</summary>
    public Vector2 AnchorMin
    {
        get;
        set => Reshape(ref field, value);
    } = s_middle;

    /// <summary>The upper right anchor. Where it differs from <see cref="AnchorMin"/>, the node stretches with its parent.</summary>
    public Vector2 AnchorMax
    {
        get;
        set => Reshape(ref field, value);
    } = s_middle;

    /// <summary>The point of its own rectangle that the node's position names, and that it turns and scales about.</summary>
    public Vector2 Pivot
    {
        get;
        set => Reshape(ref field, value);
    } = s_middle;

    /// <summary>How much larger the node is than the space between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get;
        set => Reshape(ref field, value);
    }

    /// <summary>The pivot's offset from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get;
        set => Move(ref field, value);
    }

    public Vector2 LocalScale
    {
        get;
        set => Move(ref field, value);
    } = Vector2.One;

    /// <summary>Degrees, anticlockwise.</summary>
    public float LocalRotation
    {
        get;
        set => Move(ref field, value);
    }

    /// <summary>The pivot's offset from the parent's pivot.</summary>
    public Vector2 LocalPosition
    {
        get => AnchorPoint + AnchoredPosition;
        set => AnchoredPosition = value - AnchorPoint;
    }

    public Vector2 Size
    {
        get => m_size;
        set => SizeDelta = value - AnchorSpan;
    }

    /// <summary>The node's rectangle in its own space.</summary>
    public Rect Rect => new(-m_size * Pivot, m_size);
    public Rect WorldRect => Rect.Transform(WorldMatrix);

    /// <summary>The pivot's place in the world.</summary>
    public Vector2 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public float Rotation
    {
        get => LocalRotation + (Parent?.Rotation ?? 0);
        set => LocalRotation = value - (Parent?.Rotation ?? 0);
    }

    public Vector2 WorldScale => LocalScale * (Parent?.WorldScale ?? Vector2.One);

    public ref readonly Matrix3x2 WorldMatrix
    {
        get
        {
            if (m_hasMoved)
            {
                m_worldMatrix = Parent is null ? LocalMatrix() : LocalMatrix() * Parent.WorldMatrix;
                m_hasMoved = false;
            }
            return ref m_worldMatrix;
        }
    }

    private Vector2 AnchorSpan => Parent is null ? default : Parent.m_size * (AnchorMax - AnchorMin);
    private Vector2 AnchorPoint => Parent?.Rect.At(AnchorMin + (AnchorMax - AnchorMin) * Pivot) ?? default;

    public Vector2 ToWorld(Vector2 localPoint) => Vector2.Transform(localPoint, WorldMatrix);

    /// <summary>A world point in the node's own space; the origin while the node is scaled to nothing.</summary>
    public Vector2 ToLocal(Vector2 worldPoint) =>
        Matrix3x2.Invert(WorldMatrix, out var inverse) ? Vector2.Transform(worldPoint, inverse) : default;

    /// <summary>Tells the layout on this node and on its parent that the node would like another size.</summary>
    public void InvalidateLayout()
    {
        Notify(static component => component.OnLayoutInvalidated());
        Parent?.Notify(static component => component.OnLayoutInvalidated());
    }

    private Matrix3x2 LocalMatrix()
    {
        var right = LocalRotation == 0 ? Vector2.UnitX : MathX.Direction(LocalRotation);
        var (scale, position) = (LocalScale, LocalPosition);
        return new Matrix3x2(
            right.X * scale.X,
            right.Y * scale.X,
            -right.Y * scale.Y,
            right.X * scale.Y,
            position.X,
            position.Y
        );
    }

    private void Move<T>(ref T stored, T value)
        where T : IEquatable<T>
    {
        if (stored.Equals(value))
            return;
        stored = value;
        MarkMoved();
    }

    private void Reshape(ref Vector2 stored, Vector2 value)
    {
        if (stored == value)
            return;
        stored = value;
        RefreshRect();
    }

    // A node that has moved has no child with a valid matrix, so the walk can stop there.
    private void MarkMoved()
    {
        if (m_hasMoved)
            return;
        m_hasMoved = true;
        foreach (var child in m_children)
            child.MarkMoved();
    }

    private void RefreshRect()
    {
        MarkMoved();
        var size = AnchorSpan + SizeDelta;
        if (size == m_size)
            return;
        m_size = size;
        for (var i = 0; i < m_children.Count; i++)
            m_children[i].RefreshRect();
        Notify(static component => component.OnRectChanged());
    }

    private WorldPose CapturePose() => new(Position, Rotation, WorldScale, Size);

    private void RestorePose(WorldPose pose)
    {
        var parentScale = Parent!.WorldScale;
        if (parentScale.X != 0 && parentScale.Y != 0)
            LocalScale = pose.Scale / parentScale;
        Size = pose.Size;
        Rotation = pose.Rotation;
        Position = pose.Position;
    }

    private readonly record struct WorldPose(Vector2 Position, float Rotation, Vector2 Scale, Vector2 Size);
}
