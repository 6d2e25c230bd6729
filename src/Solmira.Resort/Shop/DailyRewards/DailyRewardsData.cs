using Newtonsoft.Json;

namespace Solmira.Resort.Shop.DailyRewards;

/// <summary>A row of the table "dailyrewards", which lists the days in order.</summary>
[StoredAs("DailyRewardsData")]
internal sealed record DailyRewardsData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>Who stands beside the calendar on this day.</summary>
    [JsonProperty("actor_key")]
    public string ActorKey { get; init; } = "";

    /// <summary>An icon in place of the reward's own.</summary>
    [JsonProperty("resource")]
    public string? Resource { get; init; }

    [JsonProperty("reward")]
    public required Reward Reward { get; init; }
}

/// <param name="Day">Of the streak, from 1.</param>
internal sealed record OnDailyRewardCollectedSignal(int Day, string RewardKey, string RewardType, int RewardAmount);
