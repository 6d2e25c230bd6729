/*
 * Clicks and code alike change the state through Set, which swaps the two shown nodes, lets the
 * group switch its other toggles off and only then raises ValueChanged.
 */
using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>A control that is on or off.</summary>
public sealed class Toggle : Control, IPointerClickHandler
{
    private bool m_isOn;

    public event Action<bool>? ValueChanged;

    public Node? ShownWhenOn { get; init; }
    public Node? ShownWhenOff { get; init; }

    public ToggleGroup? Group
    {
        get;
        set
        {
            // Setting the same group again moves the toggle to the end of the group's order, which
            // changes its index.
            field?.Leave(this);
            field = value;
            field?.Join(this);
        }
    }

    public bool IsOn
    {
        get => m_isOn;
        set => Set(value, notify: true);
    }

    public void SetWithoutNotify(bool isOn) => Set(isOn, notify: false);

    public void OnPointerClick(PointerEvent pointer)
    {
        // In a group, a click on the toggle that is on does nothing; code can still switch it off.
        if (IsUsable && !IsNewToPress && (!IsOn || Group is null))
            IsOn = !IsOn;
    }

    internal void Set(bool isOn, bool notify)
    {
        if (m_isOn == isOn)
            return;
        m_isOn = isOn;
        Show();
        // If A is on and B is clicked, A raises false, the group raises B's index, then B raises
        // true.
        if (isOn)
            Group?.SwitchOffAllBut(this, notify);
        if (notify)
            ValueChanged?.Invoke(isOn);
    }

    protected override void OnCreate() => Show();

    /// <summary>
    /// Keeps a destroyed toggle out of the group's indices.
    /// </summary>
    protected override void OnDestroy() => Group = null;

    private void Show()
    {
        ShownWhenOn?.SetActive(IsOn);
        ShownWhenOff?.SetActive(!IsOn);
    }
}
