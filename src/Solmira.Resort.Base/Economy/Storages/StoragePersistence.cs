using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Storages;

internal readonly record struct ItemQuantity(ItemType ItemType, int ItemId, int Quantity);

internal interface IStoragePersistence
{
    /// <summary>A copy of every saved amount.</summary>
    List<ItemQuantity> ItemsQuantity { get; }

    /// <summary>The items that the player has looked at in the storage screen.</summary>
    IReadOnlyList<int> ViewedItems { get; }

    void UpdateItemQuantity(ItemQuantity itemQuantity);

    void AddViewedItem(int id);
}

/// <summary>The player's own goods and money, also while they visit another's city.</summary>
[StoredAs("StoragePersistence")]
internal sealed class StoragePersistence : BasePersistable<StoragePersistence>, IStoragePersistence
{
    [Inject("PlayerLocalDataSaver")]
    private readonly ILocalDataSaver m_playerDataSaver = null!;

    [JsonProperty]
    private readonly OrderedDictionary<ItemType, OrderedDictionary<int, int>> m_items = [];

    [JsonProperty]
    private readonly List<int> m_viewedItems = [];

    public IReadOnlyList<int> ViewedItems => m_viewedItems;

    public List<ItemQuantity> ItemsQuantity =>
        [.. from kind in m_items from item in kind.Value select new ItemQuantity(kind.Key, item.Key, item.Value)];

    protected override ILocalDataSaver LocalDataSaver => m_playerDataSaver;

    public OrderedDictionary<int, int> GetItemsByType(ItemType type) =>
        m_items.TryGetValue(type, out var amounts) ? amounts : m_items[type] = [];

    public void UpdateItemQuantity(ItemQuantity itemQuantity)
    {
        // An item that has changed its kind in the catalogue must not be counted under both.
        foreach (var (kind, amounts) in m_items)
            if (kind != itemQuantity.ItemType)
                amounts.Remove(itemQuantity.ItemId);
        GetItemsByType(itemQuantity.ItemType)[itemQuantity.ItemId] = itemQuantity.Quantity;
        IsDirty = true;
    }

    public void AddViewedItem(int id)
    {
        m_viewedItems.Add(id);
        IsDirty = true;
    }
}
