using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens.Leaderboards;

/// <param name="Group">Its first rank and its prize.</param>
/// <param name="LastRank">None for the last group.</param>
/// <param name="Players">In rank order.</param>
internal sealed record CompetitorGroup(LeaderboardGroup Group, long? LastRank, List<EventPlayerRank> Players);

/// <summary>The players who stand to win one prize, under a header that stays in view as they scroll past.</summary>
internal sealed class LeaderboardGroupView : Component
{
    private const string RANGE_KEY = "screen.modules.leaderboard_group.description.";
    private const float HEADER_HEIGHT = 64;

    internal required Node m_header;
    internal required Label m_rangeText;
    internal required RewardList m_rewards;
    internal required CellList<LearderboardCompetitorView> m_competitors;
    internal required Node m_topAnchor;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template(Node topAnchor)
    {
        var rewards = new RewardList(() => ResortKit.RewardLine(out _, 48));
        var competitors = new CellList<LearderboardCompetitorView>(LearderboardCompetitorView.Template);
        var header = Kit.Plate(Theme.Magic.Shade, Kit.Caption(out var range), Kit.Spacer(), Kit.Row().With(rewards))
            .Named("Header")
            .Padded(24, 0)
            .Tall(HEADER_HEIGHT)
            .Docked(Anchor.Top);
        return Kit.Column(Kit.Column().Gap(LeaderboardRowView.GAP).Stretched().With(competitors), header)
            .Named("Group")
            .Padded(new Edges(Top: HEADER_HEIGHT + LeaderboardRowView.GAP))
            .Stretched()
            .With(
                new LeaderboardGroupView
                {
                    m_header = header,
                    m_rangeText = range,
                    m_rewards = rewards,
                    m_competitors = competitors,
                    m_topAnchor = topAnchor,
                }
            );
    }

    public void SetInfo(CompetitorGroup shown, Action<LeaderboardRowView, EventPlayerRank> fillRow)
    {
        m_rangeText.Text = shown.LastRank is { } last
            ? m_i18N.Get(RANGE_KEY + "from_to", shown.Group.StartRank, last)
            : m_i18N.Get(RANGE_KEY + "from_plus", shown.Group.StartRank);
        m_rewards.Show(shown.Group.Rewards.OfType<ItemReward>());
        m_competitors.Show(shown.Players, fillRow);
    }

    // The next group's header pushes this one out.
    protected override void OnLateUpdate()
    {
        var passed = Node.Rect.Max.Y - Node.ToLocal(m_topAnchor.Position).Y;
        m_header.AnchoredPosition = new(0, -MathF.Max(0, MathF.Min(passed, Node.Size.Y - HEADER_HEIGHT)));
    }
}
