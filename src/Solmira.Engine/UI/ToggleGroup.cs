namespace Solmira.Engine.UI;

/// <summary>Toggles of which at most one is on, such as tabs.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> m_toggles = [];

    /// <summary>Raised with the place of the toggle that went on.</summary>
    public event Action<int>? SelectionChanged;

    /// <summary>In the order in which they joined.</summary>
    public ListView<Toggle> Toggles => m_toggles;

    /// <summary>The place of the toggle that is on, or -1.</summary>
    public int Selected
    {
        get => m_toggles.FindIndex(static toggle => toggle.IsOn);
        set => m_toggles[value].IsOn = true;
    }

    internal void Join(Toggle toggle) => m_toggles.Add(toggle);

    internal void Leave(Toggle toggle) => m_toggles.Remove(toggle);

    internal void SwitchOffAllBut(Toggle chosen, bool notify)
    {
        for (var i = 0; i < m_toggles.Count; i++)
            if (m_toggles[i] != chosen)
                m_toggles[i].Set(false, notify);
        if (notify)
            SelectionChanged?.Invoke(m_toggles.IndexOf(chosen));
    }
}
