using Newtonsoft.Json;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

/// <summary>The saved state of a running quest.</summary>
[StoredAs("ActivePersistedQuest")]
internal sealed class ActivePersistedQuest()
{
    public ActivePersistedQuest(Quest quest, DateTime creationDate)
        : this()
    {
        (Key, IsNew) = (quest.Key, quest.IsNew);
        ResetTimers(creationDate, creationDate.AddSeconds(quest.Duration));
        quest.Goals.ForEach(goal => GoalKeyDoneQuantities.Add(goal.GoalKey, goal.DoneQuantity));
    }

    [JsonProperty("m_key")]
    public string Key { get; private set; } = "";

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public OrderedDictionary<string, int> GoalKeyDoneQuantities { get; } = [];

    [JsonProperty]
    public bool IsNew { get; set; }

    [JsonProperty]
    public bool ViewedNestStartDialog { get; set; }

    [JsonProperty]
    public DateTime? CreationDate { get; private set; }

    [JsonProperty]
    public DateTime LimitDate { get; private set; }

    [JsonProperty]
    public bool CompletedInTime { get; private set; }

    public void AddGoal(GoalBase goal)
    {
        if (!GoalKeyDoneQuantities.TryAdd(goal.GoalKey, goal.DoneQuantity))
            throw new ArgumentException($"[ActivePersistedQuest.AddGoal]: There is a goal with id '{goal.GoalKey}'");
        Log.Warning($"[ActivePersistedQuest.Start]: Added goal {goal.GoalKey} in quest persistence id {Key}");
    }

    public void UpdateProgress(GoalBase goal) =>
        GoalKeyDoneQuantities[goal.GoalKey] = GoalKeyDoneQuantities.ContainsKey(goal.GoalKey)
            ? goal.DoneQuantity
            : throw new KeyNotFoundException(
                $"[ActivePersistedQuest.UpdateDoneQuantity]: Couldn't find goal with id '{goal.GoalKey}'"
            );

    public void SetCompletedTime(bool isInTime) => CompletedInTime = isInTime;

    /// <summary>A record that has no timer gets one from now.</summary>
    public void ValidateQuestTimer(DateTime utcNow, int duration, bool isReady)
    {
        if (LimitDate != DateTime.MinValue)
            return;
        ResetTimers(utcNow, utcNow.AddSeconds(duration));
        CompletedInTime = isReady;
    }

    public void ResetTimers(DateTime start, DateTime limit) => (CreationDate, LimitDate) = (start, limit);

    /// <summary>The first saved key that begins like the type's, but for those of goals that have been mended already.</summary>
    public string? GetFirstGoalKeyDoneWithType(GoalType type, List<Quest.GoalTypeAndP1> fixedGoals) =>
        GoalKeyDoneQuantities.Keys.FirstOrDefault(key =>
            key.StartsWith($"{type}", StringComparison.Ordinal) && !ContainsGoalType(fixedGoals, type, key)
        );

    private static bool ContainsGoalType(List<Quest.GoalTypeAndP1> fixedGoals, GoalType type, string key) =>
        fixedGoals.Exists(goal =>
            goal.GoalType == type && key.Replace($"{type}_", "").StartsWith(goal.P1, StringComparison.Ordinal)
        );
}
