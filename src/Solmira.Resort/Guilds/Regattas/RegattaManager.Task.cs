using Corvane.Models.Entities;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Resort.Guilds.Regattas;

// The player's running task, up to each of its ends.
internal sealed partial class RegattaManager
{
    private const float RETRY_COMPLETE_SECONDS = 20;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogs = null!;

    private Routine? m_expiryRoutine;
    private Routine? m_retryRoutine;

    public bool IsTaskDone => m_persistence.RegattaQuest is { IsCompleted: true };

    public RegattaTask? GetPlayerTask() => RegattaTasks.Find(task => task.PlayerId == LocalPlayer.Id);

    /// <summary>A task's end, or that of the joined race if it comes first.</summary>
    public DateTime InRace(DateTime taskEnd) =>
        taskEnd < m_persistence.LastPlayedRegattaEnd ? taskEnd : m_persistence.LastPlayedRegattaEnd;

    /// <summary>Counts the player's task on the board as started, and tracks its goal.</summary>
    public void TakeUp(RegattaTask task)
    {
        if (GetRegattaTasksDataByID(task.GameDataTaskId) is not { } data)
            return;
        var quest = new RegattaQuest { Goals = [data.CreateGoal(m_container, task.GoalAmount)] };
        m_persistence.SetPlayerCurrentTaskID(task.Id, task.ExpirationDate, data.ID, task.Score, quest, m_signalBus);
    }

    /// <summary>When its time is up, or the race's, a task only stops counting. The task tab settles it.</summary>
    public void ScheduleTaskExpiration()
    {
        m_expiryRoutine?.Stop();
        if (m_persistence.HasTask)
            m_expiryRoutine = At(
                InRace(m_persistence.CurrentTaskEnd),
                () => m_persistence.RegattaQuest?.StopTracking()
            );
    }

    /// <summary>
    /// The guild's first completion also enters it into a group. A task of a former guild or of a race that is over counts
    /// for nobody.
    /// </summary>
    public void RequestCompleteTask()
    {
        if (!JoinedWithCurrentGuild || IsJoinedRaceOver)
            return;
        if (RegattaGuildItem is { IsJoinedGroup: true })
            CompleteTask(HandleCompleteTaskError);
        else
            JoinAndCompleteTask(HandleCompleteTaskError);
    }

    public void OnTaskCompleted()
    {
        m_retryRoutine?.Stop();
        if (m_persistence.HasTask)
        {
            m_persistence.CompleteTask();
            m_signalBus.Fire<OnRegattaTaskCompletedSignal>();
        }
        RefreshTasks();
    }

    /// <summary>
    /// For a task that has left the board: the backend knows whether it was finished in time, even if the game closed
    /// before it could save that.
    /// </summary>
    public void AskWhetherTaskCounted()
    {
        var taskId = m_persistence.CurrentTaskID!;
        m_endPoints.RequestGetAllRegattaPlayersByGuild(
            answer =>
            {
                if (taskId != m_persistence.CurrentTaskID)
                    return;
                if (answer.RegattaPlayers.Exists(player => player.CompletedTasks.Contains(taskId)))
                    OnTaskCompleted();
                else
                    RegattaScreen.RegattaTasksTabContainer.LoseTask();
            },
            ShowError,
            RegattaScreenTabType.TASKS
        );
    }

    public void OnTaskDiscarted()
    {
        m_persistence.DiscardTask(RegattaTaskStatus.Discarded);
        RefreshTasks();
        m_signalBus.Fire<OnRegattaTaskRemovedSignal>();
    }

    public void OnTaskExpired()
    {
        m_signalBus.Fire<OnRegattaTaskFailedSignal>();
        m_persistence.DiscardTask(RegattaTaskStatus.Expired);
        RefreshTasks();
    }

    public void OnGetAllTasks()
    {
        if (RegattaTasks is [])
            CreateAllTasks(canOverride: false);
        else
            RefreshTasks();
    }

    /// <summary>A finished task outlasts a lost connection, but not a refusal: that came too late.</summary>
    public void OnCompleteTaskFailed(CorvaneError error)
    {
        if (!error.IsConnectionError)
            m_persistence.DiscardTask(RegattaTaskStatus.Expired);
    }

    private void RefreshTasks() => RegattaScreen.RegattaTasksTabContainer.RefreshTasks();

    private void OnRegattaGoalUpdated(OnRegattaTaskGoalUpdatedSignal signal) =>
        m_persistence.IncreaseGoalProgress(signal.GoalBase.GoalKey, signal.GoalBase.DoneQuantity);

    /// <summary>Joining twice does no harm, so this is also the way when the guild's entry is not known.</summary>
    private void JoinAndCompleteTask(RequestError onError) =>
        m_endPoints.RequestJoinRegatta(_ => CompleteTask(onError), onError, RegattaScreenTabType.TASKS);

    private void CompleteTask(RequestError onError) =>
        m_endPoints.RequestCompleteTask(_ => OnTaskCompleted(), onError, RegattaScreenTabType.TASKS);

    private void HandleCompleteTaskError(CorvaneError error, Action retryRequest)
    {
        if (error.IsConnectionError)
            ShowError(error, retryRequest);
        TryLater(error, retryRequest);
    }

    /// <summary>Tries on without a word for as long as the backend is out of reach. A refusal is final, and is told.</summary>
    private void TryLater(CorvaneError error, Action retryRequest)
    {
        m_retryRoutine?.Stop();
        if (error.IsConnectionError)
            m_retryRoutine = Coroutiner.WaitForSeconds(TryCompleteTask, RETRY_COMPLETE_SECONDS);
        else
            ShowCompletionFailure();
    }

    private void TryCompleteTask()
    {
        if (IsTaskDone && !IsJoinedRaceOver)
            JoinAndCompleteTask(TryLater);
    }

    private void ShowCompletionFailure() =>
        m_screenManager
            .GetScreen<GenericScreen>()
            .Show(
                m_dialogs.Create(
                    new(null, null, "regatta.failed_to_complete_task.title", "regatta.failed_to_complete_task.message")
                )
            );
}
