using Newtonsoft.Json;

namespace Solmira.Resort.Trade.Post;

/// <summary>The post's slots, and the way to today's gifts.</summary>
[
    StoredAs("TradeDealPersistence"),
    JsonObject(MemberSerialization.OptIn, ItemNullValueHandling = NullValueHandling.Ignore)
]
internal sealed class TradeDealPersistence : BasePersistable<TradeDealPersistence>
{
    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [JsonProperty]
    private readonly List<ActiveTradeDeal> m_actorDeals = [];

    [JsonProperty]
    private readonly List<Deal> m_allDeals = [];

    [JsonProperty]
    private readonly Dictionary<int, int> m_completedDealsByLevel = [];

    public IReadOnlyList<ActiveTradeDeal> ActiveActorDeals => m_actorDeals;

    /// <summary>Each slot's index is its place here.</summary>
    public IReadOnlyList<Deal> AllDeals => m_allDeals;

    /// <summary>Holds only the last level at which a deal was completed.</summary>
    public IReadOnlyDictionary<int, int> CompletedDealsByLevel => m_completedDealsByLevel;

    [JsonProperty("current_dispensary_milestone_key")]
    public string? CurrentDispensaryMiletoneKey { get; private set; }

    [JsonProperty("current_dispensary_milestone_reward_key")]
    public string? CurrentDispensaryMiletoneRewardKey { get; private set; }

    [JsonProperty("current_reward_group")]
    public string? CurrentMiletonesRewardGroup { get; private set; }

    /// <summary>Since the last gift.</summary>
    [JsonProperty("current_milestones_deals")]
    public int CurrentMilestonesDeals { get; private set; }

    [JsonProperty("current_gifts")]
    public int CurrentGifts { get; private set; }

    [JsonProperty("is_milestones_completed")]
    public bool IsMilestonesCompleted { get; private set; }

    [JsonProperty("time_to_reset_milestones")]
    public DateTime TimeToResetMilestone { get; private set; } =
        DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);

    public void AddActorDeal(TradeDeal tradeDeal) => Insert(tradeDeal);

    public void AddSkipableDeal(SkipableDeal skipableDeal) => Insert(skipableDeal);

    public void RemoveActorDeal(TradeDeal tradeDeal)
    {
        if (Remove(tradeDeal))
            ReorderSavedDealsIndex();
    }

    /// <summary>Leaves a gap in the indices, for the deal that takes its place.</summary>
    public void RemoveSkipableDeal(SkipableDeal skipableDeal) => Remove(skipableDeal);

    public void RemoveActiveActorDeal(ActiveTradeDeal deal) => IsDirty |= m_actorDeals.Remove(deal);

    /// <summary>Gives the slot of the same index the deal's content.</summary>
    public bool ReplaceDeal(TradeDeal tradeDeal)
    {
        switch (m_allDeals.Find(slot => slot is TradeDeal or SkipableDeal && slot.Index == tradeDeal.Index))
        {
            case TradeDeal stored:
                stored.ReplaceDeal(
                    tradeDeal.VisitorId,
                    tradeDeal.Rewards,
                    tradeDeal.Requirements,
                    tradeDeal.DurationToUnlockSeconds,
                    tradeDeal.CreateTime,
                    tradeDeal.ItemGeneratorId,
                    tradeDeal.ItemGeneratorQuantity,
                    tradeDeal.HasAdBooster
                );
                return IsDirty = true;
            case SkipableDeal waiting:
                RemoveSkipableDeal(waiting);
                AddActorDeal(tradeDeal);
                Log.Warning("[TradeDealPersistence][ReplaceTrade] deal isn't TradeDeal");
                return true;
            default:
                Log.Warning($"[TradeDealPersistence][ReplaceTrade] deal with index {tradeDeal.Index} was not found");
                return false;
        }
    }

    public void SetBoostedDeal(TradeDeal tradeDeal, bool hasBoostedAd)
    {
        Stored(tradeDeal)?.HasAdBooster = hasBoostedAd;
        (tradeDeal.HasAdBooster, IsDirty) = (hasBoostedAd, true);
    }

    public void ReorderSavedDealsIndex()
    {
        foreach (var (place, slot) in m_allDeals.Index())
            slot.Index = place;
        IsDirty = true;
    }

    public void AddCompletedDeal(int playerLevel)
    {
        if (!m_completedDealsByLevel.TryGetValue(playerLevel, out var count))
            m_completedDealsByLevel.Clear();
        (m_completedDealsByLevel[playerLevel], IsDirty) = (count + 1, true);
    }

    public void SpeedUpSkipableDeal(SkipableDeal skipableDeal)
    {
        skipableDeal.SpeedUp();
        IsDirty = true;
    }

    public void SetCurrentDispensaryMilestoneKey(string? key) => (CurrentDispensaryMiletoneKey, IsDirty) = (key, true);

    public void SetCurrentDispensaryMilestoneRewardKey(string? key) =>
        (CurrentDispensaryMiletoneRewardKey, IsDirty) = (key, true);

    public void SetCurrentRewardGroup(string? group) => (CurrentMiletonesRewardGroup, IsDirty) = (group, true);

    public void SetIsMilestonesCompleted(bool isCompleted) => (IsMilestonesCompleted, IsDirty) = (isCompleted, true);

    public void AddMilestone() => (CurrentMilestonesDeals, IsDirty) = (CurrentMilestonesDeals + 1, true);

    public void AddGift() => (CurrentGifts, IsDirty) = (CurrentGifts + 1, true);

    public void ClearCurrentMilestonesDeals() => (CurrentMilestonesDeals, IsDirty) = (0, true);

    public void ClearCurrentGifts() => (CurrentGifts, IsDirty) = (0, true);

    public void SetTimeToResetMilestones() => (TimeToResetMilestone, IsDirty) = (m_timeManager.Today.AddDays(1), true);

    /// <summary>No set, nothing counted, and time until the coming midnight.</summary>
    public void ResetTradeDealMilestoneRewards()
    {
        SetTimeToResetMilestones();
        SetCurrentDispensaryMilestoneKey("");
        SetCurrentDispensaryMilestoneRewardKey(null);
        SetCurrentRewardGroup(null);
        SetIsMilestonesCompleted(false);
        ClearCurrentMilestonesDeals();
        ClearCurrentGifts();
    }

    private T? Stored<T>(T deal)
        where T : Deal => m_allDeals.OfType<T>().FirstOrDefault(slot => slot.Index == deal.Index);

    private void Insert(Deal deal)
    {
        m_allDeals.Insert(deal.Index < 0 ? m_allDeals.Count : Math.Min(deal.Index, m_allDeals.Count), deal);
        ReorderSavedDealsIndex();
    }

    private bool Remove<T>(T deal)
        where T : Deal
    {
        var isRemoved = Stored(deal) is { } stored && m_allDeals.Remove(stored);
        IsDirty |= isRemoved;
        return isRemoved;
    }
}
