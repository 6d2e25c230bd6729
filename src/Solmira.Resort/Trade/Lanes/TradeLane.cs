using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Trade.Algorithms;

namespace Solmira.Resort.Trade.Lanes;

/// <summary>
/// One channel of trade: a ship's route, the trading post's visitors or a party. Its sink decides what is asked, and its
/// source what that pays. Every call draws anew, and answers null if the algorithm that it needs is missing.
/// </summary>
[StoredAs("TradeLane")]
internal sealed class TradeLane : IWeighedLane
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>The key of the building's model.</summary>
    [JsonProperty("building")]
    public string BuildingId { get; init; } = "";

    /// <summary>They mean something only to whoever uses the lane.</summary>
    [JsonProperty("general_constants", NullValueHandling = NullValueHandling.Ignore)]
    public List<double> Constants { get; init; } = [];

    [JsonProperty("sink_constants", NullValueHandling = NullValueHandling.Ignore)]
    public string SinkConstantsJson { get; init; } = "";

    [JsonProperty("source_constants", NullValueHandling = NullValueHandling.Ignore)]
    public string SourceConstantsJson { get; init; } = "";

    [JsonProperty("unlock_requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> UnlockRequirements { get; init; } = [];

    [JsonProperty("sink_algorithm", Required = Required.Always)]
    public string SinkAlgorithmName { get; init; } = "";

    [JsonProperty("source_algorithm", Required = Required.Always)]
    public string SourceAlgorithmName { get; init; } = "";

    [JsonIgnore]
    public ISinkAlgorithm? SinkAlgorithm { get; private set; }

    [JsonIgnore]
    public ISourceAlgorithm? SourceAlgorithm { get; private set; }

    public void Load(ISinkAlgorithm? sinkAlgorithm, ISourceAlgorithm? sourceAlgorithm)
    {
        (SinkAlgorithm, SourceAlgorithm) = (sinkAlgorithm, sourceAlgorithm);
        Prepare(sinkAlgorithm, SinkConstantsJson);
        Prepare(sourceAlgorithm, SourceConstantsJson);
    }

    public void SetSinkAlgorithmParams(ISinkAlgorithmParams param) => SinkAlgorithm?.SetAlgorithmParams(param);

    public float? AverageWeight(int level) =>
        SinkAlgorithm is WeightedItemsSelectionSinkAlgorithm sink
            ? (sink.MaxWeightThreshold(level) + sink.MinWeightThreshold(level)) * 0.5f
            : null;

    /// <summary>May ask for the goods of running events.</summary>
    public (List<Requirement>? Requirements, List<Reward>? Rewards) GetTrade() =>
        SinkAlgorithm?.GetRequirements(withoutEvent: false) is { } requirements
            ? (requirements, GetTradeReward(requirements))
            : (null, null);

    /// <summary>Asks only for what the player's own producers make, and never for an event's goods.</summary>
    public List<Requirement>? GetTradeRequeriment() => SinkAlgorithm?.GetRequirements(withoutEvent: true);

    public List<Reward>? GetTradeReward(List<Requirement> requirements) =>
        SourceAlgorithm?.GetRewards(requirements, this);

    public List<Reward>? GetTradeReward(int quantity) => SourceAlgorithm?.GetRewards(quantity, isCargoShipItem: false);

    public List<Reward>? GetTradeRewardWithLevel(int quantity) =>
        SourceAlgorithm?.GetRewards(quantity, isCargoShipItem: true);

    /// <summary>An open deal's rewards after a factory's price power-up has risen.</summary>
    public List<Reward>? GetNewRewardsWithBonus(
        List<Requirement> requirements,
        List<Reward> oldRewards,
        string factoryKey,
        float multiplier
    ) => SourceAlgorithm?.RecalculateRewardsWithNewMultiplier(requirements, oldRewards, factoryKey, multiplier);

    private static void Prepare(ITradeAlgorithm? algorithm, string constantsJson)
    {
        algorithm?.SetConstants(constantsJson);
        algorithm?.PreCalculate();
    }
}
