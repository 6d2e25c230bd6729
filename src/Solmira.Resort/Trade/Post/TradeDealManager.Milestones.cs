using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Resort.Trade.Post;

// Every few deals bring a gift, until the day's set has run out. Midnight brings a new set.
internal sealed partial class TradeDealManager
{
    private const string GIFT_RESOURCE = "loot_box/gift.yellow";

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    [Inject]
    private readonly LootBoxInfo.Factory m_lootBoxInfoFactory = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private List<DispensaryMilestonesData> m_dispensaryMilestonesData = [];
    private List<DispensaryMilestonesRewardsData> m_dispensaryMilestonesRewardsData = [];
    private DispensaryMilestonesData m_currentDispensaryMilestones = new();
    private DispensaryMilestonesRewardsData m_currentDispensaryMilestonesRewards = new();
    private TradingPostScreen? m_tradingPostScreen;

    public bool LevelHasMilestones => !string.IsNullOrEmpty(m_currentDispensaryMilestones.Key);
    public int MilestonesDealsGoal => m_currentDispensaryMilestonesRewards.Milestone;
    public int MaxMilestonesGifts { get; private set; }

    private TradingPostMilestonesTab? Tab => m_tradingPostScreen?.MilestonesTab;

    public void SetTrandingPostScreen(TradingPostScreen screen) => m_tradingPostScreen = screen;

    public void AddMilestoneDeal()
    {
        if (!LevelHasMilestones || m_persistence.IsMilestonesCompleted || m_tutorialManager.HasActiveTutorial)
            return;
        m_persistence.AddMilestone();
        // A level-up keeps the count, which may then be past the new goal.
        if (
            m_currentDispensaryMilestonesRewards.Key is null
            || m_persistence.CurrentMilestonesDeals < MilestonesDealsGoal
        )
            return;

        ClaimMilestonesRewards(m_currentDispensaryMilestonesRewards.Rewards);
        m_persistence.AddGift();
        m_persistence.ClearCurrentMilestonesDeals();
        if (m_persistence.CurrentGifts < MaxMilestonesGifts)
            UpdateCurrentDispensaryMilestoneReward(nextMilestone: true);
        else
        {
            m_persistence.SetIsMilestonesCompleted(true);
            Tab?.SetMilestonesContainer(false);
        }
    }

    /// <summary>Takes the saved set, or else draws one for the player's level.</summary>
    public void UpdateCurrentDispensaryMilestone()
    {
        if (m_persistence.CurrentDispensaryMiletoneKey is { Length: > 0 } saved)
        {
            m_currentDispensaryMilestones =
                m_dispensaryMilestonesData.Find(set => set.Key == saved) ?? m_currentDispensaryMilestones;
            return;
        }
        var level = m_playerManager.CurrentLevel;
        var fitting = m_dispensaryMilestonesData.FindAll(set => set.MinLevel <= level && level <= set.MaxLevel);
        m_currentDispensaryMilestones = fitting is [] ? new() : fitting[Rng.Range(0, fitting.Count)];
        m_persistence.SetCurrentDispensaryMilestoneKey(m_currentDispensaryMilestones.Key ?? "");
        Tab?.SetMilestonesTabContainer(LevelHasMilestones);
    }

    /// <summary>Takes the saved gift, or else the next. If the saved one has left the table, the day starts afresh.</summary>
    public void UpdateCurrentDispensaryMilestoneReward(bool nextMilestone)
    {
        if (nextMilestone || string.IsNullOrEmpty(m_persistence.CurrentDispensaryMiletoneRewardKey))
            SetNextDispensaryMilstone(GiftsOfSet());
        else if (GiftsOfSet().Find(gift => gift.RewardGroup == m_persistence.CurrentMiletonesRewardGroup) is { } saved)
            SetCurrentMilestoneRewardDataFromPersistence(saved);
        else
        {
            m_persistence.ResetTradeDealMilestoneRewards();
            UpdateCurrentDispensaryMilestone();
            SetNextDispensaryMilstone(GiftsOfSet());
        }
        MaxMilestonesGifts = GiftsOfSet().Count;
        SetTooltipInfo();
    }

    public void SetCurrentMilestoneRewardDataFromPersistence(DispensaryMilestonesRewardsData row) =>
        m_currentDispensaryMilestonesRewards = row;

    public void SetTooltipInfo()
    {
        if (Tab?.TooltipGeneric is not { } tooltip || m_currentDispensaryMilestonesRewards.Rewards is [])
            return;
        if (GetRewardLootBox(m_currentDispensaryMilestonesRewards.Rewards) is { } box)
            tooltip.SetInfo(m_itemManager.GetItem(box.ItemId));
        else
            tooltip.SetInfo(
                "dispensary_milestone.generic_reward.name",
                "dispensary_milestone.generic_reward.description",
                localized: true
            );
    }

    public ItemReward? GetRewardLootBox(IEnumerable<Reward> rewards) =>
        rewards
            .OfType<ItemReward>()
            .FirstOrDefault(reward => LootBoxService.IsLootbox(m_itemManager.GetItem(reward.ItemId).ItemType));

    /// <summary>The caller then chooses a set and a gift.</summary>
    public void ClearOutdatedMilestones()
    {
        m_persistence.ResetTradeDealMilestoneRewards();
        ForgetSet();
        Tab?.SetMilestonesContainer(true);
    }

    private void InitMilestones(List<DispensaryMilestonesData> sets, List<DispensaryMilestonesRewardsData> gifts)
    {
        (m_dispensaryMilestonesData, m_dispensaryMilestonesRewardsData) = (sets, gifts);
        if (m_timeManager.UtcNow > m_persistence.TimeToResetMilestone)
            ClearOutdatedMilestones();
        UpdateCurrentDispensaryMilestone();
        UpdateCurrentDispensaryMilestoneReward(nextMilestone: false);
    }

    private void ClearOutdatedMilestonesOnLevelUp()
    {
        if (m_persistence.IsMilestonesCompleted)
            return;
        ForgetSet();
        UpdateCurrentDispensaryMilestone();
        UpdateCurrentDispensaryMilestoneReward(nextMilestone: false);
        Tab?.UpdateMilestones();
    }

    private void ForgetSet()
    {
        m_persistence.SetCurrentDispensaryMilestoneKey("");
        m_persistence.SetCurrentDispensaryMilestoneRewardKey("");
        m_persistence.SetCurrentRewardGroup("");
    }

    private List<DispensaryMilestonesRewardsData> GiftsOfSet() =>
        m_dispensaryMilestonesRewardsData.FindAll(gift => gift.Key == m_persistence.CurrentDispensaryMiletoneKey);

    private void SetNextDispensaryMilstone(List<DispensaryMilestonesRewardsData> rows)
    {
        if (m_persistence.CurrentGifts >= rows.Count)
            m_persistence.ClearCurrentGifts();
        m_currentDispensaryMilestonesRewards = rows is [] ? new() : rows[m_persistence.CurrentGifts];
        m_persistence.SetCurrentDispensaryMilestoneRewardKey(m_currentDispensaryMilestonesRewards.Key);
        m_persistence.SetCurrentRewardGroup(m_currentDispensaryMilestonesRewards.RewardGroup);
    }

    // A chest is not wrapped in another. The yellow one lets the visitor say thanks first.
    private void ClaimMilestonesRewards(List<Reward> rewards)
    {
        if (GetRewardLootBox(rewards) is not null)
            m_rewardService.Claim(rewards, LootBoxService.ClaimerInfo);
        else
            m_lootBoxService.AddLootBoxInQueue(
                m_lootBoxInfoFactory.Create(LootBoxInfo.GIFT, rewards, null, giveRewards: true, GIFT_RESOURCE),
                delay: DealCelebration.SECONDS
            );
    }
}
