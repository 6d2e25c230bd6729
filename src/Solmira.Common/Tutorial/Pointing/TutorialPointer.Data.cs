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
    /// <summary>What to point at: a fixed point, a path, or a node that is followed.</summary>
    /// <param name="Position">A point of the screen, or of the world.</param>
    internal sealed record Data(
        Vector2 Position,
        PointerDirection PointerDirection,
        PointerType PointerType = PointerType.ARROW,
        bool IsWorldPosition = false
    )
    {
        /// <summary>Follows a node of the interface or the world. An arrow stops at its edge, the hand on its middle.</summary>
        public Data(Node target, PointerDirection direction, PointerType type = PointerType.ARROW)
            : this(target.Position, direction, type, Canvas.CameraOf(target) is not null) => Target = target;

        public Node? Target { get; }

        /// <summary>Moves the tip by a share of the target's size.</summary>
        public Vector2 Offset { get; init; }

        /// <summary>From a target in the world to the spot on it that the tip touches, wherever the map is zoomed.</summary>
        public Vector2? WorldOffset { get; init; }

        /// <summary>Where the target is to be dragged. With one, the pointer glides there over and over.</summary>
        public Node? Destination { get; init; }

        /// <summary>Moves the end of the glide by a share of the destination's size.</summary>
        public Vector2 DestinationOffset { get; init; }

        /// <summary>A path on the pointer's canvas. With two points or more, the pointer glides along it over and over.</summary>
        public IReadOnlyList<Vector2> AnimationPositions { get; init; } = [];

        /// <summary>The seconds for which it lets the player find out alone. A press beside the target ends them.</summary>
        public double Patience { get; init; }

        /// <summary>Asked every frame: it is unseen while a press on its target would do nothing.</summary>
        public Func<bool>? IsDue { get; init; }

        /// <summary>
        /// Whether the step leaves the player nothing else to touch. Otherwise no click into the world is a wrong one. The
        /// pointer looks the same either way.
        /// </summary>
        public bool IsHardTutorial { get; init; } = true;

        public static Data Drag(Node from, Node to, Vector2 fromOffset = default, Vector2 toOffset = default) =>
            new(from, PointerDirection.Up, PointerType.HAND)
            {
                Offset = fromOffset,
                Destination = to,
                DestinationOffset = toOffset,
            };
    }
}
