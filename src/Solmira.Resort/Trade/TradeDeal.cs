using System.ComponentModel;
using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Trade;

/// <summary>What one visitor of the trading post asks and pays.</summary>
[StoredAs("TradeDeal")]
internal sealed partial class TradeDeal : Deal
{
    public const int m_actorsCount = 6;

    private const int ANY_VISITOR = 999;

    [JsonConstructor]
    public TradeDeal(
        int visitorId,
        List<Reward> rewards,
        List<Requirement> requirements,
        int durationToUnlockSeconds,
        DateTime createTime,
        int itemGeneratorId,
        int itemGeneratorQuantity,
        int index,
        bool hasAdBooster
    )
    {
        Index = index;
        var visitor = visitorId < m_actorsCount ? visitorId : Rng.Range(0, m_actorsCount);
        ReplaceDeal(
            visitor,
            rewards,
            requirements,
            durationToUnlockSeconds,
            createTime,
            itemGeneratorId,
            itemGeneratorQuantity,
            hasAdBooster
        );
    }

    [JsonProperty]
    public DateTime CreateTime { get; private set; }

    [JsonProperty(DefaultValueHandling = DefaultValueHandling.IgnoreAndPopulate), DefaultValue(ANY_VISITOR)]
    public int VisitorId { get; private set; }

    [JsonProperty]
    public List<Reward> Rewards { get; private set; } = [];

    [JsonProperty]
    public List<Requirement> Requirements { get; private set; } = [];

    [JsonProperty]
    public int DurationToUnlockSeconds { get; private set; }

    [JsonProperty]
    public DateTime UnlockTime => CreateTime.AddSeconds(DurationToUnlockSeconds);

    /// <summary>The generator that supplied a reward and gets it back if the deal is skipped; -1 for none.</summary>
    [JsonProperty]
    public int ItemGeneratorId { get; private set; }

    [JsonProperty]
    public int ItemGeneratorQuantity { get; private set; }

    [JsonProperty]
    public bool HasAdBooster { get; set; }

    public bool IsUnlocked(ITimeManager clock) => clock.UtcNow >= UnlockTime;

    public void ReplaceDeal(
        int visitorId,
        List<Reward> rewards,
        List<Requirement> requirements,
        int duration,
        DateTime createTime,
        int itemGeneratorId,
        int itemGeneratorQuantity,
        bool hasAdBooster
    )
    {
        (VisitorId, Rewards, Requirements) = (visitorId, rewards, requirements);
        (DurationToUnlockSeconds, CreateTime) = (duration, createTime);
        (ItemGeneratorId, ItemGeneratorQuantity, HasAdBooster) = (itemGeneratorId, itemGeneratorQuantity, hasAdBooster);
    }
}
