using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Guilds.Regattas.Screens;

internal sealed record RegattaRewardScreenController(int Position, int RegattaId) : IScreenController;

/// <summary>The prize-giving on the quay: the guild's place, and its rewards, which one tap claims.</summary>
internal sealed partial class RegattaRewardScreen : UIScreen<RegattaRewardScreenController>
{
    internal required Button m_claimButton;
    internal required Label m_place;
    internal required RewardList m_rewardViews;
    internal required HostFigure m_host;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    /// <summary>A copy, since the manager's are gone for a moment whenever the window regains focus.</summary>
    private List<Reward> m_rewards = [];

    public static Node Template() =>
        ResortKit
            .Place(
                Kit.Title("screen.regatta.reward.title", ButtonStyle.Secondary),
                Kit.Stack(
                    RegattaArt.Picture("harbour"),
                    ResortKit.Host("finn", out var host, 400).Pinned(Anchor.BottomLeft, 190, 400),
                    Kit.Column(
                        Kit.Text(Theme.Huge, out var place),
                        ResortKit.Rewards(out var rewards),
                        Kit.MainButton(ButtonStyle.Primary, "button.claim", out var claim).Named("Claim")
                    ),
                    Kit.Picture("resort/places/harbour/frame")
                ),
                ResortKit.Purses()
            )
            .With(new RegattaRewardScreen { m_claimButton = claim, m_place = place, m_rewardViews = rewards, m_host = host, ShouldShowWorld = true });

    protected override void OnInit() => m_claimButton.Clicked += OnClaimReward;

    protected override void OnBeforeShow()
    {
        m_rewards = [.. m_regattaManager.RegattaRewards];
        m_rewardViews.Show(m_rewards);
        m_place.Text = $"{Controller.Position}{Extensions.GetOrdinalNumberString(Controller.Position)}";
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
            new RewardClaimerInfo(Vector2.Zero, ActionType.Other, AnalyticsOrigin.Regatta, $"Regatta ID: {Controller.RegattaId}")
        );
        m_persistence.OnRewardClaimed(Controller.RegattaId);
        m_signalBus.Fire(claimed);
        m_regattaManager.CloseRegatta();
        Hide();
    }
}
