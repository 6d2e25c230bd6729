using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private static readonly string[] s_limitedStorages = [StorageKeys.SHED, StorageKeys.WAREHOUSE];

    private void CheckStorage()
    {
        var storages = files.Table<Storage>("storage");
        Require(
            storages.Select(storage => storage.Key).Order().SequenceEqual(StorageKeys.Kinds.Keys.Order()),
            "the table of storages must have each of the six keys once"
        );
        storages.ForEach(CheckCapacity);
        Require(m_items is [{ Id: (int)ItemID.Soft_Currency }, ..], "item 1 must be the first row");
        foreach (var item in m_items)
        {
            RequireTexts($"item.{item.ItemType}.{item.Key}.", "description");
            if (s_limitedStorages.Contains(StorageManager.GetStorageKey(item.ItemType)))
                Require(item.BasePrice > 0, $"item {item.Key} is offered for sale without a price");
        }
        CheckCoupons();
        CheckRelics();
    }

    /// <summary>Nothing makes or sells a relic.</summary>
    private void CheckRelics()
    {
        var given = files
            .Table<PlayerLevel>("level up")
            .SelectMany(level => level.Rewards)
            .Concat(files.Table<NeighborhoodModel>("neighborhood").SelectMany(land => land.Rewards))
            .Concat(m_quests.SelectMany(quest => quest.Rewards))
            .OfType<ItemReward>()
            .Select(reward => reward.ItemId)
            .ToHashSet();
        foreach (var relic in m_items.Where(item => item.ItemType == ItemType.RELIC))
            Require(given.Contains(relic.Id), $"nothing gives the relic {relic.Key}");
    }

    private void CheckCapacity(Storage storage)
    {
        if (!s_limitedStorages.Contains(storage.Key))
        {
            Require(
                storage is { IsUnlimited: true, StorageCapacityByLevel.Count: 0 },
                $"storage {storage.Key} must be unlimited, without capacities"
            );
            return;
        }
        Require(
            storage is { BuildingId: not null, ModifierPrice: > 0 } && storage.GetStorageCapacityByLevel(0) > 0,
            $"storage {storage.Key} needs a building, a selling factor and a capacity from level 0"
        );
        Require(
            files
                .Table<BuildingModel>("building")
                .Exists(model => model.Key == storage.Key && model.SharedInstanceId != Guid.Empty),
            $"storage {storage.Key} needs a building model with a shared instance id"
        );
    }

    private void CheckCoupons()
    {
        var coupons = files.Table<CouponData>("coupon");
        foreach (var id in Enum.GetValues<ItemID>().Where(id => $"{id}".EndsWith("_Coupom")))
        {
            var key = $"{id}".ToLowerInvariant();
            Require(
                m_items.Exists(item => item.Id == (int)id && item.Key == key && item.ItemType == ItemType.COUPOM),
                $"item {(int)id} must be the coupon {key}"
            );
            Require(
                coupons.Exists(coupon => coupon.ItemId == id && coupon.RequiredAmount > 0),
                $"coupon {key} needs a row with a required amount"
            );
        }
    }
}
