using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Levels;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Post;

/// <summary>Makes, replaces and removes the post's deals; <see cref="TradeDealService"/> says when.</summary>
internal sealed partial class TradeDealManager
{
    [Inject]
    private readonly TradeDealPersistence m_persistence = null!;

    [Inject]
    private readonly TradeDeal.Factory m_tradeDealFactory = null!;

    [Inject]
    private readonly TradeDealService m_tradeDealService = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IProducers m_producers = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public IReadOnlyList<Deal> AllDeals => m_persistence.AllDeals;
    public float BoosterAdMultipler { get; private set; }

    public void Init(
        List<DispensaryMilestonesData> dispensaryMilestonesData,
        List<DispensaryMilestonesRewardsData> dispensaryMilestonesRewardsData
    )
    {
        BoosterAdMultipler = m_settings.Get("", "trade_deal_ad_booster_multiplier", 1.5f);
        InitMilestones(dispensaryMilestonesData, dispensaryMilestonesRewardsData);
        m_signalBus.Subscribe<OnPlayerLevelUpSignal>(ClearOutdatedMilestonesOnLevelUp);
        m_signalBus.Subscribe<OnBuildingPowerupUpgradeSignal>(OnBuildingPowerupUpgrade);
    }

    /// <param name="index">Its slot, or -1 for the end of the row.</param>
    public void CreateRandom(int visitorId, TradeLane? tradeLane, int index) =>
        m_signalBus.Fire(new OnTradeDealCreatedSignal(m_tradeDealFactory.Create(visitorId, tradeLane, index)));

    public void ReplaceTradeDeal(
        int actorId,
        List<Reward> rewards,
        List<Requirement> requirements,
        int duration,
        int itemGeneratorId,
        int itemGeneratorQuantity,
        int index,
        bool hasAdBoost
    )
    {
        var deal = m_tradeDealFactory.Create(
            actorId,
            rewards,
            requirements,
            duration,
            itemGeneratorId,
            itemGeneratorQuantity,
            index,
            hasAdBoost
        );
        if (m_persistence.ReplaceDeal(deal))
            m_signalBus.Fire(new OnTradeDealCreatedSignal(deal));
    }

    public void Finish(TradeDeal? tradeDeal, bool wasCompleted)
    {
        if (tradeDeal is null)
        {
            Log.Error($"{new ArgumentNullException(nameof(tradeDeal))}");
            return;
        }
        m_persistence.RemoveActorDeal(tradeDeal);
        if (wasCompleted)
            m_persistence.AddCompletedDeal(m_playerManager.CurrentLevel);
        m_signalBus.Fire(new OnTradeDealFinishedSignal(tradeDeal, wasCompleted));
    }

    /// <summary>Appends the deals of an older save, the last one first.</summary>
    public void MigrateActiveDeals()
    {
        while (m_persistence.ActiveActorDeals is [.., var old])
        {
            m_persistence.RemoveActiveActorDeal(old);
            m_persistence.AddActorDeal(
                m_tradeDealFactory.Create(
                    old.ActorId,
                    old.Rewards,
                    old.Requirements,
                    old.DurationToUnlockSeconds,
                    old.ItemGeneratorId,
                    itemGeneratorQuantity: 0,
                    index: -1,
                    old.HasAdBooster
                )
            );
        }
    }

    public void SpeedUpSkipableDeal(SkipableDeal skipableDeal)
    {
        m_persistence.SpeedUpSkipableDeal(skipableDeal);
        m_signalBus.Fire(new OnSpeedUpDealSignal(skipableDeal));
    }

    public void RemovedSkipableDeal(SkipableDeal skipableDeal) => m_persistence.RemoveSkipableDeal(skipableDeal);

    public int GetCompletedDealsQuantityByPlayerLevel(int level) =>
        m_persistence.CompletedDealsByLevel.GetValueOrDefault(level);

    /// <summary>The reward as it would be paid now.</summary>
    public Reward GetPaidReward(TradeDeal deal, Reward reward) =>
        GetDealRewardWithAdMultiplier(deal, reward) switch
        {
            ItemReward { ItemId: (int)ItemID.Soft_Currency } coins => new ItemReward(
                coins.ItemId,
                m_eventManager.MultiplySoftCurrency(coins.Quantity)
            ),
            var other => other,
        };

    /// <summary>The booster raises coins and experience.</summary>
    public Reward GetDealRewardWithAdMultiplier(TradeDeal deal, Reward reward) =>
        reward switch
        {
            _ when !deal.HasAdBooster => reward,
            ItemReward { ItemId: (int)ItemID.Soft_Currency } coins => new ItemReward(
                coins.ItemId,
                Boosted(coins.Quantity)
            ),
            ExperienceReward experience => new ExperienceReward(Boosted(experience.Quantity)),
            _ => reward,
        };

    /// <summary>A deal may still hold experience from before the player's last level, which no longer takes any.</summary>
    public bool IsShownReward(Reward reward) =>
        reward is ItemReward || (reward is ExperienceReward && !m_playerManager.IsXpBlock);

    private int Boosted(int quantity) => (int)(BoosterAdMultipler * quantity);

    private void OnBuildingPowerupUpgrade(OnBuildingPowerupUpgradeSignal signal)
    {
        if (signal.PowerupType != PowerupType.GainSoftCurrency)
            return;
        var (factory, lane) = (signal.Building.Key, m_tradeDealService.TradingPostTradeLane());
        foreach (var deal in AllDeals.OfType<TradeDeal>().Where(AsksForItsGoods).ToList())
            if (lane?.GetNewRewardsWithBonus(deal.Requirements, deal.Rewards, factory, signal.Multiplier) is { } raised)
                ReplaceTradeDeal(
                    deal.VisitorId,
                    raised,
                    deal.Requirements,
                    deal.DurationToUnlockSeconds,
                    deal.ItemGeneratorId,
                    deal.ItemGeneratorQuantity,
                    deal.Index,
                    deal.HasAdBooster
                );

        bool AsksForItsGoods(TradeDeal deal) =>
            deal
                .Requirements.OfType<ItemRequirement>()
                .Any(one => m_producers.GetFactoryKeyByItem(one.ItemId) == factory);
    }
}
