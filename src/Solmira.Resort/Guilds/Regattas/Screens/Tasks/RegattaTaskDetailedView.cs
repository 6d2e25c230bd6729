using Corvane.Models.Entities;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Guilds.Regattas.Screens.Tasks;

/// <summary>The selected task, written on a boat's sail, with the button that starts or discards it on the hull.</summary>
internal sealed class RegattaTaskDetailedView : Component
{
    internal required Node m_details;
    internal required Node m_errorTaskTabContainer;
    internal required Label m_goalTitle;
    internal required Image m_goalIcon;
    internal required Label m_goalAmount;
    internal required Countdown m_taskDuration;
    internal required Label m_taskScore;
    internal required Button m_startTaskButton;
    internal required Button m_discardTaskButton;
    internal required TooltipConfirmSpendHC m_confirmDiscard;
    internal required Label m_obstacleText;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private BoardTask? m_shown;

    private RegattaScreen Screen => m_regattaManager.RegattaScreen;

    public static Node Template(out RegattaTaskDetailedView view)
    {
        var sail = Kit.Column(
                Kit.Heading(out var title).Named("Goal").Wrapped().Sized(330, 100).Shrinking(),
                Kit.Icon(out var icon, 132),
                Kit.Text(Theme.Heading with { Size = 42 }, out var amount).Named("Amount"),
                Kit.Row(
                    ResortKit.Clock(out var duration, Theme.Subheading),
                    RegattaArt.Points(out var score, Theme.Subheading)
                )
            )
            .Gap(6);
        var hull = Kit.Stack(
            Kit.Button(ButtonStyle.Primary, "regatta.start_task", out var start).Named("Start"),
            Kit.Button(
                    ButtonStyle.Danger,
                    out var discard,
                    Kit.Text(Theme.Number, "regatta.discard_task"),
                    TooltipConfirmSpendHC.Template(out var confirmDiscard, "tooltip.confirm_discard")
                )
                .Named("Discard"),
            Kit.Text(Theme.Caption with { Size = 26 }, out var obstacle).Wrapped().Wide(320)
        );
        var details = Kit.Screen(sail.Pinned(Anchor.Top, 0, -304), hull.Pinned(Anchor.Bottom, 0, 104));
        var error = Kit.Column(Kit.Icon("warning", 120), Kit.Body("screen.regatta.unknown_task").Wide(320));
        view = new RegattaTaskDetailedView
        {
            m_details = details,
            m_errorTaskTabContainer = error,
            m_goalTitle = title,
            m_goalIcon = icon,
            m_goalAmount = amount,
            m_taskDuration = duration,
            m_taskScore = score,
            m_startTaskButton = start,
            m_discardTaskButton = discard,
            m_confirmDiscard = confirmDiscard,
            m_obstacleText = obstacle,
        };
        return Kit.Stack(RegattaArt.Picture("flagship"), details, error.Pinned(Anchor.Top, 0, -322))
            .Named("Details")
            .With(view);
    }

    /// <summary>Without a task the sail is blank.</summary>
    public void SetInfos(BoardTask? shown)
    {
        m_shown = shown;
        m_errorTaskTabContainer.SetActive(shown is { Goal: null });
        m_details.SetActive(shown is { Goal: not null });
        if (shown is not (var task, _, { } goal))
            return;

        (m_goalIcon.Sprite, m_goalTitle.Text, m_taskScore.Text) = (goal.IconGoal, goal.Description, $"{task.Score:N0}");
        m_goalAmount.Text =
            task.IsCompleted ? m_i18N.Get("screen.regatta.status.completed")
            : shown.IsOwn ? RegattaArt.Progress(m_persistence.RegattaQuest?.GetGoalProgress(0) ?? 0, task.GoalAmount)
            : $"x{task.GoalAmount:N0}";
        if (shown.IsOwn)
            m_taskDuration.Run(m_regattaManager.InRace(task.ExpirationDate));
        Refresh();
    }

    protected override void OnCreate()
    {
        m_taskDuration.Format = Countdown.LongForm;
        m_startTaskButton.Clicked += StartTaskClicked;
        m_discardTaskButton.Clicked += () => m_confirmDiscard.ShowTooltip(DiscardTaskClicked);
    }

    protected override void OnUpdate() => Refresh();

    /// <summary>What it would get if it were started now: the race may end before.</summary>
    private TimeSpan TimeFor(RegattaTask task)
    {
        var now = m_timeManager.UtcNow;
        return m_regattaManager.InRace(now.AddMinutes(task.Duration)) - now;
    }

    private void Refresh()
    {
        if (m_shown is not { Goal: not null, Task: var task })
            return;
        if (!m_shown.IsOwn)
            m_taskDuration.Show(TimeFor(task));
        var obstacle =
            task.PlayerId != "" ? "screen.regatta.obstacle.taken"
            : m_persistence.HasTask ? "screen.regatta.obstacle.busy"
            : !m_regattaManager.HasTasksLeft ? "screen.regatta.obstacle.limit"
            : task.AvailableDate > m_timeManager.UtcNow ? "screen.regatta.obstacle.cooling"
            : null;
        m_startTaskButton.Node.SetActive(obstacle is null);
        m_discardTaskButton.Node.SetActive(m_shown.IsOwn && !task.IsCompleted);
        m_obstacleText.Text = obstacle is null || m_shown.IsOwn ? "" : m_i18N.Get(obstacle);
    }

    /// <summary>The replacement is drawn by the guild's latest counters.</summary>
    private void StartTaskClicked()
    {
        if (m_shown is not (var task, not null, _))
            return;
        m_endPoints.RequestGetRegattaTasksInfo(
            _ =>
                m_endPoints.RequestStartTask(
                    task.Id,
                    m_regattaManager.CreateNewTask(setAvailableDate: true)!,
                    m_regattaManager.RegattaTasksInfo,
                    _ => OnTaskStarted(),
                    OnRefused,
                    RegattaScreenTabType.TASKS
                ),
            Screen.HandleRequestError,
            RegattaScreenTabType.TASKS
        );

        void OnRefused(CorvaneError error, Action retryRequest)
        {
            if (error.IsConnectionError)
                Screen.HandleRequestError(error, retryRequest);
            else
                Screen.RegattaTasksTabContainer.LookAgain(
                    task,
                    ifUnchanged: () => Screen.HandleRequestError(error, retryRequest)
                );
        }
    }

    private void OnTaskStarted()
    {
        if (m_regattaManager.GetPlayerTask() is not { } task || task.Id == m_persistence.CurrentTaskID)
            return;
        m_regattaManager.TakeUp(task);
        Screen.RegattaTasksTabContainer.RefreshTasks();
        m_signalBus.Fire<OnRegattaTaskStartedSignal>();
    }

    private void DiscardTaskClicked() =>
        m_endPoints.RequestDiscardTask(
            _ => m_regattaManager.OnTaskDiscarted(),
            Screen.HandleRequestError,
            RegattaScreenTabType.TASKS
        );
}
