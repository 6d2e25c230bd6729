using Solmira.Engine.Drawing;

namespace Solmira.Engine.Input;

/// <summary>Something found under a screen point.</summary>
/// <param name="Depth">Decides between hits of the same order; greater is further in front.</param>
public readonly record struct RaycastHit(Node Node, Raycaster Raycaster, SortKey Order, int Depth)
{
    /// <summary>Whether it is part of the interface rather than of the world.</summary>
    public bool IsInterface => Raycaster is CanvasRaycaster;

    internal bool IsInFrontOf(in RaycastHit other) =>
        Order == other.Order ? Depth > other.Depth : Order.CompareTo(other.Order) > 0;
}
