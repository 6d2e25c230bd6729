using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.DailyRewards;

internal sealed class DailyRewardsScreenController : IScreenController;

/// <summary>The week of the calendar that holds today, and the claim of today's reward.</summary>
internal sealed partial class DailyRewardsScreen : UIScreen<DailyRewardsScreenController>
{
    private const int WEEK = 7;

    internal required List<DailyRewardView> m_dailyRewardViews;
    internal required Node m_actorContainer;
    internal required Button m_claimButton;

    [Inject]
    private readonly DailyRewardsManager m_manager = null!;

    [Inject]
    private readonly DailyRewardsPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ActorDialogView.Factory m_actorFactory = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private ActorDialogView? m_actor;

    private int Claimed => m_persistence.CurrentReward;

    protected override void OnInit() => m_claimButton.Clicked += ClaimAndClose;

    protected override void OnBeforeShow() => ConfigDailyRewards();

    protected override void OnRefresh() => ConfigDailyRewards();

    private void ConfigDailyRewards()
    {
        foreach (var (place, card) in m_dailyRewardViews.Index())
        {
            var index = Claimed / WEEK * WEEK + place;
            card.Node.SetActive(index < m_manager.DailyRewardsData.Count);
            if (m_manager.DailyRewardsData.ElementAtOrDefault(index) is not { } entry)
                continue;
            var icon = string.IsNullOrEmpty(entry.Resource) ? null : m_assetService.GetResourceSprite(entry.Resource);
            card.Setup(index == Claimed, entry.Reward, index + 1, index < Claimed, icon);
        }
        m_actor?.Node.Destroy();
        m_actor = m_actorFactory.Create(m_actorContainer, m_manager.DailyRewardsData[Claimed].ActorKey);
        m_actor?.Animate(ActorDialogView.DEFAULT_EXPRESSION);
    }

    private void ClaimAndClose()
    {
        var (reward, card) = (m_manager.DailyRewardsData[Claimed].Reward, m_dailyRewardViews[Claimed % WEEK]);
        m_signalBus.Fire(
            new OnDailyRewardCollectedSignal(Claimed + 1, card.RewardKey, reward.RewardType, card.RewardAmount)
        );
        m_persistence.SetLastDateCollected(m_timeManager.Today);
        m_persistence.IncrementRewardCollectedCount();

        var origin = card.ItemRectTransform.Position;
        m_explosionService.DoRewardExplosion(reward, origin);
        m_rewardService.ForceClaim(
            reward,
            new RewardClaimerInfo(origin, ActionType.DailyReward, AnalyticsOrigin.DailyRewardScreen)
        );
        m_announcer.SayGained(card.RewardAmount, card.RewardTitle, card.RewardIcon);
        Hide();
    }
}
