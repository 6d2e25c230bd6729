/*
 * Stores the active daily tasks, the done quantity of each goal by goal key, and the collected
 * goal keys by task key. A task enters through AddDailyTask or is revived by
 * LoadPersistedDailyTasks, and both pass its goals through Record, which also collects finished
 * goals that have no reward. Progress arrives through UpdateGoal, claims through AddCollectedGoal
 * and UpdateCollectedDailyTask. Changes end in SaveChanges, which marks the object dirty and does
 * no writing itself.
 */
using Newtonsoft.Json;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.Daily;

/// <summary>The running task, how far each of its goals is, and which of them have been collected.</summary>
[StoredAs("DailyTaskPersistence")]
internal sealed class DailyTaskPersistence : BasePersistable<DailyTaskPersistence>
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly DailyTaskManager m_dailyTaskManager = null!;

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<DailyTask> m_activeDailyTasks = [];

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, int> m_goalKeyDoneQuantities = [];

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, List<string>> m_dailyTaskcollectedGoalsKeys = [];

    /// <summary>
    /// A fresh copy on each call, so a caller can loop over it while the set changes.
    /// </summary>
    public List<DailyTask> ActiveDailyTasks => [.. m_activeDailyTasks];

    public void LoadPersistedDailyTasks()
    {
        foreach (var task in ActiveDailyTasks)
        {
            // Pairs each goal with its key as saved. This must come before InitPersistedDailyTask,
            // after which a goal may carry another key and the old one could no longer be matched.
            var savedKeys = task.Goals.ConvertAll(goal => (Goal: goal, goal.GoalKey));
            var authored = m_dailyTaskManager.GetDailyTaskByKey(task.Key)?.Goals ?? [];
            task.InitPersistedDailyTask(m_goalKeyDoneQuantities, m_signalBus, authored);
            MigrateCollectedGoals(task.Key, savedKeys);
            // Recording waits for the migration, which would otherwise drop a rewardless goal just
            // collected under a new key.
            task.Goals.ForEach(Record);
        }
        SaveChanges();
    }

    public void AddDailyTask(DailyTask task)
    {
        if (!m_activeDailyTasks.Add(task))
        {
            Log.Error($"Already has {task.Key} active!");
            return;
        }
        task.Goals.ForEach(Record);
        SaveChanges();
    }

    public void FinishActiveDailyTasks()
    {
        foreach (var task in ActiveDailyTasks)
        {
            task.StopTrackGoals();
            task.HasCollectedRewards = false;
        }
        m_activeDailyTasks.Clear();
        m_goalKeyDoneQuantities.Clear();
        m_dailyTaskcollectedGoalsKeys.Clear();
        SaveChanges();
    }

    public void UpdateGoal(GoalBase goal)
    {
        // A goal whose key was not recorded is ignored; it belongs to no running task.
        if (m_goalKeyDoneQuantities.ContainsKey(goal.GoalKey))
            UpdateDailyTaskGoalProgress(goal.GoalKey, goal.DoneQuantity);
    }

    public void UpdateDailyTaskGoalProgress(string goalKey, int quantity)
    {
        if (m_activeDailyTasks.SelectMany(task => task.Goals).FirstOrDefault(g => g.GoalKey == goalKey) is not { } goal)
            return;
        goal.SetProgress(quantity);
        Record(goal);
    }

    public void AddCollectedGoal(string taskKey, string goalKey)
    {
        // The list is stored back because a task without an entry gets a new list that the
        // dictionary does not hold yet.
        var collected = m_dailyTaskcollectedGoalsKeys[taskKey] = GetCollectedGoalsByDailyTask(taskKey);
        if (!collected.Contains(goalKey))
            collected.Add(goalKey);
        SaveChanges();
    }

    public List<string> GetCollectedGoalsByDailyTask(string taskKey) =>
        m_dailyTaskcollectedGoalsKeys.GetValueOrDefault(taskKey) ?? [];

    public void UpdateCollectedDailyTask(DailyTask task)
    {
        if (m_activeDailyTasks.FirstOrDefault(active => active.Key.Contains(task.Key)) is not { } claimed)
        {
            Log.Error($"Daily task key {task.Key} not found in persistence");
            return;
        }
        claimed.HasCollectedRewards = true;
        SaveChanges();
    }

    public void SaveChanges() => IsDirty = true;

    /// <summary>The mark of a goal that has paid follows its progress: it stays with a key that was saved, or moves to a new one.</summary>
    private void MigrateCollectedGoals(string taskKey, List<(GoalBase Goal, string SavedKey)> goals)
    {
        var collected = GetCollectedGoalsByDailyTask(taskKey);
        // With A collected, a goal going from A to the new key C is looked up by A, so C is paid.
        // If two goals swap A and B, both keys were saved, and the mark stays with A.
        var paid = goals
            .Where(one => collected.Contains(WasSaved(one.Goal.GoalKey) ? one.Goal.GoalKey : one.SavedKey))
            .Select(one => one.Goal.GoalKey)
            .ToList();
        collected.RemoveAll(key => !paid.Contains(key));
        collected.AddRange([.. paid.Except(collected)]);

        bool WasSaved(string key) => goals.Exists(one => one.SavedKey == key);
    }

    /// <summary>A goal with nothing to claim is collected as soon as it is done.</summary>
    private void Record(GoalBase goal)
    {
        m_goalKeyDoneQuantities[goal.GoalKey] = goal.DoneQuantity;
        // Safe to repeat for the same goal, since AddCollectedGoal skips a key already in the
        // list.
        if (goal is { IsCompleted: true, Rewards: [] })
            AddCollectedGoal(goal.ParentQuest.Key, goal.GoalKey);
        SaveChanges();
    }
}
