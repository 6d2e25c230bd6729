/*
 * Reads and changes the amounts that the player holds. Adds and removals by id look up the
 * catalogue item, then go through Add or Remove, which change the storage of the item's kind and
 * write the new total to the save through Record. Signals follow only after that, so a listener
 * that asks for the amount gets the new one. An add or removal whose id is unknown, or whose kind
 * has no storage, is logged and changes nothing. The two infinite flags affect what is reported
 * and whether RemoveItem takes anything, while adds still count.
 */
namespace Solmira.Resort.Economy.Storages;

internal sealed partial class StorageManager
{
    private const int COINS = (int)ItemID.Soft_Currency;
    private const int GEMS = (int)ItemID.Hard_Currency;

    public bool IsSoftCurrencyInfinite { get; set; }
    public bool IsHardCurrencyInfinite { get; set; }

    public int GetItemAmount(int id)
    {
        if (FindItem(id, nameof(GetItemAmount)) is not { } item)
            return 0;
        // An infinite purse reports int.MaxValue while the stored amount stays untouched, so the
        // real balance shows again once the flag is off.
        if (m_storages.TryGetValue(item.ItemType, out var storage))
            return IsInfinite(id) ? int.MaxValue : storage.GetItemAmount(id);
        Log.Error("[StorageManager]:[GetItemAmount]: type not exist");
        return 0;
    }

    public void AddItem(
        int id,
        int amount,
        ActionType action,
        AnalyticsOrigin origin,
        bool fireSignal = true,
        string detailedOrigin = ""
    )
    {
        if (FindItem(id, nameof(AddItem)) is { } item)
            AddItem(item, amount, action, origin, fireSignal, detailedOrigin);
    }

    /// <summary>
    /// Passing false for fireSignal holds back only the add signal; the update signal still goes
    /// out once the amount is stored.
    /// </summary>
    public void AddItem(
        IItem item,
        int amount,
        ActionType action,
        AnalyticsOrigin origin,
        bool fireSignal = true,
        string detailedOrigin = ""
    )
    {
        if (Add(item, amount, action, origin, fireSignal, detailedOrigin))
            m_signalBus.Fire(new OnStorageUpdateItemSignal(item));
    }

    public void AddSoftCurrency(
        int amount,
        ActionType action,
        AnalyticsOrigin origin,
        bool fireSignal = true,
        string detailedOrigin = ""
    ) => AddCurrency(COINS, amount, action, origin, fireSignal, detailedOrigin);

    public void AddHardCurrency(
        int amount,
        ActionType action,
        AnalyticsOrigin origin,
        bool fireSignal = true,
        string detailedOrigin = ""
    ) => AddCurrency(GEMS, amount, action, origin, fireSignal, detailedOrigin);

    public void AddCurrency(
        int id,
        int amount,
        ActionType action,
        AnalyticsOrigin origin,
        bool fireSignal = true,
        string detailedOrigin = ""
    )
    {
        // The result of Add is dropped, so no update signal follows, and fireSignal alone decides
        // whether listeners hear of the change.
        if (FindItem(id, nameof(AddCurrency)) is { } item)
            Add(item, amount, action, origin, fireSignal, detailedOrigin);
    }

    /// <summary>Taking more than is held leaves none.</summary>
    public void RemoveItem(int id, int amount, ActionType action, AnalyticsOrigin origin, string detailedOrigin = "")
    {
        // For an infinite currency the whole call is skipped, so neither the save nor the signals
        // are touched.
        if (!IsInfinite(id))
            RemoveCurrency(id, amount, action, origin, detailedOrigin);
    }

    public void RemoveSoftCurrency(int amount, ActionType action, AnalyticsOrigin origin, string detailedOrigin = "") =>
        RemoveCurrency(COINS, amount, action, origin, detailedOrigin);

    public void RemoveHardCurrency(int amount, ActionType action, AnalyticsOrigin origin, string detailedOrigin = "") =>
        RemoveCurrency(GEMS, amount, action, origin, detailedOrigin);

    /// <summary>Like <see cref="RemoveItem"/>, but it also takes from a purse that is infinite.</summary>
    public void RemoveCurrency(
        int id,
        int amount,
        ActionType action,
        AnalyticsOrigin origin,
        string detailedOrigin = ""
    )
    {
        if (FindItem(id, nameof(RemoveItem)) is not { } item || !Remove(item, amount))
            return;
        // Amount is what was asked for, not what was taken: with 3 held and 5 asked for, the
        // signal carries 5 and a total of 0. For a purse that is infinite the total is
        // int.MaxValue.
        m_signalBus.Fire(
            new OnStorageRemoveItemSignal(item, amount, GetItemAmount(id), action, origin, detailedOrigin)
        );
        m_signalBus.Fire(new OnStorageUpdateItemSignal(item));
    }

    /// <summary>The parameters after the detail only say, for analytics, what the coupon was used on.</summary>
    public void RemoveCoupon(
        int id,
        int amount,
        ActionType action,
        AnalyticsOrigin origin,
        string buildingID,
        string detailedOrigin = "",
        int cargoShipLaneID = -1,
        int remaingDurationMinutes = -1,
        string productID = "",
        int productQuantity = -1,
        int buildingLevel = -999,
        int buildingSlots = -1
    )
    {
        // RemoveItem reports nothing back, so the kind and its storage are checked first;
        // otherwise the coupon signal could follow a removal that was refused.
        if (m_itemManager.FindItem(id) is not { ItemType: ItemType.COUPOM } || !TypeExistsInStorages(ItemType.COUPOM))
        {
            Log.Error("[StorageManager]:[RemoveCoupon]: type is not coupon");
            return;
        }
        RemoveItem(id, amount, action, origin, detailedOrigin);
        m_signalBus.Fire(
            new OnStorageRemoveCouponSignal(
                $"{id}",
                buildingID,
                cargoShipLaneID,
                remaingDurationMinutes,
                productID,
                productQuantity,
                buildingLevel,
                buildingSlots
            )
        );
    }

    /// <summary>Fires no signal.</summary>
    public void RemoveEventItem(IItem item, int quantity) => Remove(item, quantity);

    /// <summary>Empties the kind's whole storage, with all the other kinds in it.</summary>
    public void ClearStorage(ItemType type)
    {
        if (!m_storages.TryGetValue(type, out var storage))
            return;
        // The save is zeroed before the storage is emptied, because the ids come from the storage.
        // Afterwards the list would be empty and the old amounts would return at the next load.
        foreach (var id in storage.GetItemsId())
            Record(m_itemManager.GetItem(id), 0);
        storage.ClearStorage();
        // Listeners are told kind by kind: clearing BUD also empties EPIC_BUD, so two signals go
        // out.
        foreach (var kind in GetItemTypesByStorage(storage.Key))
            m_signalBus.Fire(new OnStorageClearItemsSignal(kind));
    }

    private bool IsInfinite(int id) =>
        (id == COINS && IsSoftCurrencyInfinite) || (id == GEMS && IsHardCurrencyInfinite);

    private IItem? FindItem(int id, string operation)
    {
        var item = m_itemManager.FindItem(id);
        if (item is null)
            Log.Error($"[{nameof(StorageManager)}][{operation}] Id {id} not found");
        return item;
    }

    /// <summary>
    /// Returns false only if the kind has no storage. Room is not checked here, so callers must ask
    /// HasCapacity beforehand.
    /// </summary>
    private bool Add(IItem item, int amount, ActionType action, AnalyticsOrigin origin, bool fireSignal, string detail)
    {
        if (!m_storages.TryGetValue(item.ItemType, out var storage))
        {
            Log.Warning("[StorageManager]:[AddItem]: type not exist");
            return false;
        }
        // The storage returns the new total, capped at int.MaxValue: 2,147,483,000 held plus 1,000
        // gives 2,147,483,647.
        Record(item, storage.AddItem(item.Id, amount));
        if (fireSignal)
            m_signalBus.Fire(new OnStorageAddItemSignal(item, amount, GetItemAmount(item.Id), action, origin, detail));
        return true;
    }

    /// <summary>
    /// The amount stops at zero, and an id that was never held also counts as success. Signals are
    /// left to the caller, which lets RemoveEventItem stay silent.
    /// </summary>
    private bool Remove(IItem item, int amount)
    {
        if (!m_storages.TryGetValue(item.ItemType, out var storage))
        {
            Log.Error($"[StorageManager]:[RemoveItem]: type -> {item.ItemType} not exist");
            return false;
        }
        Record(item, storage.RemoveItem(item.Id, amount));
        return true;
    }

    /// <summary>
    /// Takes the total now held, not the change, since the persistence overwrites the saved amount.
    /// </summary>
    private void Record(IItem item, int amount) =>
        m_persistence.UpdateItemQuantity(new(item.ItemType, item.Id, amount));
}
