namespace Solmira.Resort.Economy.Storages;

/// <param name="Amount">What was asked for.</param>
/// <param name="TotalAmount">What is held afterwards.</param>
internal sealed record OnStorageAddItemSignal(
    IItem Item,
    int Amount,
    int TotalAmount,
    ActionType AnalyticsItemType,
    AnalyticsOrigin AnalyticsItemId,
    string DetailedOriginInfo
);

/// <inheritdoc cref="OnStorageAddItemSignal"/>
internal sealed record OnStorageRemoveItemSignal(
    IItem Item,
    int Amount,
    int TotalAmount,
    ActionType AnalyticsItemType,
    AnalyticsOrigin AnalyticsItemId,
    string DetailedOriginInfo
);

/// <summary>An amount has changed, by any road but <see cref="StorageManager.AddCurrency"/>.</summary>
internal sealed record OnStorageUpdateItemSignal(IItem Item);

internal sealed record OnStorageClearItemsSignal(ItemType ItemType);

/// <param name="RemainingDuration">In minutes.</param>
internal sealed record OnStorageRemoveCouponSignal(
    string CouponID,
    string BuildingID,
    int CargoShipLaneID,
    int RemainingDuration,
    string ProductID,
    int ProductQuantity,
    int BuildingLevel,
    int BuildingSlots
);

/// <summary>Fired by a feature that had to keep its goods.</summary>
internal sealed record OnStorageFullSignal(ItemType ItemType, ActionType Action);

internal sealed record OnStorageSellItemSignal;

/// <summary>Saved buildings that no longer fit the map have been put into storage.</summary>
internal sealed record OnStorageAddItemsByScenePersistenceSignal(
    int BuildingsInStorage,
    int BuildingsTotal,
    int BuildingsMoved,
    int BuildingsInMap
);
