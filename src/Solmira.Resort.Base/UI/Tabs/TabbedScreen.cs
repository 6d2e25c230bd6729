namespace Solmira.Resort.UI.Tabs;

/// <summary>
/// A screen with a tab and a panel for each value of an enumeration, whose values must count up from 0. Its template
/// holds a <see cref="ResortKit.TabRow"/> and <see cref="ResortKit.TabPanels"/>.
/// </summary>
internal abstract partial class TabbedScreen<T> : UIScreen<T>
    where T : class, IScreenController
{
    protected int m_initialTab;

    [Inject]
    private readonly ITabButtonFactory m_tabButtonFactory = null!;

    private readonly List<ITabButton> m_tabButtons = [];
    private readonly Dictionary<int, Node> m_simpleTabs = [];
    private int m_activeTabButton;

    /// <summary>Makes this screen's tabs, if they are not the usual ones.</summary>
    public Func<Node>? TabButtonTemplate { get; init; }
    public IReadOnlyList<ITabButton> TabButtons => m_tabButtons;
    public IReadOnlyDictionary<int, Node> SimpleTabs => m_simpleTabs;
    public ITabButton ActiveButtonTab => m_tabButtons[m_activeTabButton];
    public Node ActiveTabContainer => m_simpleTabs[m_activeTabButton];

    public void ShowScreenOnTab<TTab>(TTab tab, T? controller, Action? onAfterShow = null, Action? onAfterHide = null)
        where TTab : struct, Enum
    {
        CreateTabs<TTab>();
        Show(controller, onAfterShow, onAfterHide);
        Layout.Rebuild(FindContainer<TabsContainer>());
        m_initialTab = Convert.ToInt32(tab);
        SetActiveTab(tab);
    }

    public void SetActiveTab<TTab>(TTab tab)
        where TTab : struct, Enum => SetActiveTab(m_tabButtons[Convert.ToInt32(tab)]);

    public void SetActiveTab(ITabButton tabButton)
    {
        OnTabChanged(tabButton);
        ActiveTabContainer.SetActive(false);
        m_activeTabButton = tabButton.EnumIndex;
        ActiveTabContainer.SetActive(true);
        tabButton.SetActive();
    }

    /// <summary>Runs before the panels are switched, also when the tab was selected already.</summary>
    protected virtual void OnTabChanged(ITabButton nextActiveTab) { }

    /// <summary>Makes the tabs and their panels, unless they are there.</summary>
    protected void CreateTabs<TTab>()
        where TTab : struct, Enum
    {
        var tabs = Enum.GetValues<TTab>();
        if (m_tabButtons.Count == tabs.Length)
            return;
        var (row, panels) = (FindContainer<TabsContainer>(), FindContainer<TabContentContainer>());
        m_tabButtons.Clear();
        foreach (var tab in tabs)
        {
            var button = TabButtonTemplate is null
                ? m_tabButtonFactory.Create(row)
                : row.Spawn<ITabButton>(TabButtonTemplate());
            button.Init(SetActiveTab, Key, m_i18N.Get($"shop.category.{tab}"));
            button.EnumIndex = Convert.ToInt32(tab);
            m_tabButtons.Add(button);
            panels.Add(m_simpleTabs[button.EnumIndex] = Kit.Screen().Named($"{tab}Panel").Hidden());
        }
    }

    private Node FindContainer<TMarker>()
        where TMarker : Component =>
        Node.FindInChildren<TMarker>(includeInactive: true)?.Node
        ?? throw new InvalidOperationException($"[UIScreen] {{{typeof(TMarker).Name}}} Component not found");
}
