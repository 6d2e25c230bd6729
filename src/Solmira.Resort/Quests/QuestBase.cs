using Newtonsoft.Json;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

internal enum QuestType
{
    QUEST = 1,
    DAILY_TASK = 2,
    REGATTA_QUEST = 3,
}

/// <summary>Goals and what they pay: a quest, a day's task or a regatta's.</summary>
internal abstract class QuestBase
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("goals", NullValueHandling = NullValueHandling.Ignore)]
    public List<GoalBase> Goals { get; init; } = [];

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    public bool IsCompleted { get; protected set; }

    public abstract QuestType QuestType { get; }

    /// <summary>Tells whoever shows or saves its goals that one of them has moved.</summary>
    public abstract void OnGoalUpdated(SignalBus? signalBus, GoalBase goal);

    public abstract void OnGoalCompleted(SignalBus? signalBus, GoalBase goal);

    /// <summary>The screen that lists its goals; null for a quest that has an entry in the HUD.</summary>
    public virtual UIScreen<IScreenController>? FindScreen(ScreenManager screens) => null;
}
