using Solmira.Resort.UI;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Trade.Ships.Screen;

internal sealed partial class CargoShipPopUpScreen
{
    public static Node Template()
    {
        var bubble = Kit.Bubble(
                Kit.Row(
                        ResortKit.Requirement(out var view, 116),
                        Kit.Column(
                                Kit.Heading(out var name),
                                Kit.Row(
                                        Gain("resort/icons/xp", out var xp),
                                        Gain("coin", out var coins).Out(out var soft)
                                    )
                                    .Out(out var gains),
                                Kit.Text(Theme.Note, out var later),
                                Kit.Text(Theme.Note, out var maker)
                            )
                            .Aligned(Align.Start)
                            .Gap(2)
                    )
                    .AlignedSelf(Align.Start),
                Kit.Row(
                        Kit.Button(ButtonStyle.Primary, "screen.cargoship.popup.load", out var deal)
                            .Named("Load")
                            .Flex()
                            .Out(out var load),
                        ResortKit.GoodsCoupon(
                            ItemID.Cargoship_Fill_Box_Coupom,
                            out var coupon,
                            out var confirmCoupon,
                            load
                        )
                    )
                    .Gap(14),
                BubblePoint.Template(out var point)
            )
            .AtLeast(520)
            .Solid()
            .Pinned(Anchor.Center);
        return Kit.Screen(bubble)
            .With(
                new CargoShipPopUpScreen
                {
                    m_view = view,
                    m_nameText = name,
                    DealButton = deal,
                    m_couponButton = coupon,
                    m_confirmCoupon = confirmCoupon,
                    m_rewardsContainer = gains,
                    m_rewardText = later,
                    m_makerText = maker,
                    m_xpText = xp,
                    m_softText = coins,
                    m_softContainer = soft,
                    m_point = point,
                    m_screenContainer = bubble,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Gain(string icon, out Label amount) =>
        Kit.Row(Kit.Icon(icon, 50), Kit.Text(Theme.Subheading with { Size = 32 }, out amount)).Gap(4);
}
