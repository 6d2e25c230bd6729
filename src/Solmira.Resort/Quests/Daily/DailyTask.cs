using Newtonsoft.Json;
using Solmira.Resort.Quests.Daily.Screens;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.Daily;

/// <summary>A row of the table "daily task", and the running task, which is saved whole.</summary>
[StoredAs("DailyTask")]
internal sealed class DailyTask : QuestBase
{
    public const int UNTIL_MIDNIGHT = 0;
    public const int ENDLESS = -1;
    public const string ANY_DAY = "default";

    private SignalBus? m_signalBus;
    private bool m_canCollectSignalFired = true;

    /// <summary>In seconds, unless it is <see cref="UNTIL_MIDNIGHT"/> or <see cref="ENDLESS"/>.</summary>
    [JsonProperty]
    private int m_duration;

    /// <summary>The weekdays on which it may be chosen, in lower case, or <see cref="ANY_DAY"/>.</summary>
    [JsonProperty("day", NullValueHandling = NullValueHandling.Ignore)]
    public string Day { get; init; } = "";

    [JsonProperty("min_level")]
    public int MinLevel { get; init; }

    [JsonProperty("max_level")]
    public int MaxLevel { get; init; }

    [JsonProperty("event")]
    public string? EventKey { get; init; }

    /// <summary>How many goals must be collected before the bonus can be.</summary>
    [JsonProperty("required_tasks")]
    public int RequiredTasks { get; private set; }

    /// <summary>The bonus's picture; without one, its first item stands for it.</summary>
    [JsonProperty("resource")]
    public string? Resource { get; init; }

    [JsonProperty]
    public DateTime CreationTime { get; private set; }

    [JsonProperty]
    public bool HasCollectedRewards { get; set; }

    public override QuestType QuestType => QuestType.DAILY_TASK;
    public bool IsInfinite => m_duration == ENDLESS;
    public List<Reward> TaskRewards => Rewards;
    public RewardClaimerInfo ClaimerInfo => new(Vector2.Zero, ActionType.None, AnalyticsOrigin.DailyTask, Key);

    /// <summary>It serves any level that has no row of its own.</summary>
    public bool IsFallback => MinLevel < 1 && MaxLevel < 1;

    public static bool NeedMigration(GoalBase saved, GoalBase authored) =>
        saved.Type == authored.Type && saved.GoalKey != authored.GoalKey;

    public override void OnGoalUpdated(SignalBus? signalBus, GoalBase goal) =>
        signalBus?.Fire(new OnDailyTaskGoalUpdatedSignal(goal));

    public override void OnGoalCompleted(SignalBus? signalBus, GoalBase goal) =>
        signalBus?.Fire(new OnDailyTaskGoalCompletedSignal(goal));

    public override UIScreen<IScreenController> FindScreen(ScreenManager screens) =>
        screens.GetScreen<DailyTaskScreen>();

    public bool IsOfferedOn(DayOfWeek day)
    {
        var name = $"{day}".ToLowerInvariant();
        return Day.Contains(ANY_DAY) || Day.Contains(name);
    }

    public bool IsMeantFor(int level) => !IsFallback && MinLevel <= level && level <= MaxLevel;

    public void InitDailyTask(SignalBus signalBus, DateTime now, int duration)
    {
        (m_signalBus, m_duration, CreationTime, IsCompleted) = (signalBus, duration, now, false);
        Goals.ForEach(goal => goal.SetProgress(0));
        Goals.ForEach(goal => goal.StartTrack(signalBus, this));
    }

    /// <param name="authored">The goals of its row today; none if the row is gone.</param>
    public void InitPersistedDailyTask(Dictionary<string, int> progress, SignalBus signalBus, List<GoalBase> authored)
    {
        m_signalBus = signalBus;
        foreach (var (saved, current) in Goals.Zip(authored).Where(pair => NeedMigration(pair.First, pair.Second)))
        {
            if (progress.TryGetValue(saved.GoalKey, out var done))
                progress.TryAdd(current.GoalKey, done);
            saved.SetGoalProperties(saved.Quantity, current.Key, current.Key2);
        }

        // The tables were checked, but a saved goal may name a building that has left them.
        if (Goals.RemoveAll(goal => goal.FindFault() is not null) > 0)
            RequiredTasks = Math.Min(RequiredTasks, Goals.Count);
        Goals.ForEach(goal => goal.SetProgress(progress.GetValueOrDefault(goal.GoalKey)));
        Goals.ForEach(goal => goal.StartTrack(signalBus, this));
        IsCompleted = true;
        TryComplete();
    }

    public void TryComplete()
    {
        if (GetCompletedGoalsAmount() >= Goals.Count)
            Complete();
        else
            IsCompleted = false;
    }

    public void Complete()
    {
        StopTrackGoals();
        if (IsCompleted)
            return;
        IsCompleted = true;
        m_signalBus?.Fire(new OnDailyTaskCompletedSignal(this));
    }

    public void StopTrackGoals() => Goals.ForEach(goal => goal.StopTrack());

    public int GetCompletedGoalsAmount() => Goals.Count(goal => goal.IsCompleted);

    /// <summary>Whether the bonus can be claimed. It announces when the count first gets there.</summary>
    public bool CanCollectRewards(int collectedGoals)
    {
        var wasAnnounced = m_canCollectSignalFired;
        m_canCollectSignalFired = HasCollectedRewards || collectedGoals >= RequiredTasks;
        if (HasCollectedRewards || collectedGoals < RequiredTasks)
            return false;
        if (!wasAnnounced)
            m_signalBus?.Fire(new OnDailyTaskRequiredGoalsClaimedSignal(this));
        return true;
    }

    public DateTime GetEndTime() =>
        m_duration switch
        {
            ENDLESS => DateTime.MaxValue,
            UNTIL_MIDNIGHT => CreationTime.Date.AddDays(1),
            _ => CreationTime.AddSeconds(m_duration),
        };

    public void SetDuration(int seconds) => m_duration = seconds;
}
