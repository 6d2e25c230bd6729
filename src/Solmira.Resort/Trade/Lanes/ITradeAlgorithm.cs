using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Trade.Lanes;

/// <summary>One half of a lane. Each object serves one lane.</summary>
internal interface ITradeAlgorithm
{
    /// <summary>Runs once, after the constants are set.</summary>
    void PreCalculate() { }

    /// <summary>Throws if the text holds too few numbers.</summary>
    void SetConstants(string constantsJson);
}

/// <summary>Decides what the player must deliver.</summary>
internal interface ISinkAlgorithm : ITradeAlgorithm
{
    void SetAlgorithmParams(ISinkAlgorithmParams param) { }

    List<Requirement> GetRequirements(bool withoutEvent);
}

/// <summary>Decides what a delivery pays.</summary>
internal interface ISourceAlgorithm : ITradeAlgorithm
{
    List<Reward> GetRewards(List<Requirement> requirements, TradeLane? tradeLane);

    List<Reward> RecalculateRewardsWithNewMultiplier(
        List<Requirement> requirements,
        List<Reward> currentRewards,
        string factoryKey,
        float multiplier
    );

    /// <summary>Rewards that depend on no requirement; null from a source that only puts prices on things.</summary>
    List<Reward>? GetRewards(int quantity, bool isCargoShipItem);
}

internal interface ISinkAlgorithmParams
{
    /// <summary>The row is for every lane whose key contains this.</summary>
    string Key { get; }
    string SinkAlgorithmKey { get; }
}
