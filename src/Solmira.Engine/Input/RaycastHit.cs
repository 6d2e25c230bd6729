using Solmira.Engine.Drawing;

namespace Solmira.Engine.Input;

/// <summary>Something found under a screen point.</summary>
/// <param name="Visual">Decides between hits of the same order. A hit without one lies behind.</param>
public readonly record struct RaycastHit(Node Node, Raycaster Raycaster, SortKey Order, Visual? Visual)
{
    /// <summary>Where it was hit, in the world. On a screen canvas that is the screen point.</summary>
    public Vector2 WorldPosition { get; init; }

    /// <summary>Whether it is part of the interface rather than of the world.</summary>
    public bool IsInterface => Raycaster is CanvasRaycaster;

    internal bool IsInFrontOf(in RaycastHit other) =>
        Order == other.Order
            ? Visual is not null && (other.Visual is null || DrawOrder.IsInFront(Visual, other.Visual))
            : Order.CompareTo(other.Order) > 0;
}
