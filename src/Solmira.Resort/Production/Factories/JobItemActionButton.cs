namespace Solmira.Resort.Production.Factories;

/// <summary>
/// A card's button with two faces: one while its job runs, and one when there is something to collect.
/// Nothing calls this yet.
/// </summary>
internal sealed class JobItemActionButton : Component
{
    internal required Node m_productionContainer;
    internal required Node m_collectContainer;

    private Action? m_listener;

    public Button Button => field ??= Node.Get<Button>();

    public void SetupProduction() => ShowFace(isCollect: false);

    public void SetupCollect() => ShowFace(isCollect: true);

    public void ShowButton() => Node.SetActive(true);

    public void HideButton() => Node.SetActive(false);

    /// <summary>Takes the place of the listener before.</summary>
    public void RegisterListener(Action listener)
    {
        Button.Clicked -= m_listener;
        Button.Clicked += m_listener = listener;
    }

    protected override void OnDestroy() => Button.Clicked -= m_listener;

    private void ShowFace(bool isCollect)
    {
        m_productionContainer.SetActive(!isCollect);
        m_collectContainer.SetActive(isCollect);
    }
}
