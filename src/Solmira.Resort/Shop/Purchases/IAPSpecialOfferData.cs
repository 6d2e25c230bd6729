using Newtonsoft.Json;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>A row of "specialoffers": a bundle that is on sale once a reward has started it.</summary>
internal sealed class IAPSpecialOfferData : ProductRow
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>In percent.</summary>
    [JsonProperty("discount")]
    public float Discount { get; init; }

    /// <summary>A picture of art/resort/packs.</summary>
    [JsonProperty("resource")]
    public string Resource { get; init; } = "";

    /// <summary>Below 1 it never ends.</summary>
    [JsonProperty("duration_in_seconds")]
    public int DurationInSeconds { get; init; }

    [JsonProperty("reward_group")]
    public string RewardGroup { get; init; } = "";

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    /// <summary>Declining it ends it.</summary>
    [JsonProperty("is_one_time_only")]
    public bool IsOneTimeOnly { get; init; }

    /// <summary>It has a screen and a HUD entry of its own, and no card in the store.</summary>
    [JsonProperty("is_pop_up")]
    public bool IsPopUp { get; init; }

    [JsonProperty("actor_key")]
    public string ActorKey { get; init; } = "";

    [JsonProperty("hud_resource")]
    public string HUDResource { get; init; } = "";

    /// <summary>The price before the discount, which must be below 100.</summary>
    public decimal GetPriceWithDiscountSum(decimal price) => price * 100 / (100 - (decimal)Discount);
}
