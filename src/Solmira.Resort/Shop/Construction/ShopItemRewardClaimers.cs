using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Shop.Construction;

/// <summary>What the claimers of the shop's buildings and of their owning limits share.</summary>
internal abstract class ShopClaimer<T>(T reward) : GrantClaimer<T>(reward)
    where T : Reward
{
    [Inject]
    protected readonly BuildingPersistence m_buildingPersistence = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    protected IShopItem? Find(int shopItemId, string warning)
    {
        var shopItem = m_shopItemManager.GetShopItemById(shopItemId);
        if (shopItem is null)
            Log.Warning(string.Format(warning, shopItemId));
        return shopItem;
    }

    /// <summary>Puts new buildings among the unplaced ones; false if their model is missing.</summary>
    protected bool Store(IShopItem shopItem, int quantity, int? level)
    {
        if (m_buildingService.GetBuildingModel(shopItem.BuildingId) is not { } model)
            return false;
        for (var i = 0; i < quantity; i++)
        {
            var building = m_buildingService.FetchBuilding(InstanceIds.New(), byShop: true, model.Key);
            if (level is not null)
                building.ForceImmediateBuildingUpgrade(level.Value);
            m_storageBuilding.AddBuildingToStorage(model.Id, building.Id);
        }
        return true;
    }

    protected void RaiseLimit(IShopItem shopItem, int quantity)
    {
        m_buildingPersistence.AddBonusBuildingsLimit(shopItem.Key, quantity);
        m_shopItemManager.SetupShopItemsPositions();
    }
}

internal sealed class ShopItemRewardClaimer(ShopItemReward reward) : ShopClaimer<ShopItemReward>(reward)
{
    protected override void OnClaim()
    {
        if (Find(Reward.ShopItemId, "Shop item id [{0}] on claim reward not found.") is { } shopItem)
            Store(shopItem, Reward.Quantity, Reward.Level);
    }
}

internal sealed class ShopItemAndAddLimitRewardClaimer(ShopItemAndAddLimitReward reward)
    : ShopClaimer<ShopItemAndAddLimitReward>(reward)
{
    protected override void OnClaim()
    {
        if (
            Find(Reward.ShopItemId, "Shop item [{0}] on claim reward not found.") is { } shopItem
            && Store(shopItem, Reward.Quantity, Reward.Level)
        )
            RaiseLimit(shopItem, Reward.Quantity);
    }
}

/// <summary>The reward's quantity is cut to what its cap leaves, which may be less than nothing.</summary>
internal sealed class AddShopItemLimitRewardClaimer(AddShopItemLimitReward reward)
    : ShopClaimer<AddShopItemLimitReward>(reward)
{
    protected override void OnClaim()
    {
        if (Find(Reward.ShopItemId, "Shop item [{0}] on claim ID not found.") is not { } shopItem)
            return;
        var granted = m_buildingPersistence.GetBonusBuildingLimit(shopItem.Key);
        Reward.Quantity = Math.Min(Reward.Quantity, Reward.LimitQuantity - granted);
        RaiseLimit(shopItem, Reward.Quantity);
    }
}
