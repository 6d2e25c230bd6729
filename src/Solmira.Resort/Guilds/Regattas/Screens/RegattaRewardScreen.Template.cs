using Solmira.Resort.Events.Screens.Results;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Guilds.Regattas.Screens;

internal sealed partial class RegattaRewardScreen
{
    /// <summary>A fifth card peeps in, to show that the row scrolls.</summary>
    private const float CARDS_IN_VIEW = 4.6f;

    public static Node Template()
    {
        var cards = new CellList<EventHeroMomentRewardView>(EventHeroMomentRewardView.Template);
        var prizes = Kit.Scroll(Axis.Horizontal, out var scroll, Kit.Row().Gap(10).With(cards), hasScrollbar: false)
            .Sized(EventHeroMomentRewardView.WIDTH * CARDS_IN_VIEW, 360);
        var harbour = RegattaArt.Harbour(
            out var host,
            RegattaArt.Picture("pontoon").Anchored(Anchor.BottomRight, 56, 40),
            EventRankPositionCardView.Template(out var place).Anchored(Anchor.BottomLeft, 386, 210),
            prizes.Scaled(0.88f).Anchored(Anchor.BottomRight, 106, 312),
            Kit.MainButton(ButtonStyle.Primary, "button.claim", out var claim)
                .Named("Claim")
                .Pinned(Anchor.BottomRight, -612, 150)
        );
        return ResortKit
            .Place(Kit.Title("screen.regatta.reward.title", ButtonStyle.Reward), harbour, ResortKit.Purses())
            .With(
                new RegattaRewardScreen
                {
                    m_claimButton = claim,
                    m_cardView = place,
                    m_rewardViews = cards,
                    m_scrollRect = scroll,
                    m_host = host,
                    ShouldShowWorld = true,
                }
            );
    }
}
