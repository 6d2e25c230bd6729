using Solmira.Resort.Shop.Store.Cards;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Offers;

internal sealed partial class SpecialOfferScreen
{
    public static Node Template()
    {
        var hamper = Kit.Column(Shelf(), Shelf().Out(out var lowerShelf)).Gap(4);
        var stall = Kit.Stack(
            Kit.Picture(ART + "stall"),
            new Node("Character").Sized(520).Pinned(Anchor.Center, -530, -110).Out(out var character),
            Kit.Bubble(Kit.Body(out var description), Kit.BubbleArrow())
                .Wide(440)
                .Pinned(Anchor.Center, -520, 216)
                .Out(out var speech),
            SpecialOfferItemView.Template(out var main).Pinned(Anchor.Center, -60, 0),
            hamper.Pinned(Anchor.Center, 470, 62),
            Kit.Icon("plus", 84).Pinned(Anchor.Center, 160, 50).Out(out var plus),
            Kit.Stack(Kit.Picture(ART + "rosette"), Kit.Text(Theme.Caption with { Size = 36 }, out var percentageText))
                .Pinned(Anchor.Center, 750, 260)
                .Rocking(4, 1.6f)
                .Out(out var percentage),
            Kit.Body(out var info).Wide(900).Pinned(Anchor.Center, 240, -242),
            Kit.Column(
                    Timer(out var timerText).Out(out var timer),
                    Kit.Plate(Theme.Magic.Shade, Kit.Text(Theme.Small, "screen.special_offer.one_time"))
                        .Padded(20, 6)
                        .Out(out var oneTime)
                )
                .Gap(6)
                .Pinned(Anchor.Center, -530, -410),
            Kit.Row(
                    Kit.MainButton(ButtonStyle.Secondary, "button.no_thanks", out var back).Named("NoThanks").Wide(400),
                    Kit.MainButton(
                            ButtonStyle.Primary,
                            out var buy,
                            PriceTag.StruckOut(out var fullPriceText, 36).Tinted(Theme.Ink).Out(out var fullPrice),
                            Kit.Text(Theme.Title, out var price)
                        )
                        .Named("BuyOffer")
                        .Wide(400)
                )
                .Gap(40)
                .Pinned(Anchor.Center, 240, -400)
        );
        var place = ResortKit.Place(Kit.Title(out var title), stall, ResortKit.Purses());

        // A one-time offer asks before it closes.
        var close = place.FindAll<UIScreenCloseButton>(includeInactive: true).Single();
        close.Enabled = false;
        return place.With(
            new SpecialOfferScreen
            {
                m_titleText = title,
                m_descriptionText = description,
                m_infoText = info,
                m_percentage = percentage,
                m_percentageText = percentageText,
                m_fullPrice = fullPrice,
                m_fullPriceText = fullPriceText,
                m_offerPriceText = price,
                m_timerText = timerText,
                m_endDateContainer = timer,
                m_oneTimeContainer = oneTime,
                m_characterPosition = character,
                m_mainReward = main,
                m_rewardViews = hamper.FindAll<ItemRewardView>(includeInactive: true),
                m_sevenRewardsContainer = lowerShelf,
                m_descriptionContainer = speech,
                m_plusIcon = plus,
                m_backButton = back,
                m_buyButton = buy,
                m_closeButton = close.Node.Get<Button>(),
            }
        );
    }

    private static Node Shelf() => Kit.Row([.. Enumerable.Range(0, 3).Select(_ => Ware())]).Gap(12);

    private static Node Ware() => ResortKit.Reward(out _, 144);
}
