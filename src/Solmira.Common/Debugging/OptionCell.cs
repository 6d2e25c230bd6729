namespace Solmira.Common.Debugging;

/// <summary>One option in the tester's panel: a switch, a choice, a field or a button.</summary>
internal sealed partial class OptionCell : Component
{
    internal required Node m_picker;
    internal required Button m_pickButton;
    internal required Node m_pinnedMark;

    /// <summary>Shows the option's value as it is now.</summary>
    internal required Action m_show;

    /// <summary>Raised when the tester has changed the value or pressed the button, which may have changed other values.</summary>
    public event Action? Used;

    /// <summary>Raised when the option is to be pinned, or no longer.</summary>
    public event Action<Option>? Picked;

    public required Option Option { get; init; }

    public void Refresh() => m_show();

    public void ShowPicking(bool isPicking, bool isPinned)
    {
        m_picker.SetActive(isPicking);
        m_pinnedMark.SetActive(isPinned);
    }

    protected override void OnCreate()
    {
        m_pickButton.Clicked += () => Picked?.Invoke(Option);
        Refresh();
    }

    private void Use(Action change)
    {
        Log.Guard(change);
        Used?.Invoke();
    }
}
