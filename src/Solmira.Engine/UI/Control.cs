using Solmira.Engine.Drawing;
using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>How a <see cref="Control"/> should look.</summary>
public enum ControlState
{
    Normal,
    Hovered,
    Pressed,
    Disabled,
}

/// <summary>A widget that the player works with the pointer.</summary>
public abstract class Control
    : Component,
        IPointerEnterHandler,
        IPointerExitHandler,
        IPointerDownHandler,
        IPointerUpHandler
{
    private bool m_isHovered;
    private bool m_isPressed;
    private bool m_wasOffAtPress;

    public event Action? StateChanged;

    /// <summary>While false the control looks disabled and does nothing, but still covers what lies behind it.</summary>
    public bool Interactable
    {
        get;
        set => SetState(ref field, value);
    } = true;

    /// <summary>Whether it would answer now. A canvas group can silence it without changing its look.</summary>
    public bool IsUsable => Interactable && IsActiveAndEnabled && CanvasGroup.AllowsInteraction(Node);

    /// <summary>
    /// Whether it was switched on only after the press that is on it now: whoever pressed then meant something else.
    /// </summary>
    protected bool IsNewToPress => Interactable && m_wasOffAtPress;

    public ControlState State =>
        !Interactable ? ControlState.Disabled
        : !m_isHovered ? ControlState.Normal
        : m_isPressed ? ControlState.Pressed
        : ControlState.Hovered;

    public void OnPointerEnter(PointerEvent pointer) => SetState(ref m_isHovered, !pointer.IsDragging);

    public void OnPointerExit(PointerEvent pointer)
    {
        m_wasOffAtPress = false;
        SetState(ref m_isHovered, false);
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        (m_isHovered, m_wasOffAtPress) = (true, !Interactable);
        SetState(ref m_isPressed, IsUsable);
    }

    public void OnPointerUp(PointerEvent pointer) => SetState(ref m_isPressed, false);

    protected override void OnDisable()
    {
        m_isPressed = m_wasOffAtPress = false;
        SetState(ref m_isHovered, false);
    }

    private void SetState(ref bool stored, bool value)
    {
        if (stored == value)
            return;
        stored = value;
        if (!IsDestroyed)
            StateChanged?.Invoke();
    }
}
