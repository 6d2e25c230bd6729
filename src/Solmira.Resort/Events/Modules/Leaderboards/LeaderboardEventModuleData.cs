using Newtonsoft.Json;

namespace Solmira.Resort.Events.Modules.Leaderboards;

/// <summary>The prize for the ranks from its own up to the next group's.</summary>
[StoredAs("LeaderboardGroup")]
internal sealed class LeaderboardGroup
{
    [JsonProperty("start_rank")]
    public long StartRank { get; init; }

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}

/// <summary>Its id is also the name of the backend's board.</summary>
[StoredAs("LeaderboardEventModuleData")]
internal sealed class LeaderboardEventModuleData
    : BaseEventModuleData<LeaderboardEventModule, LeaderboardEventModulePersistence>
{
    /// <summary>The item whose gains count.</summary>
    [JsonProperty("requirement_id")]
    public int ItemId { get; init; }

    /// <summary>The progress at which the player joins.</summary>
    [JsonProperty("requirement_target_amount")]
    public int RequirementTargetAmount { get; init; }

    [JsonProperty("leaderboard_group", NullValueHandling = NullValueHandling.Ignore)]
    public List<LeaderboardGroup> LeaderboardGroups { get; init; } = [];
}
