using Newtonsoft.Json;

namespace Solmira.Common.Economy.Rewards;

/// <summary>An amount of an item.</summary>
[StoredAs("ItemReward")]
public sealed class ItemReward() : Reward, IRewardWithQuantity
{
    public ItemReward(int itemId, int quantity)
        : this() => (ItemId, Quantity) = (itemId, quantity);

    [JsonProperty("p1")]
    public int ItemId { get; set; }

    [JsonProperty("quantity")]
    public int Quantity { get; set; }

    /// <summary>Takes the place of <see cref="Quantity"/> on the first clear of a stage.</summary>
    [JsonProperty("bonus_quantity")]
    public int BonusQuantity { get; set; }
}
