/*
 * Decides what the lobby shows: the current daily task, or a notice that there is none. Signals
 * about tasks set m_needUpdate or refresh the screen, and UpdateDailyTaskContainer then redraws
 * the task it has, loads the active one, or clears the page. The timer and the empty notice are
 * set afterwards from that result. If a task ends while the screen is open, a loading view covers
 * the wait before the refresh.
 */
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Quests.Daily.Screens;

/// <summary>The reception's lobby. When the task ends before the player's eyes, the next is shown after a short wait.</summary>
internal sealed partial class DailyTaskScreen : UIScreen<IScreenController>
{
    private const float CHANGE_SECONDS = 3;

    internal required Node m_timerContainer;
    internal required InternalLoadingView m_loadingView;
    internal required Node m_defaultBackground;
    internal required Node m_tabsButtonsContainer;
    internal required DailyTaskTabContainer m_dailyTab;

    [Inject]
    private readonly DailyTaskManager m_dailyTaskManager = null!;

    private List<DailyTaskScreenTabContainer> m_tabContainers = [];
    private List<DailyTaskScreenTabButton> m_tabButtons = [];
    /// <summary>
    /// Says that the task on the page is out of date. It is reset when an active task is loaded, so
    /// with none active it stays set and the next refresh looks again.
    /// </summary>
    private bool m_needUpdate;
    private Routine? m_wait;

    public void SelectTab(DailyTaskScreenTabButton chosen)
    {
        foreach (var button in m_tabButtons)
            if (button == chosen)
                button.SetSelected();
            else
                button.SetUnselected();
        foreach (var container in m_tabContainers.Where(container => container.TabType != chosen.TabType))
            container.SetDisabled();
        m_tabContainers.FindLast(container => container.TabType == chosen.TabType)?.SetEnabled();
    }

    protected override void OnInit()
    {
        Listen<OnDailyTaskStartedSignal>(() => m_needUpdate = true);
        Listen<OnDailyTaskTimeFinishedSignal>(OnDailyTaskFinished);

        // The last claim of an endless task gives it an end.
        Listen<OnDailyTaskGoalRewardClaimedSignal>(OnRefresh);
        Listen<OnDailyTaskRewardClaimedSignal>(OnRefresh);

        // Inactive nodes are included because pages and buttons may be switched off at this moment
        // and must still be found.
        m_tabContainers = Node.FindAll<DailyTaskScreenTabContainer>(includeInactive: true);
        m_tabButtons = Node.FindAll<DailyTaskScreenTabButton>(includeInactive: true);
        m_tabButtons.ForEach(button => button.DailyTaskScreen = this);
    }

    protected override void OnBeforeShow()
    {
        m_tabsButtonsContainer.SetActive(m_tabButtons.Count > 1);
        OnRefresh();
    }

    protected override void OnRefresh()
    {
        UpdateDailyTaskContainer();
        // Both lines rely on the update above. With no task the pattern fails, so the timer is
        // hidden for an empty page as well as for an endless task.
        m_timerContainer.SetActive(m_dailyTab.DailyTask is { IsInfinite: false });
        m_defaultBackground.SetActive(!m_tabContainers.Exists(container => container.Node.IsActiveSelf));
    }

    /// <summary>
    /// Stops a pending wait, so that its refresh does not run after the screen has gone.
    /// </summary>
    protected override void OnBeforeHide() => EndWait();

    private void UpdateDailyTaskContainer()
    {
        if (!m_needUpdate && m_dailyTab.DailyTask is not null)
        {
            m_dailyTaskManager.TryFinishInfiniteDailyTask();
            m_dailyTab.UpdateBeforeShow();
        }
        else if (m_dailyTaskManager.ActiveDailyTask is { } task)
        {
            m_needUpdate = false;
            m_dailyTab.SetDailyTask(task);
            m_dailyTab.SetEnabled();
        }
        else
        {
            m_dailyTab.ClearDailyTask();
            m_dailyTab.SetDisabled();
        }
    }

    private void OnDailyTaskFinished()
    {
        // Set before the visibility check, so a task that ends while the screen is hidden is
        // replaced at the next show.
        m_needUpdate = true;
        if (!IsShown() || IsClosing)
            return;
        // Drops an earlier wait; a second ending during the three seconds starts the count anew.
        EndWait();
        m_loadingView.Show();
        m_wait = Coroutiner.WaitForSeconds(
            () =>
            {
                Refresh();
                EndWait();
            },
            CHANGE_SECONDS
        );
    }

    private void EndWait()
    {
        m_wait?.Stop();
        m_wait = null;
        m_loadingView.Hide();
    }
}
