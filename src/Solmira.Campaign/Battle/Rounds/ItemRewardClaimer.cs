using Solmira.Campaign.Battle.Progress;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Adds an item to the battle inventory: the bonus quantity on a stage's first win, and else the plain one.</summary>
internal sealed class ItemRewardClaimer(
    ItemReward reward,
    IItemManager items,
    StageManager stages,
    InventoryPersistence inventory
) : RewardClaimer<ItemReward>(reward)
{
    public override bool CanClaim() => Reward.Quantity > 0;

    protected override void OnClaim()
    {
        // The catalogue reports an unknown id, but answers it with its first item.
        var item = items.GetItem(Reward.ItemId);
        if (item.Id != Reward.ItemId)
            return;
        var isFirstWin = stages.GetStageRepeatedNumber(stages.GetStageKeyByReward(Reward)) == 1;
        inventory.AddItemToInventory(item.Key, isFirstWin ? Reward.BonusQuantity : Reward.Quantity);
    }

    protected override void OnForceClaim() => OnClaim();
}
