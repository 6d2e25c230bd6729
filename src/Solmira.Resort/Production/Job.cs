using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Production;

/// <summary>One product that a producer can make.</summary>
[StoredAs("Job")]
internal sealed class Job
{
    [Inject]
    private readonly TimeManager? m_timeManager = null;

    /// <summary>Unique in its row. Saved queues refer to it.</summary>
    [JsonProperty("id")]
    public int Id { get; init; }

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    /// <summary>The items that it consumes, and the levels that unlock it.</summary>
    [JsonProperty("requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> Requirements { get; init; } = [];

    /// <summary>In seconds, before power-ups.</summary>
    [JsonProperty("time_to_complete")]
    public int TimeToComplete { private get; init; }

    /// <inheritdoc cref="TimeToComplete"/>
    public int BaseTime =>
        m_timeManager is { ShouldOverrideTimers: true } ? (int)m_timeManager.GeneralTimeOverride : TimeToComplete;

    /// <summary>The first item reward; null, without complaint, if there is none.</summary>
    public ItemReward? Product => Rewards.OfType<ItemReward>().FirstOrDefault();

    /// <summary>The player level that its card asks for. A job without one gets no card.</summary>
    public int? PlayerLevel => Requirements.OfType<PlayerLevelRequirement>().FirstOrDefault()?.Level;

    public ItemReward? GetItemReward() => Product ?? Missing<ItemReward>("Item Reward Not found");

    public List<ItemReward> GetItemRewardList() => [.. Rewards.OfType<ItemReward>()];

    public ItemRequirement? GetItemRequirement() =>
        Requirements.OfType<ItemRequirement>().FirstOrDefault()
        ?? Missing<ItemRequirement>("Item Requirement Not found");

    private static T? Missing<T>(string error)
        where T : class
    {
        Log.Error(error);
        return null;
    }
}
