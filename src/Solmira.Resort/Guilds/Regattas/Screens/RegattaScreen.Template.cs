using Solmira.Resort.Guilds.Regattas.Screens.Standings;
using Solmira.Resort.Guilds.Regattas.Screens.Tasks;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Regattas.Screens;

internal sealed partial class RegattaScreen
{
    /// <summary>What the quay and the header leave of the harbour.</summary>
    private static readonly Edges s_water = new(336, 256, 60, 42);

    public static Node Template()
    {
        var pages = Kit.Stack(
            RegattaTasksTabContainer.Template(out var tasks),
            RegattaRaceTabContainer.Template(out var race),
            RegattaStatisticsTabContainer.Template(out var statistics)
        );
        RegattaScreenTabButton[] buttons =
        [
            RegattaScreenTabButton.Create(RegattaScreenTabType.TASKS, tasks, "resort/icons/calendar"),
            RegattaScreenTabButton.Create(RegattaScreenTabType.RACE, race, "flag"),
            RegattaScreenTabButton.Create(RegattaScreenTabType.STATISTICS, statistics, "book"),
        ];
        var header = Kit.Row(
            Kit.Pill(RegattaArt.Points(out var score, Theme.Number).Out(out var scoreIcon)).Named("Score"),
            Kit.Pill(ResortKit.Clock(out var timeLeft)).Named("TimeLeft")
        );
        var tabs = Kit.Stack(
            Kit.Row([.. buttons.Select(button => button.Node)])
                .Named("Tabs")
                .Gap(10)
                .Aligned(Align.End)
                .Tall(92)
                .Anchored(Anchor.TopLeft, 370, 152),
            RegattaArt.Picture("boom").Anchored(Anchor.TopLeft, 336, 236),
            header.Anchored(Anchor.TopRight, 90, 158),
            pages.Fill(s_water)
        );
        var harbour = RegattaArt.Harbour(
            out var host,
            tabs.Named("Racing").Fill(),
            RegattaDescription.Template(out var description).Fill(s_water)
        );
        return ResortKit
            .Place(
                Kit.Title("screen.regatta.title", ButtonStyle.Secondary),
                harbour,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.regatta),
                InternalLoadingView.Template(out var waiting)
            )
            .With(
                new RegattaScreen
                {
                    m_regattaScreenTabButtons = buttons,
                    m_regattaDescription = description,
                    m_regattaTabsContainer = tabs,
                    m_scoreText = score,
                    m_timeLeft = timeLeft,
                    RegattaTasksTabContainer = tasks,
                    RegattaRaceTabContainer = race,
                    RegattaStatisticsTabContainer = statistics,
                    InternalLoadingView = waiting,
                    ScoreIconObj = scoreIcon,
                    Host = host,
                    ShouldShowWorld = true,
                }
            );
    }
}
