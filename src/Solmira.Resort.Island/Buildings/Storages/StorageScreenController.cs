using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Buildings.Storages;

/// <summary>The tabs of the storage screen.</summary>
internal enum StorageItemCategory
{
    Warehouse,
    Shed,
    Special,
}

internal interface IStorageScreenController : IScreenController
{
    /// <summary>The building that was tapped, and later that of the last tab which has one.</summary>
    IBuilding? Building { get; set; }
    bool HasBuilding { get; }
    string Title { get; }
    ItemType CurrentItemType { get; }
}

internal sealed class StorageScreenController(IBuilding? building = null) : IStorageScreenController
{
    public IBuilding? Building { get; set; } = building;
    public bool HasBuilding => Building is not null;
    public string Title => Building?.ModelKey ?? "Relic";

    public ItemType CurrentItemType =>
        Building?.ModelKey switch
        {
            null => ItemType.RELIC,
            StorageKeys.WAREHOUSE => ItemType.BUD,
            _ => ItemType.FACTORY_PRODUCT,
        };
}
