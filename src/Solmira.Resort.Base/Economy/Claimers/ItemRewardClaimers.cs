using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Economy.Claimers;

/// <summary>Puts items into the city's storage, room or not. A loot box is rolled and opened as one gift.</summary>
internal sealed class ItemRewardClaimer(
    ItemReward reward,
    IItemManager items,
    StorageManager storage,
    LootBoxService lootBoxes,
    LootBoxInfo.Factory gifts
) : GrantClaimer<ItemReward>(reward)
{
    public override bool CanClaim() => Reward.Quantity > 0 && storage.HasCapacity(Reward.ItemId, Reward.Quantity);

    protected override void OnClaim()
    {
        if (items.FindItem(Reward.ItemId) is { } item && LootBoxService.IsLootbox(item.ItemType))
            lootBoxes.AddLootBoxInQueue(gifts.Create(item.Key, lootBoxes.GetLootBox(item.Id).Roll(), null, true));
        else
            storage.AddItem(Reward.ItemId, Reward.Quantity, Info.AnalyticsItemType, Info.AnalyticsItemId, true, Detail);
    }
}

/// <summary>Lays items on the map for the player to pick up. It has to be asked for by its class.</summary>
internal sealed class ItemDropRewardClaimer(
    ItemReward reward,
    IItemManager items,
    ItemDropService drops,
    LootBoxService lootBoxes
) : GrantClaimer<ItemReward>(reward)
{
    protected override void OnClaim()
    {
        if (items.FindItem(Reward.ItemId) is not { } item)
            Log.Error($"[{nameof(ItemDropRewardClaimer)}] Id {Reward.ItemId} not found");
        else if (LootBoxService.IsLootbox(item.ItemType))
            lootBoxes.CreateLootBoxDrop(item.Id, Info.PositionDrop);
        else
            drops.CreateItemDrop(
                item,
                Reward.Quantity,
                Info.PositionDrop,
                Info.AnalyticsItemType,
                Info.AnalyticsItemId,
                hasTime: true
            );
    }

    protected override void OnForceClaim() { }
}
