using static Solmira.Engine.Input.Delivery;

namespace Solmira.Engine.Input;

/// <summary>Turns what one pointer does into events: press, begin and moves of a drag, release, then click or end of drag.</summary>
internal sealed class PointerRoad(int pointerId, Raycasters raycasters)
{
    private const float DRAG_THRESHOLD = 10;

    private readonly List<Node> m_hovered = [];
    private readonly DoubleClicks m_doubleClicks = new(raycasters);
    private Node? m_pressed;
    private Node? m_clickable;
    private Node? m_draggable;
    private bool m_hasDragged;
    private bool m_isOnScreen;

    public PointerEvent Event { get; } = new(pointerId);

    /// <summary>Where the device says the pointer is, whatever handlers have written into the event.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Whether the latest press was the second of a double click and hit something else than the first.</summary>
    public bool IsStray { get; private set; }

    /// <summary>Whether the hand is still where it pressed something in the world, which may have walked on or trembled.</summary>
    private bool HasOnlyWorldMoved =>
        Event is { PressHit.IsInterface: false, Hit.IsInterface: false }
        && Vector2.Distance(Position, Event.PressPosition) < DRAG_THRESHOLD;

    /// <summary>Whether a press at a screen point would be one now.</summary>
    public bool WouldStray(Vector2 position) => m_doubleClicks.IsStray(raycasters.First(position), position);

    /// <inheritdoc cref="Pointer.AwaitSecondClick"/>
    public void AwaitSecondClick(float seconds) => m_doubleClicks.Await(seconds);

    public void Move(Vector2 position)
    {
        Event.Delta = m_isOnScreen ? position - Position : default;
        Event.Position = Position = position;
        m_isOnScreen = true;
        Hover();
        if (Event.IsPressed && Event.Delta != default)
            Drag();
    }

    /// <summary>Looks at what is under the pointer, which changes also while the pointer rests.</summary>
    public void Hover()
    {
        Event.Hit = m_isOnScreen ? raycasters.First(Position) : null;
        var over = Event.Hit?.Node;
        for (var i = m_hovered.Count - 1; i >= 0; i--)
        {
            var node = m_hovered[i];
            if (over?.IsWithin(node) == true)
                continue;
            m_hovered.RemoveAt(i);
            Send<IPointerExitHandler>(node, Event, static (handler, e) => handler.OnPointerExit(e));
        }
        Enter(over);
    }

    public void Press()
    {
        if (Event.IsPressed)
            Release(mayClick: false);
        var hit = Event.Hit?.Node;
        (Event.IsPressed, Event.PressPosition, Event.PressHit) = (true, Position, Event.Hit);
        m_hasDragged = Event.IsSpent = false;
        m_draggable = Nearest<IDragHandler>(hit);
        IsStray = m_doubleClicks.IsStray(Event.Hit, Position);
        if (IsStray)
            return;
        m_doubleClicks.OnPress(Event.Hit);
        m_clickable = Nearest<IPointerClickHandler>(hit);
        m_pressed = Nearest<IPointerDownHandler>(hit) ?? m_clickable ?? Nearest<IPointerUpHandler>(hit);
        Send<IPointerDownHandler>(m_pressed, Event, static (handler, e) => handler.OnPointerDown(e));
    }

    public void Release(bool mayClick)
    {
        if (!Event.IsPressed)
            return;
        Event.IsPressed = false;
        var isTap = mayClick && !IsStray && !m_hasDragged && !Event.IsSpent;
        var isClick = isTap && (HasOnlyWorldMoved || m_clickable == Nearest<IPointerClickHandler>(Event.Hit?.Node));
        if (isTap)
            m_doubleClicks.OnTap(Position);
        LetGo();
        if (isClick)
            Send<IPointerClickHandler>(m_clickable, Event, static (handler, e) => handler.OnPointerClick(e));
        if (Event.IsDragging)
            Send<IEndDragHandler>(m_draggable, Event, static (handler, e) => handler.OnEndDrag(e));
        Event.IsDragging = false;
        m_clickable = m_draggable = null;
    }

    public void Scroll(Vector2 notches)
    {
        Event.ScrollDelta = notches;
        Send<IScrollHandler>(
            Nearest<IScrollHandler>(Event.Hit?.Node),
            Event,
            static (handler, e) => handler.OnScroll(e)
        );
        Event.ScrollDelta = default;
    }

    public void Leave()
    {
        m_isOnScreen = false;
        Hover();
    }

    private void Enter(Node? node)
    {
        if (node is null)
            return;
        Enter(node.Parent);
        if (m_hovered.Contains(node))
            return;
        m_hovered.Add(node);
        Send<IPointerEnterHandler>(node, Event, static (handler, e) => handler.OnPointerEnter(e));
    }

    private void Drag()
    {
        if (m_draggable is null)
            return;
        if (!m_hasDragged && Vector2.Distance(Position, Event.PressPosition) >= DRAG_THRESHOLD)
        {
            m_hasDragged = Event.IsDragging = true;
            // A button in a list gives its press up when the list starts to move.
            if (m_pressed != m_draggable)
                LetGo();
            Send<IBeginDragHandler>(m_draggable, Event, static (handler, e) => handler.OnBeginDrag(e));
        }
        if (Event.IsDragging)
            Send<IDragHandler>(m_draggable, Event, static (handler, e) => handler.OnDrag(e));
    }

    private void LetGo()
    {
        Send<IPointerUpHandler>(m_pressed, Event, static (handler, e) => handler.OnPointerUp(e));
        m_pressed = null;
    }
}
