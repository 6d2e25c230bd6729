namespace Solmira.Resort.Economy.Drops;

/// <summary>Not fired for a drop that is restored from the save.</summary>
internal sealed record OnItemDroppedSignal(IItemDrop ItemDrop);

/// <summary>It has been collected, or has vanished.</summary>
internal sealed record OnItemDropFinishedSignal(IItemDrop ItemDrop);

/// <inheritdoc cref="OnItemDroppedSignal"/>
internal sealed record OnLootBoxDroppedSignal(ILootBoxDrop LootBoxDrop);

internal sealed record OnLootBoxDropFinishedSignal(ILootBoxDrop LootBoxDrop);

/// <summary>Asks the buildings of a model to drop an item beside them.</summary>
internal sealed record DropItemRewardFromBuildingSignal(
    ItemReward Reward,
    int BuildingId,
    ActionType AnalyticsItemType,
    AnalyticsOrigin AnalyticsItemId,
    bool HasTime
);
