using Corvane.Models.Entities;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Regattas.Screens.Tasks;

/// <summary>The guild's board. Whenever it is drawn, it brings the player's saved task into line with the backend's.</summary>
internal sealed class RegattaTasksTabContainer : RegattaScreenTabContainer
{
    public const int MOST_CARDS = COLUMNS * 2;
    private const int COLUMNS = 5;

    internal required CellList<RegattaTaskView> m_regattaTaskViews;
    internal required CellList<RegattaTaskInProgressView> m_regattaTaskInProgressViews;
    internal required RegattaTaskDetailedView m_regattaTaskDetailedView;
    internal required RegattaTaskAnimation m_regattaTaskAnimation;
    internal required Label m_playerTasksProgression;
    internal required Label m_nobodySailing;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private RegattaBaseTaskView? m_currentSelectedTaskView;

    public static Node Template(out RegattaTasksTabContainer tab)
    {
        var (free, taken) = (
            new CellList<RegattaTaskView>(RegattaTaskView.Template),
            new CellList<RegattaTaskInProgressView>(RegattaTaskInProgressView.Template)
        );
        var board = Kit.Stack(
            RegattaArt.Picture("board"),
            Kit.Grid(COLUMNS).Named("Free").Gap(8).With(free).Anchored(Anchor.TopLeft, 38, 34),
            Kit.Row(
                    Kit.Caption("screen.regatta.under_way"),
                    Kit.Spacer(),
                    Kit.Caption("screen.regatta.your_tasks"),
                    Kit.Caption(out var progression).Named("Started")
                )
                .Gap(Theme.SMALL_GAP)
                .Wide(960)
                .Pinned(Anchor.Top, 0, -506),
            Kit.Text(Theme.BodyOnDark, out var nobody).Wrapped().Wide(360).Pinned(Anchor.Bottom, 0, 140),
            Kit.Scroll(
                    Axis.Horizontal,
                    out _,
                    Kit.Row().Named("Taken").Gap(8).Justified(Align.Start).With(taken),
                    hasScrollbar: false
                )
                .Sized(992, 228)
                .Anchored(Anchor.BottomLeft, 38, 24),
            RegattaTaskAnimation.Template(out var mark)
        );
        return Kit.Screen(
                board.Named("Board").Anchored(Anchor.BottomLeft),
                RegattaTaskDetailedView.Template(out var details).Anchored(Anchor.BottomRight, 4, 0),
                InternalLoadingView.Template(out var waiting)
            )
            .Named("TasksTab")
            .With(
                tab = new RegattaTasksTabContainer
                {
                    m_regattaTaskViews = free,
                    m_regattaTaskInProgressViews = taken,
                    m_regattaTaskDetailedView = details,
                    m_regattaTaskAnimation = mark,
                    m_playerTasksProgression = progression,
                    m_nobodySailing = nobody,
                    InternalLoadingView = waiting,
                }
            );
    }

    /// <summary>The last answer may have found it hidden, and while another is awaited it does not load.</summary>
    public override void SetEnabled()
    {
        base.SetEnabled();
        DrawCards();
    }

    public void RequestTasks() => RequestTasks(Draw);

    /// <summary>Goes on with a free task unless a crewmate has been quicker, which only the backend knows.</summary>
    public void LookAgain(RegattaTask shown, Action ifUnchanged) =>
        RequestTasks(tasks =>
        {
            var task = tasks.Find(task => task.Id == shown.Id && task.PlayerId == "");
            if (task?.AvailableDate == shown.AvailableDate)
            {
                ifUnchanged();
                return;
            }
            Draw(tasks);
            if (task is null)
                m_announcer.Refuse("regatta.task_taken");
        });

    public void RefreshTasks()
    {
        if (!Node.IsActive)
            return;
        EvaluatePlayerTask();
        DrawCards();
    }

    public void SetTaskSelected(RegattaBaseTaskView? card)
    {
        m_currentSelectedTaskView?.SetSelected(false);
        m_currentSelectedTaskView = card;
        card?.SetSelected(true);
        m_regattaTaskDetailedView.SetInfos(card?.Content);
    }

    /// <summary>The player's own task if one runs, and else the first that can be taken.</summary>
    public void SelectFirstAvailableTask() =>
        SetTaskSelected(
            (RegattaBaseTaskView?)m_regattaTaskInProgressViews.Shown.FirstOrDefault(card => card.Content.IsOwn)
                ?? m_regattaTaskViews.Shown.FirstOrDefault(card => !card.InCooldown)
        );

    public void SelectTask(int index) => SetTaskSelected(m_regattaTaskViews.Shown.ElementAtOrDefault(index));

    public void DoTaskCompletedAnimation()
    {
        var score = m_persistence.GetLastCompletedTask()?.Score ?? 0;
        m_regattaTaskAnimation.SetupAndAnimate(RegattaTaskStatus.Completed, score, Screen.ScoreIconObj);
        m_persistence.SetCompletedTaskAnimationViewed();
        Screen.Host.Cheer();
    }

    public void DoTaskExpiredAnimation() => m_regattaTaskAnimation.SetupAndAnimate(RegattaTaskStatus.Expired, 0, null);

    /// <summary>Ends a task that ran out of time.</summary>
    public void LoseTask()
    {
        DoTaskExpiredAnimation();
        m_persistence.DiscardTask(RegattaTaskStatus.Expired);
        m_signalBus.Fire<OnRegattaTaskFailedSignal>();
    }

    protected override void Load() => RequestTasks();

    /// <summary>The cards of a race that has just begun come free a moment after they are drawn.</summary>
    protected override void OnUpdate()
    {
        if (m_currentSelectedTaskView is null)
            SelectFirstAvailableTask();
    }

    private void RequestTasks(Action<List<RegattaTask>> onAnswer) =>
        m_endPoints.RequestGetAllTasks(
            answer => onAnswer(answer.Tasks),
            Screen.HandleRequestError,
            RegattaScreenTabType.TASKS
        );

    private void Draw(List<RegattaTask> tasks)
    {
        m_regattaManager.OnGetAllTasks();
        LookUpNewcomers(tasks.Select(task => task.PlayerId), DrawCards);
    }

    private void DrawCards()
    {
        var tasks = m_regattaManager
            .RegattaTasks.OrderBy(task => task.Id, StringComparer.Ordinal)
            .ToLookup(task => task.PlayerId == "");
        m_regattaTaskViews.Show(tasks[true], (card, task) => card.Setup(task));
        m_regattaTaskInProgressViews.Show(tasks[false], (card, task) => card.Setup(task));
        SelectFirstAvailableTask();
        m_playerTasksProgression.Text = TasksProgression;
        m_nobodySailing.Node.SetActive(!m_regattaTaskInProgressViews.Shown.Any());
        m_nobodySailing.Text = m_i18N.Get(
            m_regattaManager.HasTasksLeft ? "screen.regatta.nobody_sailing" : "screen.regatta.all_done"
        );
    }

    private void EvaluatePlayerTask()
    {
        if (m_persistence.NeedTaskCompletedAnimation)
            DoTaskCompletedAnimation();
        switch (OnBoard: m_regattaManager.GetPlayerTask(), m_persistence.HasTask)
        {
            case (OnBoard: { } task, HasTask: false):
                // The backend counts it against the limit, and so must the game, if it has not yet.
                if (m_persistence.GetPersistedTaskByTaskID(task.Id) is null)
                    m_regattaManager.TakeUp(task);
                GiveUp();
                Log.Error(
                    "Player does not have the task in the persistence, but has in the Corvane, this may be caused by "
                        + "crashs, but we're handling it properly and the player will not be stuck"
                );
                break;
            case (OnBoard: not null, HasTask: true) when m_regattaManager.IsTaskDone:
                m_regattaManager.RequestCompleteTask();
                break;
            case (OnBoard: not null, HasTask: true) when m_persistence.RegattaQuest is null:
                GiveUp();
                break;
            case (OnBoard: null, HasTask: true):
                m_regattaManager.AskWhetherTaskCounted();
                break;
        }
    }

    /// <summary>Takes off the board a task that was not tracked. Until the backend agrees, the player has it.</summary>
    private void GiveUp() =>
        m_endPoints.RequestDiscardTask(
            _ =>
            {
                DoTaskExpiredAnimation();
                m_regattaManager.OnTaskExpired();
            },
            Screen.HandleRequestError,
            RegattaScreenTabType.SCREEN
        );
}
