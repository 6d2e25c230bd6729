using Solmira.Resort.UI;

namespace Solmira.Resort.Trade.Dealer.Screens;

internal sealed partial class DrugDealerHiringScreen
{
    public static Node Template()
    {
        var contractPage = Page(
            Kit.Row().Named("Contracts").Gap(36).Anchored(Anchor.Top, 0, 34).Out(out var contracts),
            Kit.Caption(TEXTS + "small_print")
        );
        var itemsPage = Page(
            Kit.Row().Named("Offers").Gap(36).Anchored(Anchor.Bottom, 0, 30).Out(out var offers),
            Kit.Button(
                    ButtonStyle.Primary,
                    out var newSearch,
                    Kit.Icon("resort/icons/lens", 56),
                    Kit.Text(Theme.Number, TEXTS + "new_search")
                )
                .Named("NewSearch")
        );
        var breakPage = Page(
            Kit.Picture(WagonKit.ART + "steam").Pinned(Anchor.Center, 416, 100).Pulsing(1.12f, 1.2f),
            Kit.Row(Kit.Caption(TEXTS + "back_in"), ResortKit.Countdown(out var countdown, 480))
        );
        var dialogue = Kit.Bubble(Kit.Body(out var dialogueText).Wide(310), Kit.BubbleArrow()).AboveHost();
        var title = Kit.Title(TEXTS + "title");
        var view = Kit.Picture(WagonKit.ART + "road", out var backdrop);
        return WagonKit
            .Wagon(title, view, out _, out _, contractPage, itemsPage, breakPage, dialogue)
            .With(
                new DrugDealerHiringScreen
                {
                    m_contractPage = contractPage,
                    m_itemsPage = itemsPage,
                    m_breakPage = breakPage,
                    m_contractContainer = contracts,
                    m_fetchItemsContainer = offers,
                    m_newSearchButton = newSearch,
                    m_breakCountdown = countdown,
                    m_dialogueText = dialogueText,
                    m_backdrop = backdrop,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Page(Node stall, Node sideboard) =>
        Kit.Stack(Kit.Stack(stall).InStall(), sideboard.OnSideboard()).Named("Page").Fill();
}
