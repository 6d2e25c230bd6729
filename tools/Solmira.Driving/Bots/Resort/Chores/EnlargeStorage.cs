using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Enlarges the shed and the warehouse as soon as their materials, or a coupon, allow.</summary>
internal sealed class EnlargeStorage(GameDriver game, Plan plan) : IChore
{
    private static readonly (string Key, ItemType Kind, ItemID Coupon)[] s_storages =
    [
        (StorageKeys.SHED, ItemType.FACTORY_PRODUCT, ItemID.Shed_Upgrade_Coupom),
        (StorageKeys.WAREHOUSE, ItemType.BUD, ItemID.Warehouse_Upgrade_Coupom),
    ];

    public bool TryDo()
    {
        if (
            s_storages.Select(storage => game.BuildingOf(storage.Key)).FirstOrDefault(one => one.IsUpgrading) is
            { } rising
        )
            return TryFinish(rising);
        foreach (var (key, kind, coupon) in s_storages)
        {
            var hasCoupon = game.Storage.GetItemAmount((int)coupon) > 0;
            if (
                game.BuildingOf(key).CurrentUpgradeRequirements is not { } cost
                || !(hasCoupon || plan.Savings.Allow(cost, game.IsAskedFor(key)))
            )
                continue;
            game.OpenStorageOf(kind);
            game.Tap("StorageScreen/Upgrade");
            game.Tap(hasCoupon ? "UpgradeBuildingScreen/Coupon" : "UpgradeBuildingScreen/Upgrade");
            game.Wait(0.5);
            return true;
        }
        return false;
    }

    private bool TryFinish(IBuilding storage)
    {
        if (!storage.IsUpgradeComplete)
            return false;
        game.TapBuilding(game.BuildingOf("storage_placebo"));
        game.Until(() => !storage.IsUpgrading, 2);
        return true;
    }
}
