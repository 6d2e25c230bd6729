using Solmira.Resort.UI;

namespace Solmira.Resort.Trade.Dealer.Screens;

internal sealed partial class DrugDealerHireScreen
{
    private const int COLUMNS = 7;

    public static Node Template()
    {
        var drawers = Kit.Grid(COLUMNS).Named("Drawers").Gap(4).Aligned(Align.Start).Wide(1046);
        var cabinet = Kit.Column(
                ResortKit.TabRow(),
                Kit.Stack(
                        Kit.Scroll(Axis.Vertical, out var scroll, drawers, thumbColor: Theme.Reward.Base),
                        ResortKit.TabPanels()
                    )
                    .Sized(1094, 472)
            )
            .Gap(18)
            .InStall();
        var wish = Kit.Bubble(
                Kit.Body("screen.drug_dealer_hire.select").Wide(300).Out(out var hint),
                Kit.Row(
                        ResortKit.Item(out var item, 110, isFramed: false),
                        Kit.Text(Theme.Heading with { Size = 30 }, out var name).Wrapped().Wide(200)
                    )
                    .Gap(Theme.SMALL_GAP)
                    .Out(out var selection),
                Kit.BubbleArrow()
            )
            .AboveHost();
        var contract = Kit.Row(
                Kit.Caption(out var contractText),
                ResortKit.Clock(out var countdown),
                Kit.Space(20),
                Kit.Button(
                        ButtonStyle.Primary,
                        out var search,
                        Kit.Icon("resort/icons/lens", 56),
                        Kit.Text(Theme.Number, "screen.drug_dealer_hire.search")
                    )
                    .Named("Search")
            )
            .OnSideboard();
        var title = Kit.Title("screen.drug_dealer_hire.title");
        return WagonKit
            .Wagon(title, Kit.Picture(WagonKit.ART + "cabinet"), out _, out _, cabinet, wish, contract)
            .With(
                new DrugDealerHireScreen
                {
                    SearchButton = search,
                    ItemsViewport = scroll,
                    ItemHireContainer = drawers,
                    m_selection = selection,
                    m_selectedItem = item,
                    m_itemNameText = name,
                    m_selectText = hint,
                    m_contractText = contractText,
                    m_contractCountdown = countdown,
                    ShouldShowWorld = true,
                }
            );
    }
}
