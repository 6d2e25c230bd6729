using Solmira.Resort.Events.Screens.Results;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Guilds.Regattas.Screens;

internal sealed partial class RegattaRewardScreen
{
    private const int CARDS_IN_VIEW = 5;
    private const float GAP = 10;

    public static Node Template()
    {
        var cards = new CellList<EventHeroMomentRewardView>(EventHeroMomentRewardView.Template);
        var prizes = Kit.Scroll(Axis.Horizontal, out var scroll, Kit.Row().Gap(GAP).With(cards), hasScrollbar: false)
            .Sized((EventHeroMomentRewardView.WIDTH + GAP) * CARDS_IN_VIEW - GAP, 360);
        var harbour = RegattaArt.Harbour(
            out var host,
            RegattaArt.Picture("pontoon").Anchored(Anchor.BottomRight, 56, 40),
            EventRankPositionCardView.Template(out var place).Anchored(Anchor.BottomLeft, 386, 210),
            prizes.Scaled(0.78f).Anchored(Anchor.BottomRight, 106, 312),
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
