using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens;

/// <summary>An event's fair, with a tab in the booth for each of its modules that has a view.</summary>
internal sealed partial class EventScreen : UIScreen<IEventScreenController>
{
    internal required Node m_tabContainers;
    internal required CellList<EventScreenModuleTabButton> m_tabButtons;
    internal required Label m_timeRemainingText;
    internal required Label m_eventNameText;
    internal required Label m_seasonText;
    internal required Image m_upperBannerImage;
    internal required Node m_announcement;
    internal required Label m_descriptionText;
    internal required Image m_emblemImage;

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private List<IEventScreenModuleTab> m_moduleTabs = [];
    private List<EventScreenModuleTabButton> m_availableModuleTabButtons = [];

    internal enum BackgroundSize
    {
        small,
        big,
    }

    internal enum BackgroundType
    {
        locked,
        ready,
        completed,
        special,
    }

    private IEvent Event => Controller.Event;

    public void LoadModuleTabs() => m_moduleTabs = Node.FindAll<IEventScreenModuleTab>(includeInactive: true);

    public IEventScreenModuleTab? GetModuleTab(IEventModule module) =>
        m_moduleTabs.Find(tab => tab.ModuleType == module.GetType());

    /// <summary>Gives each module that has a tab its button, in the event's order.</summary>
    public List<EventScreenModuleTabButton> FindAvailableButtons()
    {
        m_tabButtons.Show(
            Event.Modules.Where(module => GetModuleTab(module) is not null),
            (button, module) =>
            {
                (button.EventScreen, button.EventModule) = (this, module);
                button.SetUnselected();
                button.SetTitle(module.ViewTabName ?? "");
            }
        );
        return [.. m_tabButtons.Shown];
    }

    public void SelectTab(EventScreenModuleTabButton button)
    {
        if (button.EventModule is not { } module || GetModuleTab(module) is not { } tab)
            return;
        foreach (var other in m_availableModuleTabButtons.Where(other => other != button))
            other.SetUnselected();
        DisableTabs();
        tab.SetEnabled(
            Controller,
            (IEventScreenModuleTabController)m_container.Create(tab.ModuleControllerType, module)
        );
        button.SetSelected();
    }

    public void CheckForTabNotification()
    {
        foreach (var button in m_availableModuleTabButtons)
            button.SetNotificationState(button.EventModule?.HasRewardToCollect() == true);
    }

    protected override void OnInit()
    {
        LoadModuleTabs();
        Listen<OnCollectMilestoneSignal>(CheckForTabNotification);
    }

    protected override void OnBeforeShow()
    {
        m_availableModuleTabButtons = FindAvailableButtons();
        m_tabContainers.SetActive(m_availableModuleTabButtons is not []);
        m_announcement.SetActive(m_availableModuleTabButtons is []);
        if (m_availableModuleTabButtons is [var first, ..])
            SelectTab(first);
        CheckForTabNotification();

        m_eventNameText.Text = m_i18N.NameOf(Event);
        m_seasonText.Text = m_i18N.SeasonOf(Event);
        m_assetService.ChangeFontStyleByPreset(m_seasonText, Event.Data.TextStyle);
        m_upperBannerImage.Sprite = m_assetService.GetEventBannerResourceSprite(Event.Data.ScreenUpperBanner);
        m_emblemImage.Sprite = m_assetService.GetEventEmblem(Event.Data) ?? m_assetService.GetEventIcon();
        m_descriptionText.Text = m_i18N.GetOrDefault($"screen.event.{Event.Data.Id}.description", "");
        ShowTimeLeft();
    }

    protected override void OnUpdate() => ShowTimeLeft();

    protected override void OnAfterHide()
    {
        foreach (var button in m_availableModuleTabButtons)
            (button.EventScreen, button.EventModule) = (null, null);
        DisableTabs();
    }

    private void ShowTimeLeft() => m_timeRemainingText.Text = m_i18N.TimeLeftOf(Event, m_timeManager.UtcNow);

    private void DisableTabs() => m_moduleTabs.ForEach(tab => tab.SetDisabled());
}
