using Newtonsoft.Json;

namespace Solmira.Common.Economy.Rewards;

/// <summary>A reward of buildings from the shop.</summary>
public interface IshopItemReward
{
    int ShopItemId { get; set; }
    int Quantity { get; set; }

    /// <summary>The level that the buildings start at, in digits, or nothing.</summary>
    string? LevelString { get; set; }
}

/// <summary>Puts buildings into storage.</summary>
public abstract class StoredBuildingReward : Reward, IshopItemReward
{
    [JsonProperty("p1")]
    public int ShopItemId { get; set; }

    [JsonProperty("quantity")]
    public int Quantity { get; set; }

    [JsonProperty("p2")]
    public string? LevelString { get; set; }

    public int? Level => int.TryParse(LevelString, out var level) ? level : null;
}

/// <inheritdoc/>
[StoredAs("ShopItemReward")]
public sealed class ShopItemReward() : StoredBuildingReward
{
    public ShopItemReward(int shopItemId, int quantity, string? level)
        : this() => (ShopItemId, Quantity, LevelString) = (shopItemId, quantity, level);
}

/// <summary>Puts buildings into storage and lets the player own that many more.</summary>
[StoredAs("ShopItemAndAddLimitReward")]
public sealed class ShopItemAndAddLimitReward() : StoredBuildingReward
{
    public ShopItemAndAddLimitReward(int id, int quantity, string? level)
        : this() => (ShopItemId, Quantity, LevelString) = (id, quantity, level);
}

/// <summary>Lets the player own more of a building, up to <see cref="LimitQuantity"/>.</summary>
[StoredAs("AddShopItemLimitReward")]
public sealed class AddShopItemLimitReward() : Reward, IRewardWithQuantity
{
    public AddShopItemLimitReward(int id, int quantity, int limitQuantity)
        : this() => (ShopItemId, Quantity, LimitQuantity) = (id, quantity, limitQuantity);

    [JsonProperty("p1")]
    public int ShopItemId { get; set; }

    [JsonProperty("quantity")]
    public int Quantity { get; set; }

    [JsonProperty("p2")]
    public int LimitQuantity { get; set; }
}

/// <summary>Starts a special offer.</summary>
[StoredAs("SpecialOfferReward")]
public sealed class SpecialOfferReward() : Reward
{
    public SpecialOfferReward(int id)
        : this() => ID = id;

    [JsonProperty("p1")]
    public int ID { get; set; }
}

/// <summary>Starts a chain offer.</summary>
[StoredAs("ChainOfferReward")]
public sealed class ChainOfferReward() : Reward
{
    public ChainOfferReward(string key)
        : this() => Key = key;

    [JsonProperty("p1")]
    public new string Key { get; set; } = "";
}

/// <summary>Starts a piggy bank.</summary>
[StoredAs("PiggyBankReward")]
public sealed class PiggyBankReward() : Reward
{
    public PiggyBankReward(int id)
        : this() => ID = id;

    [JsonProperty("p1")]
    public int ID { get; set; }
}
