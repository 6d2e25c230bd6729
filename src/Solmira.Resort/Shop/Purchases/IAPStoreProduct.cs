using Newtonsoft.Json;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>A row of "iapstores": one card of the store.</summary>
internal sealed class IAPStoreProduct : ProductRow
{
    public const string HARD_CURRENCY_GROUP = "hard_currency";
    public const string SOFT_CURRENCY_GROUP = "soft_currency";
    public const string FREE_FERTILIZER_GROUP = "free_fertilizer";
    public const string HC_AD_STORE_GROUP = "rewarded_ads";
    public const string FERTILIZER_AD_STORE_GROUP = "fertilizer_ads";

    /// <summary>The panel that it stands in, which also decides its kind of card.</summary>
    [JsonProperty("store_group")]
    public string StoreGroup { get; init; } = "";

    [JsonProperty("requirement_quantity")]
    public int RequirementQuantity { get; init; }

    /// <summary>The key of a building of the construction shop, or else of an item.</summary>
    [JsonProperty("item_reward_id")]
    public string ItemRewardID { get; init; } = "";

    [JsonProperty("item_reward_quantity")]
    public int ItemRewardQuantity { get; init; }

    /// <summary>A picture of art/resort/packs, shown in place of the reward's own.</summary>
    [JsonProperty("item_resource")]
    public string ItemResource { get; init; } = "";

    /// <summary>How long after it was taken a free product comes back.</summary>
    [JsonProperty("refresh_time_seconds")]
    public int RefreshTimeSeconds { get; init; }

    public bool IsRealMoney => IAPData is not null;
    public bool IsFree => RequirementQuantity < 1;
    public bool IsAdFunded => StoreGroup is HC_AD_STORE_GROUP or FERTILIZER_AD_STORE_GROUP;

    /// <summary>Under which its first-purchase bonus is remembered.</summary>
    public string OfferKey => $"{ID}{ItemRewardID}{ItemRewardQuantity}";

    /// <summary>Whether the first-purchase bonus stood open at its last grant.</summary>
    public bool IsDoubleReward { get; private set; }

    public void SetDoubleReward(bool wasDouble) => IsDoubleReward = wasDouble;
}
