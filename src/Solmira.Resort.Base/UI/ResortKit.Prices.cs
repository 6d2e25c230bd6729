using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.UI;

internal static partial class ResortKit
{
    /// <summary>Set its <c>Price</c> and listen to <c>Confirmed</c>.</summary>
    /// <param name="before">What stands on its face before the gem, such as a word.</param>
    public static Node GemPrice(out GemPriceButton price, params ReadOnlySpan<Node> before)
    {
        var node = Kit.Button(
            ButtonStyle.Reward,
            out var button,
            [
                .. before,
                Kit.Icon("gem", 54).Out(out var gem),
                Kit.Number(out var amount),
                TooltipConfirmSpendHC.Template(out var confirm),
            ]
        );
        price = new GemPriceButton
        {
            Button = button,
            Confirmation = confirm,
            m_priceText = amount,
            m_gem = gem,
        };
        return node.Named("GemPrice").AtLeast(160, 104).With(price);
    }

    /// <summary>A purple button that is there while the player has the coupon.</summary>
    /// <param name="ordinary">The button beside it, which an obligatory coupon hides.</param>
    public static Node Coupon(ItemID item, out CouponButton coupon, Node? ordinary = null)
    {
        var node = Kit.Button(
            ButtonStyle.Magic,
            out var button,
            Kit.Icon(out var icon, 68),
            Kit.Caption(out var amount)
        );
        coupon = new CouponButton
        {
            Button = button,
            CouponItemId = item,
            m_icon = icon,
            m_amountText = amount,
            m_defaultActionButton = ordinary,
        };
        return node.Named("Coupon").AskingAnew().Padded(new Edges(20, 4, 24, 22)).AtLeast(160, 104).With(coupon);
    }

    /// <summary>One that stands for goods. Whoever has them is asked first, lest the coupon be spent by mistake.</summary>
    public static Node GoodsCoupon(
        ItemID item,
        out CouponButton coupon,
        out TooltipConfirmSpendHC confirm,
        Node ordinary
    ) => Coupon(item, out coupon, ordinary).Add(TooltipConfirmSpendHC.Template(out confirm, "tooltip.confirm_coupon"));
}
