using Solmira.Resort.Buildings.Notifications;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Levels;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.Daily;

/// <summary>Keeps one task running from the feature's unlock on, and chooses the next when its time is over.</summary>
internal sealed partial class DailyTaskManager : IDisposable
{
    public const string DAILY_TASK_FEATURE_KEY = FeatureKeys.DAILY_TASK;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly DailyTaskPersistence m_persistence = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly INotificationManager m_notificationManager = null!;

    private List<DailyTask> m_dailyTasks = [];
    private Routine? m_endTimer;

    public List<DailyTask> ActiveDailyTasks => m_persistence.ActiveDailyTasks;
    public DailyTask? ActiveDailyTask => ActiveDailyTasks.FirstOrDefault();

    /// <summary>Goals read the city when they start, so all of it must have loaded.</summary>
    public void Init(List<DailyTask> dailyTasks)
    {
        m_dailyTasks = dailyTasks;
        if (m_featureManager.IsFeatureUnlocked(DAILY_TASK_FEATURE_KEY))
            InitializeDailyTaskFeature();
        else
            m_signalBus.Subscribe<OnFeatureUnlockedSignal>(OnFeatureUnlocked);
    }

    public void Dispose() => RemoveScheduledTimer();

    public DailyTask? GetDailyTaskByKey(string key)
    {
        var row = m_dailyTasks.Find(task => task.Key == key);
        if (row is null)
            Log.Warning($"DailyTask Data NotFound for key: {key}");
        return row;
    }

    /// <summary>Records the claim. Paying is the caller's.</summary>
    public void ClaimGoalRewards(GoalBase goal)
    {
        m_persistence.AddCollectedGoal(goal.ParentQuest.Key, goal.GoalKey);
        m_signalBus.Fire(new OnDailyTaskGoalRewardClaimedSignal(goal));
        UpdateDailyTaskBalloon();
        TryFinishInfiniteDailyTask();
    }

    public int GetCollectGoalsAmount(string taskKey) => m_persistence.GetCollectedGoalsByDailyTask(taskKey).Count;

    public bool IsGoalCollected(string taskKey, string goalKey) =>
        m_persistence.GetCollectedGoalsByDailyTask(taskKey).Contains(goalKey);

    public void OverrideActiveDailyTaskByReward(DailyTaskReward reward)
    {
        if (string.IsNullOrEmpty(reward.Key) || FindRowContaining(reward.Key) is not { } row)
            return;
        FinishActiveDailyTasks();
        Start(row, reward.Duration);
    }

    /// <summary>An endless task that has paid everything ends with the day on which it began.</summary>
    public void TryFinishInfiniteDailyTask()
    {
        if (
            ActiveDailyTask is not { IsInfinite: true, HasCollectedRewards: true } task
            || GetCollectGoalsAmount(task.Key) < task.Goals.Count
        )
            return;
        task.SetDuration(DailyTask.UNTIL_MIDNIGHT);
        m_persistence.SaveChanges();
        StartScheduledTimer(task);
        UpdateDailyTaskBalloon();
    }

    public void RemoveScheduledTimer()
    {
        m_endTimer?.Stop();
        m_endTimer = null;
    }

    private void OnFeatureUnlocked(OnFeatureUnlockedSignal signal)
    {
        if (!signal.FeatureKey.Contains(DAILY_TASK_FEATURE_KEY))
            return;
        m_signalBus.Unsubscribe<OnFeatureUnlockedSignal>(OnFeatureUnlocked);
        InitializeDailyTaskFeature();
    }

    private void InitializeDailyTaskFeature()
    {
        m_signalBus.Subscribe<OnDailyTaskGoalUpdatedSignal>(signal => m_persistence.UpdateGoal(signal.GoalBase));
        m_signalBus.Subscribe<OnDailyTaskRewardClaimedSignal>(OnDailyTaskRewardClaimed);
        m_signalBus.Subscribe<OnDailyTaskGoalCompletedSignal>(OnGoalCompleted);
        m_signalBus.Subscribe<OnApplicationFocusSignal>(OnApplicationFocus);
        m_signalBus.Subscribe<OnTimeOffsetChangedSignal>(ReloadTimer);

        // A task that has lapsed is not restored: its goals would take or give items for nothing.
        if (ActiveDailyTask?.GetEndTime() > m_timeManager.UtcNow)
            m_persistence.LoadPersistedDailyTasks();
        ReloadTimer();
        UpdateDailyTaskBalloon();
    }

    private void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (signal.Focus)
            ReloadTimer();
    }

    private void OnGoalCompleted(OnDailyTaskGoalCompletedSignal signal)
    {
        ((DailyTask)signal.GoalBase.ParentQuest).TryComplete();
        UpdateDailyTaskBalloon();
    }

    private void OnDailyTaskRewardClaimed(OnDailyTaskRewardClaimedSignal signal)
    {
        m_persistence.UpdateCollectedDailyTask(signal.DailyTask);
        UpdateDailyTaskBalloon();
        TryFinishInfiniteDailyTask();
    }

    /// <summary>Game time and the clock drift apart, so even the timer's own end comes here to look at the clock.</summary>
    private void ReloadTimer()
    {
        if (ActiveDailyTask is { } task && task.GetEndTime() > m_timeManager.UtcNow)
            StartScheduledTimer(task);
        else
            FinishAndStartDailyTask();
    }

    private void StartScheduledTimer(DailyTask task)
    {
        RemoveScheduledTimer();
        if (!task.IsInfinite)
            m_endTimer = Coroutiner.WaitForSeconds(
                ReloadTimer,
                (int)(task.GetEndTime() - m_timeManager.UtcNow).TotalSeconds + 1
            );
    }

    private void FinishAndStartDailyTask()
    {
        FinishActiveDailyTasks();
        StartDailyTask();
    }

    private void FinishActiveDailyTasks()
    {
        if (ActiveDailyTask is not { } task)
            return;
        m_signalBus.Fire(new OnDailyTaskTimeFinishedSignal(task));
        RemoveScheduledTimer();
        m_persistence.FinishActiveDailyTasks();
        UpdateDailyTaskBalloon();
    }

    private void StartDailyTask()
    {
        var today = m_dailyTasks.FindAll(row => row.IsOfferedOn(m_timeManager.UtcNow.DayOfWeek));
        var rows = today.FindAll(row => row.IsMeantFor(m_playerManager.CurrentLevel));
        if (rows is [])
            rows = today.FindAll(row => row.IsFallback);
        if (rows is [])
            Log.Warning("There is no available daily task!");
        else
            Start(rows[Rng.Range(0, rows.Count)], DailyTask.UNTIL_MIDNIGHT);
    }

    private void Start(DailyTask task, int duration)
    {
        Activate(task, duration);
        StartScheduledTimer(task);
        m_signalBus.Fire(new OnDailyTaskStartedSignal(task));
    }

    private void Activate(DailyTask task, int duration)
    {
        task.InitDailyTask(m_signalBus, m_timeManager.UtcNow, duration);
        m_persistence.AddDailyTask(task);
        UpdateDailyTaskBalloon();
    }

    private DailyTask? FindRowContaining(string key)
    {
        var row = m_dailyTasks.Find(task => task.Key.Contains(key));
        if (row is null)
            Log.Warning($"Daily Task Key {key} not found!");
        return row;
    }

    private void UpdateDailyTaskBalloon()
    {
        var isClaimable = ActiveDailyTasks.Exists(task =>
            (!task.HasCollectedRewards && GetCollectGoalsAmount(task.Key) >= task.RequiredTasks)
            || task.Goals.Exists(goal => goal.IsCompleted && !IsGoalCollected(task.Key, goal.GoalKey))
        );
        m_notificationManager.SetDailyTaskBalloon(isClaimable, isClaimable);
    }
}
