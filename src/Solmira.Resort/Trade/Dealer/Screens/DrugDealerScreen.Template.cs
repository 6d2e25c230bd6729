using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Dealer.Screens;

internal sealed partial class DrugDealerScreen
{
    public static Node Template()
    {
        var upper = Shelf().Add(SlotForSale(out var buySlot).Out(out var slot));
        var lower = Shelf();
        var shelves = Kit.Scroll(
                Axis.Horizontal,
                out var scroll,
                Kit.Column(upper, lower).Gap(0).Aligned(Align.Start).AtLeast(WagonKit.StallSize.X),
                thumbColor: Theme.Reward.Base
            )
            .InStall();
        var notices = Kit.Stack(
                Paper().Out(out var paper),
                Found(out var item).Hidden().Out(out var found),
                Resting(out var breakCountdown).Hidden().Out(out var resting)
            )
            .Named("WantHelp");
        var help = Kit.Tappable(out var wantHelp, notices).AboveHost();
        var restock = Kit.Row(
                Kit.Caption("screen.drug_dealer.new_stock"),
                ResortKit.Countdown(out var countdown, 380),
                ResortKit.GemPrice(out var speedUp, Kit.Icon("refresh", 50)).Named("Restock")
            )
            .OnSideboard();
        var title = Kit.Title(out var titleText);
        return WagonKit
            .Wagon(title, Kit.Picture(WagonKit.ART + "shelves"), out var host, out var harvest, shelves, help, restock)
            .With(
                new DrugDealerScreen
                {
                    WantHelpButton = wantHelp,
                    WantHelp = paper,
                    ScrollView = scroll,
                    Harvest = harvest,
                    m_titleText = titleText,
                    m_upperContainer = upper,
                    m_bottomContainer = lower,
                    m_buySlotContainer = slot,
                    m_buySlotButton = buySlot,
                    m_speedUpButton = speedUp,
                    m_countdown = countdown,
                    m_fetchedItem = found,
                    m_fetchedItemImage = item,
                    m_hireBreakContainer = resting,
                    m_breakCountdown = breakCountdown,
                    m_host = host,
                    m_business = [shelves, help, paper, restock],
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Shelf() => Kit.Row().Named("Shelf").Gap(0).Padded(20, 0).Tall(DrugDealerDealView.Size.Y);

    private static Node SlotForSale(out GemPriceButton price) =>
        Kit.Stack(
                Kit.Stack(
                        Kit.Picture(WagonKit.ART + "crate-wanted"),
                        Kit.Column(Kit.Icon("plus", 56), Kit.Text(Theme.Small, "screen.drug_dealer.add_box")).Gap(4)
                    )
                    .Anchored(Anchor.Top, 0, 44),
                ResortKit.GemPrice(out price).Named("AddBox").AtLeast(200, 92).Anchored(Anchor.Bottom)
            )
            .Named("SlotForSale")
            .Sized(DrugDealerDealView.Size.X, DrugDealerDealView.Size.Y);

    private static Node Paper() =>
        Kit.Stack(
                Kit.Picture(WagonKit.ART + "paper"),
                Kit.Column(
                        Kit.Heading("screen.drug_dealer.want_help"),
                        Kit.Row(
                                Kit.Icon("resort/icons/lens", 76),
                                Kit.Text(Theme.Subheading, "screen.drug_dealer.want_help_hint").Wrapped().Wide(190)
                            )
                            .Gap(Theme.SMALL_GAP)
                    )
                    .Gap(Theme.SMALL_GAP)
            )
            .Pulsing(1.03f, 0.9f);

    private static Node Found(out Image item) =>
        Kit.Bubble(Kit.Heading("screen.drug_dealer.found"), Kit.Icon(out item, 96), Kit.BubbleArrow()).Gap(4).Wide(320);

    private static Node Resting(out Countdown countdown) =>
        Kit.Bubble(
                Kit.Heading("screen.drug_dealer.on_break"),
                ResortKit.Clock(out countdown, Theme.Heading),
                Kit.BubbleArrow()
            )
            .Wide(320);
}
