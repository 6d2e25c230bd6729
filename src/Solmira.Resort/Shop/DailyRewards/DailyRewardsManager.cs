using Solmira.Resort.Economy.Features;

namespace Solmira.Resort.Shop.DailyRewards;

/// <summary>Opens the calendar when the resort is loaded on a day whose reward is still to be claimed.</summary>
internal sealed class DailyRewardsManager : IOnLoadComplete
{
    private const string DAILY_FEATURE_KEY = FeatureKeys.DAILY_REWARDS;

    [Inject]
    private readonly DailyRewardsPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    private IDisposable? m_awaitingFeature;

    public IReadOnlyList<DailyRewardsData> DailyRewardsData { get; private set; } = [];

    public void Init(List<DailyRewardsData> dailyRewardsData) => DailyRewardsData = dailyRewardsData;

    public void OnLoadComplete()
    {
        if (m_featureManager.IsFeatureUnlocked(DAILY_FEATURE_KEY))
            CheckIfCanShowDailyRewards();
        else
            m_awaitingFeature = m_signalBus.Subscribe<OnFeatureUnlockedSignal>(OnFeatureUnlocked);
    }

    public void CheckIfCanShowDailyRewards()
    {
        var days = (m_timeManager.Today - m_persistence.LastDateCollected).TotalDays;
        if (days < 1 || DailyRewardsData is [])
            return;
        if (days >= 2 || m_persistence.CurrentReward >= DailyRewardsData.Count)
            m_persistence.ResetRewardCount();
        m_screenManager.GetScreen<DailyRewardsScreen>().Show(new DailyRewardsScreenController());
    }

    private void OnFeatureUnlocked(OnFeatureUnlockedSignal signal)
    {
        if (signal.FeatureKey != DAILY_FEATURE_KEY)
            return;
        m_awaitingFeature?.Dispose();
        CheckIfCanShowDailyRewards();
    }
}
