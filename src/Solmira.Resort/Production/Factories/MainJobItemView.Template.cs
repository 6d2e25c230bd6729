using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;

namespace Solmira.Resort.Production.Factories;

internal sealed partial class MainJobItemView
{
    /// <summary>The product lies in the machine's window, and the rest on its stand.</summary>
    private static Node Template()
    {
        var timer = Kit.Column(
                ResortKit.Countdown(out var countdown, 392),
                Kit.Row(
                        ResortKit
                            .GemPrice(out var speedUp)
                            .Named("SpeedUp")
                            .Padded(new Edges(14, 4, 18, 22))
                            .AtLeast(132, 104)
                            .Out(out var gems),
                        ResortKit
                            .Coupon(ItemID.Speed_Up_Product_Coupom, out var coupon, gems)
                            .Named("SpeedUpCoupon")
                            .Padded(new Edges(12, 4, 16, 22)),
                        RoomKit.AdButton(out var ad, out var adText)
                    )
                    .Gap(4)
            )
            .Gap(14);
        var empty = Kit.Stack(
            Kit.Picture(FactoryRoom.ART + "spot").Tinted(Theme.Wood.Base).Pinned(Anchor.Center, 0, 146),
            Kit.Pill(Kit.Icon("arrow-up", 44), Kit.Caption("screen.factory.drop_here"))
                .SilentInLessons()
                .Pinned(Anchor.Center, 0, -100)
        );
        var full = Kit.Bubble(Kit.Text(Theme.Subheading, "screen.factory.shelves_full"), Kit.BubbleArrow(Anchor.Top));
        return Kit.Stack(
                empty.Fill(),
                PlantBed
                    .Template(Product(out var product, 136), out var bed)
                    .Pinned(Anchor.Center, 0, 148)
                    .Out(out var occupied),
                timer.Pinned(Anchor.Center, 0, -104).Hidden(),
                full.Named("ShelvesFull").Pinned(Anchor.Center, 0, -104).Hidden()
            )
            .Named("RunningJob")
            .With(
                new MainJobItemView
                {
                    m_itemView = product,
                    m_bed = bed,
                    m_emptyStateContainer = empty,
                    m_occupiedStateContainer = occupied,
                    m_timerContainer = timer,
                    m_fullTextContainer = full,
                    m_countdown = countdown,
                    m_speedUpButton = speedUp,
                    m_couponButton = coupon,
                    m_speedAdButton = ad,
                    m_speedAdText = adText,
                }
            );
    }
}
