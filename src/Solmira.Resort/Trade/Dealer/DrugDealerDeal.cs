using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Trade.Dealer;

/// <summary>A box of the market: some of one item for coins, once until the next restock.</summary>
[StoredAs("DrugDealerDeal")]
internal sealed class DrugDealerDeal
{
    [JsonProperty("reward")]
    public ItemReward Reward { get; private set; } = null!;

    [JsonProperty("index")]
    public int Index { get; private set; }

    [JsonProperty("requirement")]
    public ItemRequirement Requirement { get; private set; } = null!;

    [JsonProperty("item")]
    public IItem Item { get; private set; } = null!;

    [JsonProperty("has_bougth")]
    public bool HasBought { get; private set; }

    public void SetHasBought(bool hasBought) => HasBought = hasBought;

    public void ReplaceDeal(ItemReward reward, ItemRequirement requirement, IItem item, bool hasBought) =>
        (Reward, Requirement, Item, HasBought) = (reward, requirement, item, hasBought);

    public sealed class Factory
    {
        public DrugDealerDeal Create(IItem item, int quantity, int price, int index) =>
            new()
            {
                Reward = new(item.Id, quantity),
                Requirement = new(DrugDealerManager.SOFT_CURRENCY_ID, price),
                Item = item,
                Index = index,
            };
    }
}

/// <summary>One of the quantities in which a hired dealer offers what she has found.</summary>
/// <param name="ContractIndex">Its place among the offers, from 1.</param>
internal sealed record DrugDealerFetchItems(
    ItemReward Reward,
    ItemRequirement Requirement,
    IItem Item,
    int ContractIndex
)
{
    public sealed class Factory
    {
        public DrugDealerFetchItems Create(IItem item, int quantity, int price, int contractIndex) =>
            new(new(item.Id, quantity), new(DrugDealerManager.SOFT_CURRENCY_ID, price), item, contractIndex);
    }
}
