using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Trade.Post;

/// <summary>How many slots the post has from a player level on.</summary>
[StoredAs("TradeDealData")]
internal sealed record TradeDealData
{
    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("deals")]
    public int Deals { get; init; }
}

internal sealed record DealsConfigData(List<TradeDealData> DealsData, List<SkipTradeDealData> SkipTradeDealsData);

/// <summary>A day's set of gifts, which may be drawn for a range of levels. The one without a key stands for none.</summary>
[StoredAs("DispensaryMilestonesData")]
internal sealed record DispensaryMilestonesData
{
    [JsonProperty("key")]
    public string? Key { get; init; }

    [JsonProperty("min_level")]
    public int MinLevel { get; init; }

    [JsonProperty("max_level")]
    public int MaxLevel { get; init; }
}

/// <summary>One gift of a set. They follow each other in the order of the table.</summary>
[StoredAs("DispensaryMilestonesRewardsData")]
internal sealed record DispensaryMilestonesRewardsData
{
    /// <summary>The set's.</summary>
    [JsonProperty("key")]
    public string? Key { get; init; }

    /// <summary>The deals that it takes, counted from the gift before.</summary>
    [JsonProperty("milestone")]
    public int Milestone { get; init; }

    /// <summary>Names the gift within its set.</summary>
    [JsonProperty("reward_group")]
    public string? RewardGroup { get; init; }

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}

/// <summary>A deal as older saves hold it. Loading turns it into a <see cref="TradeDeal"/>.</summary>
[StoredAs("ActiveTradeDeal")]
internal sealed class ActiveTradeDeal : Deal
{
    [JsonProperty("m_actorId")]
    public int ActorId { get; init; }

    [JsonProperty("m_rewards")]
    public List<Reward> Rewards { get; init; } = [];

    [JsonProperty("m_requirements")]
    public List<Requirement> Requirements { get; init; } = [];

    [JsonProperty("m_durationToUnlockSeconds")]
    public int DurationToUnlockSeconds { get; init; }

    [JsonProperty("m_createTime")]
    public DateTime CreateTime { get; init; }

    [JsonProperty("m_itemGeneratorId")]
    public int ItemGeneratorId { get; init; }

    [JsonProperty("m_itemGeneratorQuantity")]
    public int ItemGeneratorQuantity { get; init; }

    [JsonProperty("m_hasAdBooster")]
    public bool HasAdBooster { get; init; }
}
