using Solmira.Resort.Events.Screens.Results;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Guilds.Regattas.Screens;

internal sealed record RegattaRewardScreenController(int Position, int RegattaId) : IScreenController;

/// <summary>The prize-giving on the quay: the guild's place, and its rewards, which one tap claims.</summary>
internal sealed partial class RegattaRewardScreen : UIScreen<RegattaRewardScreenController>
{
    internal required Button m_claimButton;
    internal required EventRankPositionCardView m_cardView;
    internal required CellList<EventHeroMomentRewardView> m_rewardViews;
    internal required ScrollView m_scrollRect;
    internal required HostFigure m_host;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    /// <summary>A copy, since the manager's are gone for a moment whenever the window regains focus.</summary>
    private List<Reward> m_rewards = [];

    protected override void OnInit() => m_claimButton.Clicked += OnClaimReward;

    protected override void OnBeforeShow()
    {
        m_rewards = [.. m_regattaManager.RegattaRewards];
        var place = Controller.Position;
        m_cardView.SetCardView(place, hasLeaderboard: true, Extensions.GetOrdinalNumberString(place));
        m_rewardViews.Show(
            m_rewards.Where(EventHeroMomentRewardView.HasCard),
            (card, reward) => card.Construct(reward, "", isLocked: false, place)
        );
        m_scrollRect.ScrollToStart();
    }

    protected override void OnAfterShow()
    {
        if (m_persistence.HasJoined)
            m_host.Cheer();
        else
            Hide();
    }

    private void OnClaimReward()
    {
        if (m_rewards is [])
            return;
        var claimed = new OnRegattaRewardsClaimedSignal(
            m_persistence.JoinedGuildID ?? "",
            m_persistence.JoinedGuildName ?? "",
            m_persistence.CompletedTasks,
            m_persistence.ExpiredTasks,
            m_persistence.DiscardedTasks,
            m_persistence.TasksCount,
            m_persistence.SpeedUpTasks,
            m_persistence.GetPlayerScore()
        );
        (var rewards, m_rewards) = (m_rewards, []);
        m_explosionService.DoRewardExplosion(rewards, m_claimButton.Node.Position);
        m_rewardService.ForceClaim(
            rewards,
            new RewardClaimerInfo(
                Vector2.Zero,
                ActionType.Other,
                AnalyticsOrigin.Regatta,
                $"Regatta ID: {Controller.RegattaId}"
            )
        );
        m_announcer.SayGained(rewards);
        m_persistence.OnRewardClaimed(Controller.RegattaId);
        m_signalBus.Fire(claimed);
        m_regattaManager.CloseRegatta();
        Hide();
    }
}
