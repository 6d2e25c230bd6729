using Solmira.Engine.Drawing;

namespace Solmira.Engine.Input;

/// <summary>The state of the mouse or of one finger. The same object is handed to every handler of that pointer.</summary>
public sealed class PointerEvent(int pointerId = PointerEvent.PRIMARY)
{
    /// <summary>The left mouse button, or the first finger.</summary>
    public const int PRIMARY = 0;

    public int PointerId => pointerId;

    /// <summary>In screen pixels, Y up. A handler may shift it for those after it; the next move sets it anew.</summary>
    public Vector2 Position { get; set; }

    /// <summary>The latest move, in screen pixels.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches of the wheel; positive is right, and away from the player.</summary>
    public Vector2 ScrollDelta { get; internal set; }

    public bool IsPressed { get; internal set; }

    /// <summary>Clearing it abandons the drag: its handlers hear no more moves and no end.</summary>
    public bool IsDragging { get; set; }

    /// <summary>Set by whoever has answered a press before its release, such as a long one: it ends without a click.</summary>
    public bool IsSpent { get; set; }

    /// <summary>The front-most thing under the pointer now.</summary>
    public RaycastHit? Hit { get; internal set; }

    /// <summary>The front-most thing under the pointer when it last went down.</summary>
    public RaycastHit? PressHit { get; internal set; }

    /// <summary>The pointer's place in a node's own space.</summary>
    public Vector2 PositionIn(Node node) => node.ToLocal(Canvas.ScreenToWorld(node, Position));
}
