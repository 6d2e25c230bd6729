using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Events.Screens.Leaderboards;

internal sealed partial class LeaderboardTabContainer
{
    private const float UNDER_AWNING = 30;

    public static Node Template()
    {
        var top = new Node("TopAnchor").Pinned(Anchor.Top);
        var champions = new CellList<LeaderboardChampionView>(LeaderboardChampionView.Template);
        var groups = new CellList<LeaderboardGroupView>(() => LeaderboardGroupView.Template(top));
        var rows = Kit.Column(List(champions).Named("Champions"), List(groups).Named("Competitors"))
            .Gap(LeaderboardRowView.GAP)
            .Padded(new Edges(Bottom: 8));
        var ranks = Kit.Scroll(Axis.Vertical, out var scroll, rows, thumbColor: Theme.Reward.Base)
            .Named("Ranks")
            .Fill();
        var board = Kit.Stack(
            ranks,
            top,
            LearderboardPlayerBarView.Template(ranks, out var playerBar),
            InternalLoadingView.Template(out var loading, dims: false)
        );
        var blocked = Kit.Column(
            Kit.Row(Trophy("silver", 150), Trophy("gold", 210), Trophy("bronze", 130)).Aligned(Align.End),
            Kit.Text(Theme.Number, "screen.modules.leaderboard.join"),
            TokenCounter.Template(out var requirement).Named("JoinTarget")
        );
        var margin = new Edges(EventScreenHelpView.WIDTH, UNDER_AWNING, 12, 0);
        return Kit.Screen(
                EventScreenHelpView.Template(out var rules).Docked(Anchor.Left),
                board.Named("Board").Fill(margin),
                blocked.Named("Blocked").Fill(margin with { Bottom = 70 }),
                TokenCounter.Template(out var progress).Pinned(Anchor.Top, 340, 92)
            )
            .Named("Leaderboard")
            .Hidden()
            .With(
                new LeaderboardTabContainer
                {
                    m_playerBar = playerBar,
                    m_leaderboardContainer = board,
                    m_blockedContainer = blocked,
                    m_loadingView = loading,
                    m_requirement = requirement,
                    m_progress = progress,
                    m_helpView = rules,
                    m_scrollView = scroll,
                    m_champions = champions,
                    m_groups = groups,
                }
            );

        static Node List(Component cells) => Kit.Column().Gap(LeaderboardRowView.GAP).Stretched().With(cells);

        static Node Trophy(string metal, float size) => Kit.Icon($"resort/events/trophy-{metal}", size);
    }
}
