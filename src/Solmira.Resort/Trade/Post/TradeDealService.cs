using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Trade.Lanes;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Resort.Trade.Post;

/// <summary>Keeps the post's row of slots filled, and completes and skips its deals. Waits are dates, so nothing ticks.</summary>
internal sealed partial class TradeDealService : IInitializable, IDisposable
{
    public const string TRADING_POST_KEY = "trading_post";

    private const int SLOTS_WITHOUT_ROW = 4;
    private const long WAIT_WITHOUT_ROW = 600;

    private const string DEFAULT_MAX_DEALS_PER_LEVEL =
        """[{"level":1,"deals":2},{"level":4,"deals":3},{"level":6,"deals":4},{"level":8,"deals":5},"""
        + """{"level":10,"deals":6},{"level":13,"deals":7},{"level":16,"deals":8},{"level":19,"deals":9}]""";

    private const string DEFAULT_TIMESKIP_DEALS_BY_LEVEL =
        """[{"level":1,"time_skip":5},{"level":2,"time_skip":5},{"level":3,"time_skip":5},"""
        + """{"level":4,"time_skip":10},{"level":6,"time_skip":60},{"level":7,"time_skip":180},"""
        + """{"level":8,"time_skip":300},{"level":9,"time_skip":900},{"level":10,"time_skip":1800}]""";

    [Inject]
    private readonly TradeDealManager m_tradeDealManager = null!;

    [Inject]
    private readonly TradeDealPersistence m_persistence = null!;

    [Inject]
    private readonly TradeLanesManager m_tradeLanesManager = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly ItemGeneratorManager m_itemGeneratorManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly IJsonNetConverter m_json = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private DealsConfigData m_data = new([], []);
    private HashSet<Reward> m_givenRewards = [];
    private TradeLane? m_tradingPostTradeLane;
    private bool m_isInitialized;

    public IBuilding? Building => field ??= m_buildingService.GetBuilding(TRADING_POST_KEY);
    public IReadOnlyList<Deal> AllDeals => m_persistence.AllDeals;

    private int Level => m_playerManager.CurrentLevel;

    public static int GetRandomActorID() => Rng.Range(0, TradeDeal.m_actorsCount);

    public void Initialize()
    {
        m_signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimedSignal);
        m_signalBus.Subscribe<OnPlayerLevelUpSignal>(AppendMissingDeals);
        m_signalBus.Subscribe<OnCompleteTutorialSignal>(AppendMissingDeals);
    }

    public void Dispose()
    {
        m_signalBus.Unsubscribe<RewardClaimedSignal>(OnRewardClaimedSignal);
        m_signalBus.Unsubscribe<OnPlayerLevelUpSignal>(AppendMissingDeals);
        m_signalBus.Unsubscribe<OnCompleteTutorialSignal>(AppendMissingDeals);
    }

    /// <summary>Opens the post, once the save, the lanes and the events have been loaded.</summary>
    public void CreateDeals()
    {
        m_data = new(
            Setting<TradeDealData>("max_deals_per_level", DEFAULT_MAX_DEALS_PER_LEVEL),
            Setting<SkipTradeDealData>("time_skip_deal_by_level", DEFAULT_TIMESKIP_DEALS_BY_LEVEL)
        );
        m_isInitialized = true;
        m_tradeDealManager.MigrateActiveDeals();
        AppendMissingDeals();
        FollowEvents();
    }

    /// <param name="index">Where new deals go, or -1 for the end of the row.</param>
    public void CreateMissingDeals(int index)
    {
        if (!m_isInitialized)
            return;
        for (var missing = GetMaxDealsAmount() - AllDeals.Count; missing > 0; missing--)
            CreateRandomByActor(GetRandomActorID(), index);
    }

    public void CreateRandomByActor(int actorId, int index) =>
        m_tradeDealManager.CreateRandom(actorId, TradingPostTradeLane(), index);

    public int GetMaxDealsAmount() =>
        m_data.DealsData.TakeWhile(row => row.Level <= Level).LastOrDefault()?.Deals ?? SLOTS_WITHOUT_ROW;

    /// <summary>-1 when every slot is open.</summary>
    public int GetNextUnlockableDealLevel() => m_data.DealsData.Find(row => row.Level > Level)?.Level ?? -1;

    public Deal? GetDealByIndex(int index) => AllDeals.FirstOrDefault(slot => slot.Index == index);

    public bool CanFinish(TradeDeal deal) => deal.IsUnlocked(m_timeManager) && HasAllRequirements(deal);

    public bool HasAllRequirements(TradeDeal deal) =>
        m_requirementService.CanConsumeCollection(deal.Requirements, RequirementAnalyticsInfo.None);

    /// <summary>The caller has made sure that it <see cref="CanFinish"/>.</summary>
    public void FinishAndCreateNewOne(TradeDeal deal)
    {
        JustFinish(deal);
        CreateMissingDeals(deal.Index);
        m_tradeDealManager.AddMilestoneDeal();
    }

    /// <summary>Leaves the slot empty, and counts nothing towards a gift.</summary>
    public void JustFinish(TradeDeal deal)
    {
        m_requirementService.ConsumeCollection(
            deal.Requirements,
            new RequirementAnalyticsInfo(ActionType.Deal, AnalyticsOrigin.VisitorDeal, Detail(deal))
        );
        m_tradeDealManager.Finish(deal, wasCompleted: true);
        ClaimRewards(deal);
    }

    public void ClaimRewards(TradeDeal deal)
    {
        m_givenRewards = [.. deal.Rewards];
        m_rewardService.Claim(
            deal.Rewards.ToList(),
            new RewardClaimerInfo(Vector2.Zero, ActionType.Deal, AnalyticsOrigin.VisitorDeal, Detail(deal))
        );
    }

    /// <summary>How long the slot of a visitor who is sent away stays empty.</summary>
    public long GetSkipSeconds() =>
        m_timeManager.ShouldOverrideTimers
            ? (long)m_timeManager.GeneralTimeOverride
            : m_data.SkipTradeDealsData.TakeWhile(row => row.Level <= Level).LastOrDefault()?.TimeSkip
                ?? WAIT_WITHOUT_ROW;

    /// <summary>Sends the visitor away. The slot's card brings the next one when the wait is over.</summary>
    public void SkipAndCreateDeal(TradeDeal deal)
    {
        m_persistence.RemoveActorDeal(deal);
        ReturnGeneratedItems(deal);
        m_persistence.AddSkipableDeal(new(GetRandomActorID(), GetSkipSeconds(), m_timeManager.UtcNow, deal.Index));
        m_signalBus.Fire(new OnTradeDealSkipedSignal(deal));
    }

    public TradeLane? TradingPostTradeLane()
    {
        if (Building is not null)
            return m_tradingPostTradeLane ??= m_tradeLanesManager.GetTradeLanesByBuilding(Building).FirstOrDefault();
        Log.Warning("MISSING TRADING POST ON SCENE");
        return null;
    }

    public void RefreshTradingPostScreen()
    {
        if (m_screenManager.IsShown<TradingPostScreen>())
            m_screenManager.GetScreen<TradingPostScreen>().Refresh();
    }

    private static string Detail(TradeDeal deal) => $"Actor ID: {deal.VisitorId}";

    private List<T> Setting<T>(string key, string fallback) =>
        m_json.Deserialize<List<T>>(m_settings.GetRaw("", key, fallback)) ?? [];

    private void AppendMissingDeals() => CreateMissingDeals(-1);

    // A deal that names no generator can only be told by its third reward.
    private void ReturnGeneratedItems(TradeDeal deal)
    {
        if (deal.ItemGeneratorId != -1)
            m_itemGeneratorManager.ReturnItemGenerator(deal.ItemGeneratorId, deal.ItemGeneratorQuantity);
        else if (deal.Rewards.Count >= 3)
            foreach (var reward in deal.Rewards.OfType<ItemReward>())
                if (reward.ItemId != (int)ItemID.Soft_Currency && EventOf(reward.ItemId) is null)
                    m_itemGeneratorManager.ReturnItemGeneratorByItemId(reward.ItemId, reward.Quantity);
    }

    private void OnRewardClaimedSignal(RewardClaimedSignal signal)
    {
        if (m_givenRewards.Contains(signal.Reward))
            m_signalBus.Fire(new TradingPostRewardClaimedSignal(signal));
    }
}
