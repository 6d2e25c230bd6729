/*
 * Moves one content node behind a window, with m_offset as the distance scrolled from the left or
 * top. Every move ends in MoveTo, which clamps the offset to Range, places the content and updates
 * the scrollbar. A drag calls it directly and OnLateUpdate meanwhile tracks the speed, so that the
 * content coasts on after release. The wheel only adds speed, which Coast spends frame by frame.
 */
using Solmira.Engine.Drawing;
using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>A window on its one laid-out child, which moves along an axis by drag, inertia, wheel or scrollbar.</summary>
public sealed class ScrollView(Axis axis, Node content)
    : Layout,
        IPointerDownHandler,
        IBeginDragHandler,
        IDragHandler,
        IEndDragHandler,
        IScrollHandler
{
    private const float WHEEL_STEP = 140;
    private const float FRICTION = 4;
    private const float WHEEL_FRICTION = 16;
    private const float RESTING_SPEED = 8;
    private const float SMALLEST_THUMB = 0.12f;

    private float m_offset;
    private float m_lastOffset;
    private float m_speed;
    private float m_friction;
    /// <summary>
    /// The offset minus the pointer's reach along the axis; holding it constant keeps the grabbed
    /// point under the pointer.
    /// </summary>
    private float? m_grip;
    private PointerEvent? m_dragger;

    public event Action? DragBegan;

    public Node Content => content;

    /// <summary>Shown only while there is something to scroll.</summary>
    public Scrollbar? Scrollbar { get; init; }

    /// <summary>Whether the player may move the content; code always can.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>From 0 with the content's left or bottom end in view, to 1 with its right or top end.</summary>
    public float NormalizedPosition
    {
        get => Flip(Range > 0 ? m_offset / Range : 0);
        set
        {
            // Range depends on the content's size, so pending layout has to run first. RunFrame
            // skips inactive nodes, hence the direct rebuild for those.
            if (Node.IsActive)
                Runtime.Current.Get<LayoutSystem>().RunFrame();
            else
                Rebuild(Node);
            Jump(Flip(value) * Range);
        }
    }

    private bool IsHorizontal => axis == Axis.Horizontal;
    private Rect Window => Padding.Shrink(Node.Rect);
    private float Range => MathF.Max(0, (content.Size - Window.Size)[(int)axis]);
    private bool IsUsable => Interactable && CanvasGroup.AllowsInteraction(Node);

    /// <summary>Goes back to the left end, or the top.</summary>
    public void ScrollToStart() => Jump(0);

    public void StopMovement() => m_speed = 0;

    /// <summary>Rolls on to the right or down, or back by a negative distance.</summary>
    public void Roll(float distance)
    {
        // Speed left over from a drag is dropped, while successive wheel steps add up.
        if (m_friction != WHEEL_FRICTION)
            (m_speed, m_friction) = (0, WHEEL_FRICTION);
        // Coasting from a speed covers speed / friction in total, so a distance of 140 needs 140 *
        // 16 = 2240. Stopping at RESTING_SPEED cuts off less than 8 / 16 = 0.5 of it.
        m_speed += distance * WHEEL_FRICTION;
    }

    public void OnPointerDown(PointerEvent pointer) => StopMovement();

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!IsUsable)
            return;
        (m_dragger, m_speed, m_lastOffset, m_friction) = (pointer, 0, m_offset, FRICTION);
        // Measured from where the press began, so the first OnDrag also makes up the movement that
        // came before the drag started.
        m_grip = m_offset - Along(Node.ToLocal(Canvas.ScreenToWorld(Node, pointer.PressPosition)));
        DragBegan?.Invoke();
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (pointer != m_dragger || m_grip is not { } grip)
            return;
        var reach = Along(pointer.PositionIn(Node));
        MoveTo(grip + reach);
        // Gripped anew after clamping: if the pointer overshoots an end by 30 and then turns back
        // by 10, the content moves by 10 at once.
        m_grip = m_offset - reach;
    }

    public void OnEndDrag(PointerEvent pointer) => m_dragger = null;

    public void OnScroll(PointerEvent pointer)
    {
        if (!IsUsable)
            return;
        // A ScrollDelta with Y of 1 rolls by -140, back towards the start.
        Roll((pointer.ScrollDelta.X - pointer.ScrollDelta.Y) * WHEEL_STEP);
        DragBegan?.Invoke();
    }

    /// <summary>
    /// Setting Scrollbar.Value does not raise Moved, so ShowScrollbar causes no loop through this
    /// handler.
    /// </summary>
    protected override void OnCreate() => Scrollbar?.Moved += value => NormalizedPosition = value;

    protected override void OnDisable() => (m_dragger, m_speed) = (null, 0);

    protected internal override void OnLateUpdate()
    {
        var seconds = Time.UnscaledDelta;
        if (seconds <= 0)
            return;
        if (m_dragger is { IsDragging: true })
        {
            // Blends towards the latest speed to even out jitter; in a frame of 0.01 seconds it
            // closes a fifth of the difference.
            m_speed = MathX.Lerp(m_speed, (m_offset - m_lastOffset) / seconds, seconds * 20);
            m_lastOffset = m_offset;
        }
        else if (m_speed != 0)
            Coast(seconds);
    }

    protected override Vector2 MeasureItems(float availableWidth)
    {
        var size = Measure(content, IsHorizontal ? float.PositiveInfinity : availableWidth);
        return size with { X = MathF.Min(size.X, availableWidth) };
    }

    protected override void ArrangeItems(Rect area)
    {
        var wanted = Measure(content, IsHorizontal ? float.PositiveInfinity : area.Width);
        // The content is made at least as large as the area, so a short one fills the window and
        // leaves nothing to scroll.
        content.Size = IsHorizontal
            ? new Vector2(
                MathF.Max(wanted.X, area.Width),
                MathF.Max(FixedSize(content, Axis.Vertical) ?? 0, area.Height)
            )
            : new Vector2(area.Width, MathF.Max(wanted.Y, area.Height));
        // Range may have shrunk with the new sizes, so the old offset is clamped and applied
        // again.
        MoveTo(m_offset);
    }

    private void Coast(float seconds)
    {
        var kept = MathF.Exp(-m_friction * seconds);
        // The exact distance covered under exponential decay, so the path does not depend on the
        // frame rate. Speed is nonzero only after Roll or a drag has set m_friction, which keeps
        // the divisor from being zero.
        MoveTo(m_offset + m_speed * (1 - kept) / m_friction);
        m_speed *= kept;
        if (MathF.Abs(m_speed) < RESTING_SPEED || m_offset <= 0 || m_offset >= Range)
            StopMovement();
    }

    private void Jump(float offset)
    {
        StopMovement();
        MoveTo(offset);
    }

    /// <summary>The offset is how much of the content has passed the window's left or top edge.</summary>
    private void MoveTo(float offset)
    {
        m_offset = Math.Clamp(offset, 0, Range);
        var (window, size) = (Window, content.Size);
        var corner = IsHorizontal
            ? new Vector2(window.Min.X - m_offset, window.Center.Y - size.Y / 2)
            : new Vector2(window.Min.X, window.Max.Y - size.Y + m_offset);
        // The corner is the content's bottom left, while LocalPosition is where its pivot lies.
        content.LocalPosition = corner + size * content.Pivot;
        ShowScrollbar();
    }

    private void ShowScrollbar()
    {
        if (Scrollbar is null)
            return;
        Scrollbar.Node.SetActive(Range >= 1);
        // Content of 1000 in a window of 250 has a Range of 750 and a thumb of 0.25; very long
        // content stops at SMALLEST_THUMB.
        Scrollbar.Size = MathF.Max(SMALLEST_THUMB, 1 - Range / MathF.Max(1, content.Size[(int)axis]));
        Scrollbar.Value = NormalizedPosition;
    }

    /// <summary>How much the offset grows when the content moves by a vector.</summary>
    private float Along(Vector2 move) => IsHorizontal ? -move.X : move.Y;

    /// <summary>
    /// A vertical offset grows downwards while the normalized position grows upwards, so offset 0
    /// reads as 1. The same formula converts both ways.
    /// </summary>
    private float Flip(float share) => IsHorizontal ? share : 1 - share;
}
