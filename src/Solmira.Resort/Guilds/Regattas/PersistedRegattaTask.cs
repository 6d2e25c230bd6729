using Newtonsoft.Json;

namespace Solmira.Resort.Guilds.Regattas;

internal enum RegattaTaskStatus
{
    InProgress,
    Completed,
    Expired,
    Discarded,
}

/// <summary>A task that the player has started in the joined race.</summary>
[StoredAs("PersistedRegattaTask")]
internal sealed class PersistedRegattaTask
{
    /// <summary>The backend's.</summary>
    [JsonProperty("task_id")]
    public string TaskID { get; init; } = "";

    [JsonProperty("task_data_id")]
    public int TaskDataID { get; init; }

    [JsonProperty("score")]
    public int Score { get; init; }

    [JsonProperty("task_status")]
    public RegattaTaskStatus TaskStatus { get; set; }

    [JsonProperty("current_goal_progress")]
    public int CurrentGoalProgress { get; set; }

    [JsonProperty("goal_quantity")]
    public int GoalQuantity { get; init; }
}

/// <summary>The player's figures when a task last began or ended. It is saved without them.</summary>
[StoredAs("RegattaPlayerInfo")]
internal sealed class RegattaPlayerInfo
{
    public string? GuildID { get; init; }
    public string? GuildName { get; init; }
    public int TasksCount { get; init; }
    public int DiscardedTasks { get; init; }
    public int CompletedTasks { get; init; }
    public int FailedTasks { get; init; }
    public int SpeedUpTasks { get; init; }
    public int PlayerScore { get; init; }
    public int GuildRank { get; init; }
    public RegattaQuest? Quest { get; init; }
}
