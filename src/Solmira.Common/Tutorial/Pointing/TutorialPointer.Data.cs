namespace Solmira.Common.Tutorial.Pointing;

/// <summary>Where a pointer's tip points.</summary>
internal enum PointerDirection
{
    Up,
    Down,
    Right,
    Left,
    LowerLeft,
}

internal enum PointerType
{
    CURVE_ARROW,
    ARROW,
    HAND,
}

internal sealed partial class TutorialPointer
{
    /// <summary>What to point at, in the interface or in the world. An arrow stops at its edge, the hand on its middle.</summary>
    internal sealed record Data(
        Node Target,
        PointerDirection PointerDirection,
        PointerType PointerType = PointerType.ARROW
    )
    {
        /// <summary>Moves the tip by a share of the target's size.</summary>
        public Vector2 Offset { get; init; }

        /// <summary>Where the target is to be dragged. With one, the pointer glides there over and over.</summary>
        public Node? Destination { get; init; }

        public static Data Drag(Node from, Node to) =>
            new(from, PointerDirection.Up, PointerType.HAND) { Destination = to };
    }
}
