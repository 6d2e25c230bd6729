/*
 * Works out how much room a kind's storage has, which callers ask about before adding. Capacity
 * follows the building's level unless an override for buds or factory products is on, and the room
 * left is that capacity less everything in the shared storage. IgnoreCapacity makes both
 * HasCapacity checks pass before they look at anything else.
 */
namespace Solmira.Resort.Economy.Storages;

// All kinds that share a storage share its room.
internal sealed partial class StorageManager
{
    public bool IgnoreCapacity { get; set; }
    public bool ShouldOverrideBudStorageSize { get; set; }
    public int BudStorageOverrideSize { get; set; }
    public bool ShouldOverrideFactoryProductStorageSize { get; set; }
    public int FactoryProductStorageOverrideSize { get; set; }

    /// <summary>
    /// The first arm has to stay first: it returns 0 for a kind without a storage, ahead of the
    /// overrides, and keeps the indexer in the last arm from throwing.
    /// </summary>
    public int GetStorageCapacity(ItemType type) =>
        type switch
        {
            _ when !TypeExistsInStorages(type) => 0,
            ItemType.FACTORY_PRODUCT when ShouldOverrideFactoryProductStorageSize => FactoryProductStorageOverrideSize,
            ItemType.BUD when ShouldOverrideBudStorageSize => BudStorageOverrideSize,
            _ => m_storages[type].GetStorageCapacity(),
        };

    public int GetStorageCapacityByLevel(ItemType type, int level) =>
        m_storages.GetValueOrDefault(type)?.GetStorageCapacityByLevel(level) ?? 0;

    /// <summary>Everything in the kind's storage.</summary>
    public int GetTotalByType(ItemType type) => m_storages.GetValueOrDefault(type)?.GetTotalAmount() ?? 0;

    /// <summary>The items of just this kind.</summary>
    public int GetCorrectedTotalByType(ItemType type) =>
        GetCorrectedItemsId(type).Sum(id => m_storages[type].GetItemAmount(id));

    /// <summary>
    /// An overfull storage has no room rather than negative room: capacity 50 with 60 held gives 0.
    /// </summary>
    public int GetCapacityLeft(ItemType type) => Math.Max(0, GetStorageCapacity(type) - GetTotalByType(type));

    /// <summary>
    /// An unknown id is logged and has no room, unless capacity is ignored.
    /// </summary>
    public bool HasCapacity(int itemId, int quantity) =>
        IgnoreCapacity || (FindItem(itemId, nameof(HasCapacity)) is { } item && HasCapacity(item.ItemType, quantity));

    /// <summary>A loot box needs no room.</summary>
    public bool HasCapacity(ItemType type, int quantity) =>
        IgnoreCapacity
        || !ShouldStorageItem(type)
        || m_storages.GetValueOrDefault(type) is { IsUnlimited: true }
        || GetCapacityLeft(type) >= quantity;
}
