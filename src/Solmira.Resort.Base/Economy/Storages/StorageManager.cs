using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Economy.Storages;

/// <summary>
/// What the player owns in the city, money included. It refuses nothing: whoever hands out goods asks
/// <see cref="HasCapacity(int, int)"/> first, and whoever charges asks the requirement service.
/// </summary>
internal sealed partial class StorageManager : IOnLoadComplete
{
    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IStoragePersistence m_persistence = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly Dictionary<ItemType, Storage> m_storages = [];
    private List<CouponData> m_coupons = [];

    /// <summary>The goods of an event that is over have been taken away, which no signal tells.</summary>
    public event Action? EventItemsRemoved;

    public IReadOnlyList<int> ViewedItems => m_persistence.ViewedItems;

    /// <summary>Empty for a loot box.</summary>
    public static string GetStorageKey(ItemType type) =>
        StorageKeys.Kinds.FirstOrDefault(storage => storage.Value.Contains(type)).Key ?? "";

    public static IReadOnlyList<ItemType> GetItemTypesByStorage(string storageKey) =>
        StorageKeys.Kinds.GetValueOrDefault(storageKey, []);

    public static bool ShouldStorageItem(ItemType type) => type is not (ItemType.LOOT_BOX or ItemType.TOOLS_LOOTBOX);

    public void Initialize(
        List<Storage> storages,
        List<CouponData> couponDatas,
        Func<string, IHasLevel?> buildingProvider
    )
    {
        m_coupons = couponDatas;
        foreach (var (key, kinds) in StorageKeys.Kinds)
        {
            var storage =
                storages.FindLast(row => row.Key == key)
                ?? throw new InvalidDataException($"[StorageManager] The storage \"{key}\" is missing.");
            storage.SetBuilding(storage.BuildingId is null ? null : buildingProvider(key));
            foreach (var kind in kinds)
                m_storages[kind] = storage;
        }
        m_persistence.ItemsQuantity.ForEach(Restore);
        m_eventManager.OnEventFinished -= UpdateItemsByEvent;
        m_eventManager.OnEventFinished += UpdateItemsByEvent;
    }

    public void OnLoadComplete() => UpdateItemsByEvent(null);

    /// <summary>Takes away the goods of all events that are not running.</summary>
    public void UpdateItemsByEvent(IEvent? finished)
    {
        foreach (var (_, id, quantity) in m_persistence.ItemsQuantity)
        {
            if (
                quantity <= 0
                || m_itemManager.FindItem(id) is not { EventId.Length: > 0 } item
                || m_eventManager.IsCurrentEvent(item.EventId)
            )
                continue;
            RemoveEventItem(item, quantity);
            EventItemsRemoved?.Invoke();
        }
    }

    public Storage? GetStorage(ItemType type)
    {
        if (!m_storages.TryGetValue(type, out var storage))
            Log.Warning($"Storage for {type} not Found On Scene");
        return storage;
    }

    public bool TypeExistsInStorages(ItemType type) => m_storages.ContainsKey(type);

    /// <summary>What there is some of in the kind's storage, whatever its own kind.</summary>
    public int[] GetItemsId(ItemType type) => m_storages.GetValueOrDefault(type)?.GetItemsId() ?? [];

    /// <summary>The items of just this kind that have ever been stored.</summary>
    public int[] GetCorrectedItemsId(ItemType type) =>
        [
            .. m_storages
                .GetValueOrDefault(type)
                ?.StorageData.Keys.Where(id => m_itemManager.GetItem(id).ItemType == type)
                ?? [],
        ];

    public CouponData? GetCouponDataByItemId(int id)
    {
        var coupon = m_coupons.Find(row => (int)row.ItemId == id);
        if (coupon is null)
            Log.Warning($"There is no data for coupon id {(ItemID)id}");
        return coupon;
    }

    public void AddViewedItem(int itemID) => m_persistence.AddViewedItem(itemID);

    // What has left the catalogue stays in the save, for the day that it comes back.
    private void Restore(ItemQuantity saved)
    {
        if (m_itemManager.FindItem(saved.ItemId) is { } item && m_storages.TryGetValue(item.ItemType, out var storage))
            storage.SetItem(item.Id, saved.Quantity);
        else
            Log.Warning($"[StorageManager] Storage for item type {saved.ItemType} and id {saved.ItemId} not found");
    }
}
