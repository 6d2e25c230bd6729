using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Storages;

internal enum CouponUsageType
{
    OPTIONAL,

    /// <summary>While the player has one, the ordinary price is not offered.</summary>
    OBLIGATORY,
}

/// <summary>A row of the table "coupon".</summary>
[StoredAs("CouponData")]
internal sealed record CouponData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("item_id")]
    public ItemID ItemId { get; init; }

    [JsonProperty("usage_type")]
    public CouponUsageType UsageType { get; init; }

    /// <summary>How many one use takes.</summary>
    [JsonProperty("required_amount")]
    public int RequiredAmount { get; init; }
}
