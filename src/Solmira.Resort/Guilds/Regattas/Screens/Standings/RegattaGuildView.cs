using Corvane.Models.Entities;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Events.Screens;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Guilds.Regattas.Screens.Standings;

/// <summary>A guild's lane: its place and name, its boat towing its score, and beyond the finish what the place pays.</summary>
internal sealed class RegattaGuildView : Component
{
    public const int MOST_REWARDS = 5;
    private const float START_X = 520;
    private const float FINISH_X = 930;

    internal required Node m_highlight;
    internal required Image m_positionIcon;
    internal required Label m_positionText;
    internal required Label m_guildName;
    internal required Label m_scoreText;
    internal required Node m_convoy;
    internal required Image m_boat;
    internal required RewardList m_itemRewardViews;
    internal required Node m_raft;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public static Node Template()
    {
        var convoy = Kit.Row(
                Kit.Pill(RegattaArt.Points(out var score, Theme.Caption))
                    .Padded(14, 0)
                    .Solid()
                    .With(new TooltipGenericShower()),
                Kit.Picture(out var boat).Sized(140, 124).Rocking(3, Rng.Range(1.1f, 1.7f))
            )
            .Gap(0);
        var sign = Kit.Row(
                Kit.Stack(Kit.Icon(out var trophy, 84), Kit.Text(Theme.Heading with { Size = 44 }, out var position))
                    .Sized(84),
                Kit.PlayerText(Theme.Heading with { Size = 28 }, out var name)
                    .Wrapped()
                    .LeftAligned()
                    .Sized(222, 76)
                    .Shrinking()
            )
            .Gap(8)
            .On("kit/paper")
            .Padded(new Edges(14, 6, 16, 14));
        return Kit.Stack(
                Kit.Plate(Color.White.WithAlpha(0.4f)).Fill(new Edges(0, 2, 0, 6)).Out(out var highlight),
                RegattaArt.Picture("lane"),
                RegattaArt.Picture("raft").Anchored(Anchor.BottomRight, 6, 10).Out(out var raft),
                ResortKit.Rewards(out var rewards, 72, isFramed: false).Gap(2).Pinned(Anchor.Right, -216, 8),
                convoy.Pinned(Anchor.Left, START_X, 2),
                sign.Anchored(Anchor.Left, 8, 0)
            )
            .Named("Lane")
            .With(
                new RegattaGuildView
                {
                    m_highlight = highlight,
                    m_positionIcon = trophy,
                    m_positionText = position,
                    m_guildName = name,
                    m_scoreText = score,
                    m_convoy = convoy,
                    m_boat = boat,
                    m_itemRewardViews = rewards,
                    m_raft = raft,
                }
            );
    }

    public void SetGuild(int position, RegattaGuild guildItem, bool isOwn)
    {
        var trophy = m_positionIcon.Sprite = m_assetService.GetEventTrophyIcon(position);
        m_positionIcon.Node.SetActive(trophy is not null);
        m_positionText.Text = trophy is null ? $"{position}." : "";
        (m_guildName.Text, m_scoreText.Text) = (guildItem.GuildName ?? "", $"{guildItem.Score:N0}");
        m_highlight.SetActive(isOwn);
        RefreshReward(m_regattaManager.GetRegattaLeaderboardRewards(position));
    }

    public void RefreshReward(List<Reward> rewards)
    {
        m_itemRewardViews.Show(rewards);
        m_raft.SetActive(rewards is not []);
    }

    /// <param name="boat">Picks its colours.</param>
    /// <param name="share">Its score against the leader's.</param>
    public void Sail(int boat, float share)
    {
        m_boat.Sprite = Art.Get($"{RegattaArt.FOLDER}boat-{boat % RegattaArt.BOATS + 1}");
        m_convoy.KillTweens();
        m_convoy.TweenAnchoredX(float.Lerp(START_X, FINISH_X, share), 1).From(START_X).Ease(Ease.OutSine);
    }
}
