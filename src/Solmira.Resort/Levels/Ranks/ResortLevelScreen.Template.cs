using Solmira.Resort.Economy.Levels;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;
using static Solmira.Resort.Levels.Celebrations.LevelKit;

namespace Solmira.Resort.Levels.Ranks;

internal sealed partial class ResortLevelScreen
{
    public static Node Template()
    {
        Node[] ranks = [ResortLevelTierView.Template(), ResortLevelTierView.Template(), ResortLevelTierView.Template()];
        Node[] tiers = [Tier("I"), Tier("II"), Tier("III")];
        Node[] help = [HelpLine(), HelpLine(), HelpLine(), HelpLine()];
        var notice = Kit.Column([
            Kit.Heading("screen.resort_level.info_title"),
            Kit.Body("screen.resort_level.info_description"),
            Kit.Divider(),
            .. help,
        ]);
        var plaque = Kit.Entry(
            Kit.Column(Kit.Heading(out var rankTier), Kit.Row(tiers).Gap(2)).Gap(0).Wide(250),
            ResortLevelBadge.Template(out var left, 124),
            Kit.Column(
                    Kit.Text(Theme.Subheading, "screen.resort_level.max").Out(out var max),
                    Kit.Bar(
                        ButtonStyle.Magic,
                        out var bar,
                        56,
                        Kit.Row(Kit.Icon("resort/icons/appeal", 44), Kit.Caption(out var appeal)).Gap(6)
                    ),
                    Kit.Row(
                            Kit.Text(Theme.Note, out var from),
                            Kit.Spacer(),
                            Kit.Text(Theme.Note, "screen.resort_level.total"),
                            Kit.Spacer(),
                            Kit.Text(Theme.Note, out var to)
                        )
                        .Padded(10, 0)
                        .Out(out var ends),
                    Kit.Text(Theme.Note, out var gift)
                )
                .Gap(4)
                .Flex(),
            ResortLevelBadge.Template(out var right, 124)
        );
        return ResortKit
            .Place(
                Kit.Title("screen.resort_level.title"),
                Kit.Stack(
                    Prop("hall"),
                    Kit.Row(ranks).Gap(14).Pinned(Anchor.Center, -240, -28),
                    notice.Gap(16).Justified(Align.Start).Sized(380, 450).Pinned(Anchor.Center, 515, 16),
                    plaque.Wide(1150).Pinned(Anchor.Bottom, -70, 96),
                    ResortKit.Host("cappy", out _, 300, facesLeft: true).Pinned(Anchor.Bottom, 660, 150)
                ),
                HelperButton.Template(HelperScreenType.resort_rank)
            )
            .With(
                new ResortLevelScreen
                {
                    m_tiers = [.. tiers.Select(tier => (tier.Get<Image>(), tier.Children[0].Get<Label>()))],
                    m_tierViews = [.. ranks.Select(rank => rank.Get<ResortLevelTierView>())],
                    m_colors = [Theme.Ink, Theme.Lavender],
                    m_rankTierText = rankTier,
                    m_currentAppealText = appeal,
                    m_leftBadge = left,
                    m_rightBadge = right,
                    m_progressBar = bar,
                    m_barEnds = ends,
                    m_barStartText = from,
                    m_barEndText = to,
                    m_maxLevelObject = max,
                    m_nextGiftText = gift,
                    m_helpLines = [.. help],
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Tier(string numeral) =>
        Kit.Stack(Kit.Verbatim(Theme.Heading, numeral)).With(new Image()).Padded(new Edges(Bottom: 10)).Sized(76);

    private static Node HelpLine() =>
        Kit.Row(Kit.Icon("resort/icons/appeal", 32), Kit.Text(Theme.Note, out _).LeftAligned().Flex())
            .Gap(Theme.SMALL_GAP)
            .Aligned(Align.Start);
}
