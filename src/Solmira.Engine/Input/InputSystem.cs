namespace Solmira.Engine.Input;

/// <summary>
/// The queue into which a host puts what the player does. All of it is played out, in order, at the start of the next
/// frame, so a press and release between two frames is still a click. Positions are screen pixels with Y up.
/// </summary>
public sealed class InputSystem : IFrameSystem
{
    private readonly Queue<Report> m_queue = new();
    private readonly List<PointerRoad> m_roads = [];
    private readonly Raycasters m_raycasters = Runtime.Current.Get<Raycasters>();
    private readonly List<PointerEvent> m_fingers = [];
    private readonly HashSet<MouseButton> m_heldButtons = [];
    private readonly HashSet<Key> m_heldKeys = [];
    private readonly HashSet<Key> m_pressedKeys = [];

    public InputSystem() =>
        Runtime.Current.FocusChanged += hasFocus =>
        {
            if (!hasFocus)
                m_queue.Enqueue(new Report(Kind.Abandon));
        };

    private enum Kind
    {
        Move,
        Press,
        Touch,
        Release,
        Leave,
        Scroll,
        ButtonDown,
        ButtonUp,
        KeyDown,
        KeyUp,
        Text,
        Abandon,
    }

    public FramePhase Phase => FramePhase.Input;

    /// <summary>
    /// Takes all keys and text, which the game then does not see. It is lost on a press outside the handler's node. A
    /// host asks its platform for text input while there is one.
    /// </summary>
    public IKeyboardHandler? Focus
    {
        get;
        set
        {
            if (field == value)
                return;
            var previous = field;
            field = value;
            if (previous is not null)
                Log.Guard(previous, static handler => handler.OnFocusLost());
        }
    }

    /// <summary>
    /// Has all input to itself while it is on: nothing outside its node can be hit, it gets the keys that no field of its
    /// own takes, and the game finds every device at rest.
    /// </summary>
    public IKeyboardHandler? Owner
    {
        get;
        set
        {
            (field, Focus) = (value, null);
            m_raycasters.Only = (value as Component)?.Node;
            m_fingers.Clear();
        }
    }

    /// <summary>The fingers on the glass, in the order in which they came down.</summary>
    public ListView<PointerEvent> Fingers => m_fingers;

    internal float Wheel { get; private set; }
    internal bool IsPointerDown => Owner is null && Road(PointerEvent.PRIMARY).Event.IsPressed;
    internal bool PointerWentDown { get; private set; }
    internal bool PointerWentUp { get; private set; }

    private IKeyboardHandler? KeyTaker => Focus ?? Owner;

    public void MovePointer(Vector2 position, int pointerId = PointerEvent.PRIMARY) =>
        m_queue.Enqueue(new Report(Kind.Move, pointerId, position));

    public void PressPointer(Vector2 position, int pointerId = PointerEvent.PRIMARY) =>
        m_queue.Enqueue(new Report(Kind.Press, pointerId, position));

    /// <summary>A press that also counts among the <see cref="Fingers"/> until it is released.</summary>
    public void PressFinger(Vector2 position, int pointerId) =>
        m_queue.Enqueue(new Report(Kind.Touch, pointerId, position));

    public void ReleasePointer(Vector2 position, int pointerId = PointerEvent.PRIMARY) =>
        m_queue.Enqueue(new Report(Kind.Release, pointerId, position));

    /// <summary>The mouse has left the window, or a finger the glass: nothing is hovered any more.</summary>
    public void RemovePointer(int pointerId = PointerEvent.PRIMARY) =>
        m_queue.Enqueue(new Report(Kind.Leave, pointerId));

    /// <inheritdoc cref="PointerEvent.ScrollDelta"/>
    public void Scroll(Vector2 notches) => m_queue.Enqueue(new Report(Kind.Scroll, Vector: notches));

    public void SetButton(MouseButton button, bool isHeld) =>
        m_queue.Enqueue(new Report(isHeld ? Kind.ButtonDown : Kind.ButtonUp, Button: button));

    /// <summary>Report the repeats of a held key too: text fields use them, and the game does not see them.</summary>
    public void PressKey(Key key, KeyModifiers modifiers = KeyModifiers.None) =>
        m_queue.Enqueue(new Report(Kind.KeyDown, Key: key, Modifiers: modifiers));

    public void ReleaseKey(Key key) => m_queue.Enqueue(new Report(Kind.KeyUp, Key: key));

    public void TypeText(string text) => m_queue.Enqueue(new Report(Kind.Text, Text: text));

    /// <summary>The state of a pointer; null for one that has never been seen.</summary>
    public PointerEvent? LastEvent(int pointerId) => FindRoad(pointerId)?.Event;

    /// <summary>
    /// Whether a press there, now, would be taken for the second of a double click that hits something new. It could still
    /// drag, but would click nothing.
    /// </summary>
    public bool WouldStray(Vector2 position, int pointerId = PointerEvent.PRIMARY) =>
        FindRoad(pointerId)?.WouldStray(position) == true;

    public void RunFrame()
    {
        PointerWentDown = PointerWentUp = false;
        Wheel = 0;
        m_pressedKeys.Clear();
        if (Focus is Component { IsActiveAndEnabled: false })
            Focus = null;
        if (Owner is Component { IsActiveAndEnabled: false })
            Owner = null;
        if (m_queue.Count == 0)
            foreach (var road in m_roads)
                road.Hover();
        while (m_queue.TryDequeue(out var report))
            Play(report);
    }

    internal bool IsHeld(Key key) => KeyTaker is null && m_heldKeys.Contains(key);

    internal bool IsHeld(MouseButton button) => Owner is null && m_heldButtons.Contains(button);

    internal bool WentDown(Key key) => m_pressedKeys.Contains(key);

    internal PointerRoad Road(int pointerId)
    {
        if (FindRoad(pointerId) is not { } road)
            m_roads.Add(road = new PointerRoad(pointerId, m_raycasters));
        return road;
    }

    private PointerRoad? FindRoad(int pointerId)
    {
        foreach (var road in m_roads)
            if (road.Event.PointerId == pointerId)
                return road;
        return null;
    }

    private void Play(in Report report)
    {
        switch (report.Kind)
        {
            case Kind.Move:
                Road(report.PointerId).Move(report.Vector);
                break;
            case Kind.Press:
                Press(Road(report.PointerId), report.Vector);
                break;
            case Kind.Touch:
                Touch(Road(report.PointerId), report.Vector);
                break;
            case Kind.Release:
                Road(report.PointerId).Move(report.Vector);
                Release(Road(report.PointerId), mayClick: true);
                break;
            case Kind.Leave:
                Road(report.PointerId).Leave();
                break;
            case Kind.Scroll:
                Wheel += Owner is null ? report.Vector.Y : 0;
                Road(report.PointerId).Scroll(report.Vector);
                break;
            case Kind.ButtonDown:
                m_heldButtons.Add(report.Button);
                break;
            case Kind.ButtonUp:
                m_heldButtons.Remove(report.Button);
                break;
            case Kind.KeyDown:
                KeyDown(report.Key, report.Modifiers);
                break;
            case Kind.KeyUp:
                m_heldKeys.Remove(report.Key);
                break;
            case Kind.Text:
                KeyTaker?.OnText(report.Text);
                break;
            case Kind.Abandon:
                Abandon();
                break;
        }
    }

    private void Press(PointerRoad road, Vector2 position)
    {
        road.Move(position);
        var pressed = road.Event.Hit?.Node;
        if (Focus is Component focused && pressed?.IsWithin(focused.Node) != true && !Focus.OutlastsPressOn(pressed))
            Focus = null;
        road.Press();
        PointerWentDown |= IsHeard(road);
    }

    private void Touch(PointerRoad road, Vector2 position)
    {
        if (Owner is null && !m_fingers.Contains(road.Event))
            m_fingers.Add(road.Event);
        Press(road, position);
    }

    private void Release(PointerRoad road, bool mayClick)
    {
        m_fingers.Remove(road.Event);
        PointerWentUp |= road.Event.IsPressed && IsHeard(road);
        road.Release(mayClick);
    }

    private bool IsHeard(PointerRoad road) =>
        Owner is null && road is { Event.PointerId: PointerEvent.PRIMARY, IsStray: false };

    private void KeyDown(Key key, KeyModifiers modifiers)
    {
        var isNew = m_heldKeys.Add(key);
        var taker = KeyTaker;
        taker?.OnKey(key, modifiers);
        if (isNew && (taker is null || key == Key.Escape && taker.SharesEscape))
            m_pressedKeys.Add(key);
    }

    // A window in the background never hears the release of what was held.
    private void Abandon()
    {
        m_heldKeys.Clear();
        m_heldButtons.Clear();
        for (var i = 0; i < m_roads.Count; i++)
            Release(m_roads[i], mayClick: false);
    }

    private readonly record struct Report(
        Kind Kind,
        int PointerId = PointerEvent.PRIMARY,
        Vector2 Vector = default,
        MouseButton Button = default,
        Key Key = default,
        KeyModifiers Modifiers = default,
        string Text = ""
    );
}
