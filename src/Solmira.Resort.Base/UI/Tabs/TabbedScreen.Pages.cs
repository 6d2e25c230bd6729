namespace Solmira.Resort.UI.Tabs;

// The other way to have tabs: the template holds hidden pages, each of a class of its own.
internal abstract partial class TabbedScreen<T>
{
    private ITab<T>? m_activeTab;

    private Dictionary<Type, ITab<T>> ScreenTabs =>
        field ??= Node.FindAll<ITab<T>>(includeInactive: true).ToDictionary(page => page.GetType());

    public TPage GetTab<TPage>()
        where TPage : ITab<T> => (TPage)ScreenTabs[typeof(TPage)];

    public void ShowScreenOnTab<TPage>(T controller)
        where TPage : ITab<T>
    {
        foreach (var page in ScreenTabs.Values)
            page.Init(controller, this);
        Show(controller);
        SetActiveTab(ScreenTabs[typeof(TPage)]);
        GetTab<TPage>().Show();
    }

    public void SetActiveTab(ITab<T> tab)
    {
        if (m_activeTab is not null && m_activeTab != tab)
        {
            m_activeTab.Hide();
            OnTabChanged(tab.TabButton);
            tab.TabButton.SetActive();
        }
        m_activeTab = tab;
    }
}
