namespace Solmira.Resort.UI.Tabs;

/// <summary>A page of a screen that has its own tab and fills itself.</summary>
internal interface ITab<T>
    where T : class, IScreenController
{
    ITabButton TabButton { get; }

    void Init(T controller, TabbedScreen<T> uiScreen);

    void Show();

    void Hide();

    void Refresh();
}

/// <summary>Nothing calls this yet.</summary>
/// <inheritdoc cref="ITab{T}"/>
internal abstract class Tab<T> : Component, ITab<T>
    where T : class, IScreenController
{
    private TabbedScreen<T>? m_uiScreen;

    public required ITabButton TabButton { get; init; }

    /// <summary>That of the screen's first showing.</summary>
    protected T Controller { get; private set; } = null!;

    public void Init(T controller, TabbedScreen<T> uiScreen)
    {
        if (m_uiScreen is not null)
            return;
        (Controller, m_uiScreen) = (controller, uiScreen);
        TabButton.Init(_ => Show(), uiScreen.Key, "");
        OnInit();
    }

    public void Show()
    {
        if (Node.IsActiveSelf)
        {
            Refresh();
            return;
        }
        OnBeforeShow();
        m_uiScreen!.SetActiveTab(this);
        Node.SetActive(true);
        TabButton.SetActive();
        AtEndOfFrame(OnAfterShow);
    }

    public void Hide()
    {
        if (!Node.IsActiveSelf)
            return;
        OnBeforeHide();
        AtEndOfFrame(() =>
        {
            Node.SetActive(false);
            TabButton.SetInactive();
            OnAfterHide();
        });
    }

    public void Refresh() => OnRefresh();

    protected void SetActiveTab<TPage>()
        where TPage : ITab<T> => m_uiScreen!.GetTab<TPage>().Show();

    protected virtual void OnInit() { }

    protected virtual void OnBeforeShow() { }

    protected virtual void OnAfterShow() { }

    protected virtual void OnBeforeHide() { }

    protected virtual void OnAfterHide() { }

    protected virtual void OnRefresh() { }

    private void AtEndOfFrame(Action action)
    {
        StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.EndOfFrame;
            action();
        }
    }
}
