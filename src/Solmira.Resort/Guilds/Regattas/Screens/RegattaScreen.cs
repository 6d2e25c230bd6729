using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Guilds.Regattas.Screens.Standings;
using Solmira.Resort.Guilds.Regattas.Screens.Tasks;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Regattas.Screens;

/// <summary>The harbour on race day: an invitation until the player has joined, and then three tabs.</summary>
internal sealed partial class RegattaScreen : UIScreen<IScreenController>
{
    internal required RegattaScreenTabButton[] m_regattaScreenTabButtons;
    internal required RegattaDescription m_regattaDescription;
    internal required Node m_regattaTabsContainer;
    internal required Label m_scoreText;
    internal required Countdown m_timeLeft;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogs = null!;

    public required RegattaTasksTabContainer RegattaTasksTabContainer { get; init; }
    public required RegattaRaceTabContainer RegattaRaceTabContainer { get; init; }
    public required RegattaStatisticsTabContainer RegattaStatisticsTabContainer { get; init; }
    public required InternalLoadingView InternalLoadingView { get; init; }
    public required Node ScoreIconObj { get; init; }
    public required HostFigure Host { get; init; }

    private bool IsRacing =>
        m_regattaManager is { JoinedCurrentRegatta: true, JoinedWithCurrentGuild: true }
        && !m_regattaManager.JoinedGuildAfterRegattaStarts
        && m_timeManager.UtcNow < m_persistence.LastPlayedRegattaEnd;

    /// <summary>Null for the screen itself.</summary>
    public RegattaScreenTabContainer? GetTab(RegattaScreenTabType tabType) =>
        Array.Find(m_regattaScreenTabButtons, button => button.TabType == tabType)?.Container;

    /// <summary>A tab loads anew each time that it is selected, and so do the crew's points.</summary>
    public void SelectTab(RegattaScreenTabType tabType)
    {
        m_regattaDescription.Hide();
        m_regattaTabsContainer.SetActive(true);
        m_timeLeft.Run(m_persistence.LastPlayedRegattaEnd);
        foreach (var button in m_regattaScreenTabButtons)
            button.SetSelected(button.TabType == tabType);

        // Those of a task that has yet to be cheered come with its pennants.
        if (!m_persistence.NeedTaskCompletedAnimation)
            m_endPoints.RequestGetRegattaGuild(onSuccess: null, onError: null, tabType);
    }

    public void SetScore(int score) => m_scoreText.Text = $"{score:N0}";

    /// <summary>Answers for every request of the regatta, whether or not the screen is open.</summary>
    public void HandleRequestError(CorvaneError error, Action retryRequest)
    {
        var (onConfirm, texts, button) =
            error.IsConnectionError && m_endPoints.CanRetry
                ? (retryRequest, "screen.regatta.try_again", "button.retry")
                : (Hide, "screen.regatta.request_failed", "button.confirm");
        m_screenManager
            .GetScreen<GenericScreen>()
            .Show(
                m_dialogs.Create(
                    new(onConfirm, null, $"{texts}.title", $"{texts}.description", button, CloseByOverlay: false)
                )
            );
    }

    protected override void OnInit()
    {
        foreach (var button in m_regattaScreenTabButtons)
            button.Button.Clicked += () => SelectTab(button.TabType);
        m_timeLeft.Format = Countdown.LongForm;
        m_timeLeft.Finished += () => m_regattaManager.ScheduleRegattaEnd(forceNow: true);
    }

    protected override void OnBeforeShow()
    {
        m_regattaTabsContainer.SetActive(false);
        if (IsRacing)
            SelectTab(RegattaScreenTabType.TASKS);
        else
            m_regattaDescription.Show();
    }

    /// <summary>If the backend was out of reach when the joined race ended, its result is still to come.</summary>
    protected override void OnAfterShow()
    {
        Host.Wave();
        m_regattaManager.ScheduleRegattaEnd(forceNow: false);
    }
}
