using Newtonsoft.Json;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Trade.Lanes;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Resort.Trade.Ships;

[StoredAs("CargoShip")]
internal sealed class CargoShip : ICargoShip
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, Reward> m_eventTokens = [];

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly ICargoShipBuilder m_builder = null!;

    [Inject]
    private readonly CargoShipManager m_manager = null!;

    [Inject]
    private readonly CargoShipService m_service = null!;

    [Inject]
    private readonly ICargoShipDealOverridePersistence m_designerDeals = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly TimeManager m_timeManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    private Reward? m_givenReward;
    private bool m_isSubscribed;

    [JsonProperty("cargo_ship_key")]
    public string CargoShipKey { get; private set; } = "";

    [JsonProperty("cargo_ship_build_key")]
    public string CargoShipBuildingKey { get; private set; } = "";

    [JsonProperty("is_unlocked")]
    public bool IsUnlocked { get; private set; }

    [JsonProperty("cargo_ship_deal")]
    public ICargoShipDeal? CargoShipDeal { get; private set; }

    /// <summary>The seconds that a designer deal fixes; below 1, the lane's table decides.</summary>
    [JsonProperty("cooldown")]
    public int Cooldown { get; private set; }

    [JsonProperty("can_collect_token_reward")]
    public bool CanCollectTokens { get; private set; }

    public int LaneIndex { get; private set; }
    public Dictionary<string, Reward> EventTokens => m_eventTokens;
    public TradeLane CargoShipTradeLane => field ??= m_builder.GetCargoShipTradeLane(CargoShipKey);
    public List<CargoShipDeliverytime>? CargoShipDeliverytime =>
        field ??= m_builder.GetCargoShipDeliverytimes(CargoShipKey);

    public double ModifierPrice => CargoShipTradeLane.Constants[0];
    public double ModifierXp => CargoShipTradeLane.Constants[1];
    public bool CanFinishDeal => CargoShipDeal?.Rewards?.All(crate => crate.IsClaim) ?? false;
    public bool IsUnderWay => GetCooldown() > m_timeManager.UtcNow;

    public TimeSpan VoyageTime =>
        TimeSpan.FromSeconds(
            (Cooldown >= 1 ? Cooldown : CalculateCooldown())
                * m_powerupManager.GetActivePowerupMultiplier(CargoShipBuildingKey, PowerupType.DecreaseTime, LaneIndex)
        );

    /// <summary>How analytics name a lane.</summary>
    public static string DetailedOrigin(ICargoShip ship) => $"Trade Lane Key: {ship.CargoShipKey}";

    public void SetLaneIndex(int index) => LaneIndex = index;

    public void SetCargoShipDeal(ICargoShipDeal? deal) => CargoShipDeal = deal;

    public void SetCooldown(int cooldown) => Cooldown = cooldown;

    public void CanCollectTokenReward(bool canCollect) => CanCollectTokens = canCollect;

    public PlayerLevelRequirement? GetPlayerLevelRequirement() =>
        CargoShipTradeLane.UnlockRequirements.OfType<PlayerLevelRequirement>().FirstOrDefault();

    public bool IsAboveLevelRequirement() => m_playerManager.CurrentLevel >= (GetPlayerLevelRequirement()?.Level ?? 0);

    public bool CanUnlock() =>
        m_requirementService.CanConsumeCollection(CargoShipTradeLane.UnlockRequirements, RequirementAnalyticsInfo.None);

    public void Unlock(bool isDebug)
    {
        if (!isDebug)
            m_requirementService.ConsumeCollection(
                CargoShipTradeLane.UnlockRequirements,
                new RequirementAnalyticsInfo(ActionType.Upgrade, AnalyticsOrigin.CargoShip, DetailedOrigin(this))
            );
        IsUnlocked = true;
    }

    public void CompleteRequirement(ICargoShipDealRequirement requirement, bool isDebug)
    {
        if (isDebug)
            requirement.FreeDelivery();
        else
            requirement.Deliver();
    }

    public bool CanCompleteDeal() => CargoShipDeal is { IsDone: false, CanComplete: true, TimeToComplete: null };

    public void CompleteDeal(int shipIndex)
    {
        m_signalBus.Fire(new OnCargoShipCompleteSignal(this));
        m_iapService.IncreasePiggyBankReward(PiggyBankRewardType.SendCargoShip);
        RefreshTimeToComplete();
    }

    public void RefreshTimeToComplete() => CargoShipDeal?.TimeToComplete = m_timeManager.UtcNow + VoyageTime;

    public void SkipCooldown() => CargoShipDeal?.TimeToComplete = m_timeManager.UtcNow;

    public DateTime? GetCooldown() => CargoShipDeal?.TimeToComplete;

    public int GetCooldownAsSeconds(Guid guid, string laneKey) =>
        m_builder.GetCargoShipDealOverrideCooldown(guid, laneKey);

    public float CalculateCooldown()
    {
        if (m_timeManager.ShouldOverrideTimers)
            return m_timeManager.GeneralTimeOverride;
        if (CargoShipDeliverytime is null)
            Log.Warning($"[CargoShip] The lane '{CargoShipKey}' has no delivery times.");
        var rows = CargoShipDeliverytime?.OrderBy(row => row.Level).ToList() ?? [];
        return (rows.FindLast(row => row.Level <= m_playerManager.CurrentLevel) ?? rows.FirstOrDefault())?.DeliveryTime
            ?? 0;
    }

    public bool CanCollectReward() => GetCooldown() <= m_timeManager.UtcNow;

    // A lane that cannot pay leaves them open, so that the voyage is still owed once it can.
    public void SetRewards() =>
        CargoShipDeal?.Rewards = m_builder.GetCargoShipDealRewards(
            CargoShipTradeLane,
            CargoShipDeal.Requirements.Length
        )
            is [_, ..] crates
            ? crates
            : null;

    public void RestartRewards() => m_givenReward = null;

    public void CollectReward(ICargoShipDealReward reward)
    {
        m_givenReward = reward.ItemReward;
        reward.Claim(CargoShipKey);
    }

    public void FinishDeal()
    {
        if (
            CargoShipDeal is { Rewards: { } crates }
            && m_designerDeals.GetNextGuidInListToCompleteByLane(CargoShipKey) is not "" and var guid
            && m_service.GetCargoShipDealOverride(CargoShipKey, guid)?.Rewards.Count == crates.Length
        )
            m_designerDeals.RemoveGuidFromPendingList(CargoShipKey, CargoShipDeal);
        CargoShipDeal = null;
    }

    public void SubscribeSignals()
    {
        if (!m_isSubscribed)
        {
            m_isSubscribed = true;
            m_signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
            m_signalBus.Subscribe<OnBuildingPowerupUpgradeSignal>(OnPowerupUpgrade);
            m_eventManager.OnEventFinished += OnEventFinished;
        }
        var running = m_eventManager.GetCurrentEvents();
        foreach (var key in m_eventTokens.Keys.ToList())
            if (!Array.Exists(running, evt => evt.InstanceId.Contains(key)))
                DropTokens(key);
    }

    private bool DropTokens(string key)
    {
        var hadTokens = m_eventTokens.Remove(key);
        m_manager.IsDirty |= hadTokens;
        return hadTokens;
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (ReferenceEquals(signal.Reward, m_givenReward))
            m_signalBus.Fire(new CargoShipRewardClaimedSignal(signal));
    }

    private void OnPowerupUpgrade(OnBuildingPowerupUpgradeSignal signal)
    {
        if (
            !IsUnderWay
            || (signal.Building.Key, signal.Lane, signal.PowerupType)
                != (CargoShipBuildingKey, LaneIndex, PowerupType.DecreaseTime)
        )
            return;
        CargoShipDeal!.TimeToComplete -= TimeSpan.FromSeconds((1 - signal.Multiplier) * CalculateCooldown());
        m_manager.IsDirty = true;
    }

    private void OnEventFinished(IEvent evt)
    {
        if (DropTokens(evt.InstanceId) && m_screenManager.IsShown<CargoShipScreen>())
            m_screenManager.GetScreen<CargoShipScreen>().Refresh();
    }

    public sealed class Factory : Factory<Factory.Data, CargoShip>
    {
        public override CargoShip Create(Data data)
        {
            var ship = Container.Create<CargoShip>();
            (ship.CargoShipKey, ship.CargoShipBuildingKey, ship.LaneIndex) = data;
            return ship;
        }

        public sealed record Data(string CargoShipKey, string CargoShipBuildingKey, int LaneIndex);
    }
}
