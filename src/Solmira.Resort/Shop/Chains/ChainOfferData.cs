using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Shop.Chains;

/// <summary>A row of "chainoffers": steps that are taken in order.</summary>
internal sealed class ChainOfferData
{
    [JsonConstructor]
    public ChainOfferData([JsonProperty("chain_offer_steps")] List<ChainOfferStepData>? steps)
    {
        ChainOfferStepDatas = steps ?? [];
        foreach (var (place, step) in ChainOfferStepDatas.Index())
            step.Initialize(place + 1);
    }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("store")]
    public string Store { get; init; } = "";

    /// <summary>In seconds.</summary>
    [JsonProperty("duration")]
    public int Duration { get; init; }

    [JsonProperty("is_pop_up")]
    public bool IsPopUp { get; init; }

    [JsonProperty("chain_offer_steps")]
    public List<ChainOfferStepData> ChainOfferStepDatas { get; }
}

/// <summary>A step gives its first reward for its first requirement.</summary>
internal sealed class ChainOfferStepData
{
    [JsonProperty("chain_offer_key")]
    public string ChainOfferKey { get; init; } = "";

    /// <summary>The slot of the screen that it prefers, from 1.</summary>
    [JsonProperty("card_index")]
    public int CardIndex { get; init; }

    [JsonProperty("reward_key")]
    public string RewardKey { get; init; } = "";

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    [JsonProperty("requirement_key")]
    public string RequirementKey { get; init; } = "";

    [JsonProperty("requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> Requirements { get; init; } = [];

    /// <summary>Saved with a running purchase, to find the step again.</summary>
    public string Key { get; private set; } = "";

    /// <summary>From 1.</summary>
    public int StepIndex { get; private set; }

    public void Initialize(int index) => (Key, StepIndex) = ($"{ChainOfferKey}_{index}", index);
}

internal sealed record OnChainOfferStartedSignal(ChainOffer ChainOffer, ChainOfferData? ChainOfferData);

internal sealed record OnChainOfferStepBoughtSignal(
    ChainOffer ChainOffer,
    ChainOfferData ChainOfferData,
    int StepIndex
);

/// <param name="ChainOfferData">Null if its row has left the table.</param>
internal sealed record OnChainOfferFinishedSignal(ChainOffer ChainOffer, ChainOfferData? ChainOfferData, int Progress);
