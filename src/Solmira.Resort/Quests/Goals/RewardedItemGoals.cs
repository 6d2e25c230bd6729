using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Quests.Goals;

/// <summary>Counts an item among the rewards of one place. Relics that the place can no longer give are a gift.</summary>
internal abstract class CollectItemFromBuildingsGoal<TSignal>(GoalType type) : ItemGoal<TSignal>(type)
    where TSignal : RewardClaimedSignal
{
    [Inject]
    protected readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    /// <summary>How many of the relic the place still has to give; null if it is not limited.</summary>
    protected virtual int? RelicsLeft => null;

    protected override bool Accepts(TSignal signal) => signal.Reward is ItemReward reward && reward.ItemId == Item.Id;

    protected override int AmountOf(TSignal signal) => ((ItemReward)signal.Reward).Quantity;

    protected override void StartRetroactiveStatus()
    {
        if (Item.ItemType != ItemType.RELIC || Quantity - DoneQuantity - RelicsLeft is not (> 0 and var missing))
            return;
        m_storageManager.AddItem(Item, missing, ActionType.RetroactiveGoal, AnalyticsOrigin.Quest);
        SetProgress(DoneQuantity + missing);
    }
}

[StoredAs("TradingPostCollectItemGoal")]
internal sealed class TradingPostCollectItemGoal()
    : CollectItemFromBuildingsGoal<TradingPostRewardClaimedSignal>(GoalType.TRADING_POST_COLLECT_ITEM)
{
    [Inject]
    private readonly ItemGeneratorManager m_generatorManager = null!;

    [Inject]
    private readonly ItemGeneratorPersistence m_generatorPersistence = null!;

    protected override int? RelicsLeft =>
        m_generatorManager
            .ItemGenerators.Where(generator =>
                generator.ItemId == Item.Id
                && generator.MinLevel <= m_playerManager.CurrentLevel
                && m_playerManager.CurrentLevel <= generator.MaxLevel
            )
            .Sum(generator =>
                Math.Max(0, generator.MaxQuantity - m_generatorPersistence.GetItemGeneratorUsedQuantity(generator))
            );
}

[StoredAs("CargoShipCollectItemGoal")]
internal sealed class CargoShipCollectItemGoal()
    : CollectItemFromBuildingsGoal<CargoShipRewardClaimedSignal>(GoalType.CARGO_SHIP_COLLECT_ITEM)
{
    [Inject]
    private readonly ICargoShipDealOverridePersistence m_overridePersistence = null!;

    [Inject]
    private readonly CargoShipService m_cargoShipService = null!;

    protected override int? RelicsLeft =>
        (
            from lane in m_overridePersistence.DealsGuidsToCompleteByLane
            from guid in lane.Value
            let deal = m_cargoShipService.GetCargoShipDealOverride(lane.Key, guid)
            where deal?.PlayerLevel <= m_playerManager.CurrentLevel
            select deal.GetItemRewardByItemID(Item.Id)?.Quantity ?? 0
        ).Sum();
}

[StoredAs("StoragesCollectItemGoal")]
internal sealed class StoragesCollectItemGoal()
    : CollectItemFromBuildingsGoal<StoragesRewardClaimedSignal>(GoalType.STORAGES_COLLECT_ITEM);
