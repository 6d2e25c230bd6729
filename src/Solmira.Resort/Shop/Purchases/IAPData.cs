using Newtonsoft.Json;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>Anything that can be bought with real money.</summary>
internal interface IProduct
{
    /// <summary>Null for a row that names no product of the store.</summary>
    IAPData? IAPData { get; }

    /// <summary>Saved with a running purchase, to find the row again after a restart.</summary>
    string UniqueKey { get; }

    /// <summary>The set that the row belongs to. Of each kind, only one set is on sale.</summary>
    string Store { get; }
}

internal enum CurrentPurchaseType
{
    None,
    StoreProduct,
    SpecialOffer,
    PiggyBank,
    IAPRequirement,
}

/// <summary>A row of "iapproducts": a product of the platform's store.</summary>
internal sealed class IAPData
{
    [JsonProperty("id")]
    public string ID { get; init; } = "";

    [JsonProperty("google_id")]
    public string GoogleID { get; init; } = "";

    [JsonProperty("apple_id")]
    public string AppleID { get; init; } = "";

    [JsonProperty("cost")]
    public float Cost { get; init; }

    /// <summary>The same on every platform.</summary>
    public string GetStoreID() => GoogleID;
}

/// <summary>What the rows of store products, special offers and piggy banks share.</summary>
internal abstract class ProductRow : IProduct
{
    [JsonProperty("id")]
    public int ID { get; init; }

    [JsonProperty("store")]
    public string Store { get; init; } = "";

    [JsonProperty("unique_key")]
    public string UniqueKey { get; init; } = "";

    /// <summary>The price: "iap." and a product's id, "item." and an item's key, or an ad's placement.</summary>
    [JsonProperty("requirement_id")]
    public string RequirementID { get; init; } = "";

    public IAPData? IAPData { get; private set; }

    /// <summary>What follows the first full stop of <see cref="RequirementID"/>, or all of it.</summary>
    public string RequirementKey => RequirementID[(RequirementID.IndexOf('.') + 1)..];

    public void Initialize(IAPData data) => IAPData = data;
}
