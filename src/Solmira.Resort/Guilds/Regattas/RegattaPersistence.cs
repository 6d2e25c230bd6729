using Newtonsoft.Json;

namespace Solmira.Resort.Guilds.Regattas;

/// <summary>The race that the player has joined, the running task and those before it.</summary>
[StoredAs("RegattaPersistence")]
internal sealed class RegattaPersistence : BasePersistable<RegattaPersistence>
{
    private const int NO_TASK = -1;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [JsonProperty("goal_done_quantities", NullValueHandling = NullValueHandling.Ignore)]
    private Dictionary<string, int> m_goalDoneQuantities = [];

    [JsonProperty("persisted_regatta_tasks", NullValueHandling = NullValueHandling.Ignore)]
    private List<PersistedRegattaTask> m_persistedRegattaTasks = [];

    [JsonProperty("task_data_id")]
    private int m_taskDataID;

    [JsonProperty("goal_quantity")]
    private int m_goalQuantity;

    [JsonProperty("tasks_count")]
    public int TasksCount { get; private set; }

    [JsonProperty("current_task_id")]
    public string? CurrentTaskID { get; private set; }

    [JsonProperty("current_task_end")]
    public DateTime CurrentTaskEnd { get; private set; }

    [JsonProperty("speedUp_tasks")]
    public int SpeedUpTasks { get; private set; }

    /// <summary>Below 1 while no race is joined.</summary>
    [JsonProperty("last_played_regatta_id")]
    public int LastPlayedRegattaID { get; private set; } = -1;

    [JsonProperty("last_played_regatta_data_key")]
    public string? LastPlayedRegattaDataKey { get; private set; }

    [JsonProperty("last_player_regatta_start")]
    public DateTime LastPlayedRegattaStart { get; private set; }

    [JsonProperty("last_player_regatta_end")]
    public DateTime LastPlayedRegattaEnd { get; private set; }

    [JsonProperty("joined_guild_id")]
    public string? JoinedGuildID { get; private set; }

    [JsonProperty("joined_guild_name")]
    public string? JoinedGuildName { get; private set; }

    [JsonProperty("need_task_completed_animation")]
    public bool NeedTaskCompletedAnimation { get; private set; }

    [JsonProperty("last_persisted_task")]
    public PersistedRegattaTask? LastPersistedRegattaTask { get; private set; }

    [JsonProperty("regatta_player_info")]
    public RegattaPlayerInfo? PlayerInfo { get; private set; }

    [JsonProperty("last_collect_regatta_id")]
    public int LastCollectedRegattaId { get; private set; }

    /// <summary>Null without a running task, and for one whose row is gone.</summary>
    public RegattaQuest? RegattaQuest { get; set; }

    /// <summary>In the order in which they were started.</summary>
    public IReadOnlyList<PersistedRegattaTask> PersistedRegattaTasks => m_persistedRegattaTasks;

    public bool HasJoined => LastPlayedRegattaEnd != default;
    public bool HasTask => !string.IsNullOrEmpty(CurrentTaskID);
    public int CompletedTasks => GetTasksOfType(RegattaTaskStatus.Completed);
    public int ExpiredTasks => GetTasksOfType(RegattaTaskStatus.Expired);
    public int DiscardedTasks => GetTasksOfType(RegattaTaskStatus.Discarded);

    private PersistedRegattaTask? CurrentTask => GetPersistedTaskByTaskID(CurrentTaskID);

    public int GetTasksOfType(RegattaTaskStatus status) =>
        m_persistedRegattaTasks.Count(task => task.TaskStatus == status);

    public int GetPlayerScore() => m_persistedRegattaTasks.Where(IsCompleted).Sum(task => task.Score);

    public PersistedRegattaTask? GetLastCompletedTask() => m_persistedRegattaTasks.FindLast(IsCompleted);

    public PersistedRegattaTask? GetPersistedTaskByTaskID(string? taskID) =>
        m_persistedRegattaTasks.Find(task => task.TaskID == taskID);

    /// <summary>With <paramref name="changingGuild"/>, the tasks started for the old guild still count against the limit.</summary>
    public void JoinRegatta(
        int regattaID,
        string regattaDataKey,
        DateTime regattaStart,
        DateTime regattaEnd,
        string guildID,
        string guildName,
        bool changingGuild
    )
    {
        (LastPlayedRegattaID, LastPlayedRegattaDataKey) = (regattaID, regattaDataKey);
        (LastPlayedRegattaStart, LastPlayedRegattaEnd) = (regattaStart, regattaEnd);
        (JoinedGuildID, JoinedGuildName, NeedTaskCompletedAnimation) = (guildID, guildName, false);
        if (!changingGuild)
            TasksCount = 0;
        ClearTasks();
    }

    /// <summary>Forgets the joined race.</summary>
    public void Clear()
    {
        (LastPlayedRegattaID, LastPlayedRegattaDataKey, JoinedGuildID) = (0, "", "");
        LastPlayedRegattaStart = LastPlayedRegattaEnd = default;
        (NeedTaskCompletedAnimation, SpeedUpTasks, TasksCount) = (false, 0, 0);
        ClearTasks();
    }

    public void SetPlayerCurrentTaskID(
        string taskID,
        DateTime taskEnd,
        int taskDataID,
        int score,
        RegattaQuest regattaQuest,
        SignalBus signalBus
    )
    {
        (CurrentTaskID, CurrentTaskEnd, RegattaQuest) = (taskID, taskEnd, regattaQuest);
        (m_taskDataID, m_goalQuantity, m_goalDoneQuantities) = (taskDataID, regattaQuest.GetGoalQuantity(0), []);
        m_persistedRegattaTasks.Add(
            new()
            {
                TaskID = taskID,
                TaskDataID = taskDataID,
                Score = score,
                GoalQuantity = m_goalQuantity,
            }
        );
        regattaQuest.StartNew(signalBus);

        // A goal that looks at the stock may have progress from the start.
        regattaQuest.Goals.ForEach(goal => IncreaseGoalProgress(goal.GoalKey, goal.DoneQuantity));
        m_regattaManager.ScheduleTaskExpiration();
        TasksCount++;
        UpdatePlayerInfo();
    }

    public void StartTrackPersistedTask(SignalBus signalBus, Container instantiator)
    {
        if (!HasTask || m_regattaManager.GetRegattaTasksDataByID(m_taskDataID) is not { } data)
            return;
        RegattaQuest = new() { Goals = [data.CreateGoal(instantiator, m_goalQuantity)] };
        RegattaQuest.StartPersisted(signalBus, m_goalDoneQuantities);
    }

    /// <summary>Sets the progress; it does not add to it.</summary>
    public void IncreaseGoalProgress(string goalKey, int doneQuantity)
    {
        m_goalDoneQuantities[goalKey] = doneQuantity;
        RegattaQuest?.Goals.Find(goal => goal.GoalKey == goalKey)?.SetProgress(doneQuantity);
        CurrentTask?.CurrentGoalProgress = doneQuantity;
        IsDirty = true;
    }

    public void CompleteTask()
    {
        NeedTaskCompletedAnimation = true;
        DiscardTask(RegattaTaskStatus.Completed);
    }

    public void DiscardTask(RegattaTaskStatus taskStatus)
    {
        CurrentTask?.TaskStatus = taskStatus;
        ClearCurrentTask();
    }

    public void ClearCurrentTask()
    {
        UpdatePlayerInfo();
        RegattaQuest?.StopTracking();
        LastPersistedRegattaTask = CurrentTask;
        (RegattaQuest, CurrentTaskID, CurrentTaskEnd) = (null, "", default);
        (m_taskDataID, m_goalQuantity, m_goalDoneQuantities) = (NO_TASK, 0, []);
        m_regattaManager.ScheduleTaskExpiration();
    }

    public void ClearTasks()
    {
        m_persistedRegattaTasks = [];
        ClearCurrentTask();
    }

    public void AddSpeedUpTask() => (SpeedUpTasks, IsDirty) = (SpeedUpTasks + 1, true);

    public void OnRewardClaimed(int regattaId) => (LastCollectedRegattaId, IsDirty) = (regattaId, true);

    public void SetCompletedTaskAnimationViewed() => (NeedTaskCompletedAnimation, IsDirty) = (false, true);

    public void UpdatePlayerInfo()
    {
        PlayerInfo = new()
        {
            GuildID = JoinedGuildID,
            GuildName = JoinedGuildName,
            TasksCount = TasksCount,
            DiscardedTasks = DiscardedTasks,
            CompletedTasks = CompletedTasks,
            FailedTasks = ExpiredTasks,
            SpeedUpTasks = SpeedUpTasks,
            PlayerScore = GetPlayerScore(),
            Quest = RegattaQuest,
        };
        IsDirty = true;
    }

    private static bool IsCompleted(PersistedRegattaTask task) => task.TaskStatus == RegattaTaskStatus.Completed;
}
