using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Production.Factories;

internal sealed partial class FactoryScreen
{
    private const float COUNTER_WIDTH = 1310;

    private static readonly Vector2 s_cabinet = new(390, 344);

    public static Node Template()
    {
        var room = FactoryRoom
            .Template(out var furniture)
            .Add(
                DropArea(out var slotsZone).At(722, 500),
                ProducerPlaque.Template(out var plaque).Anchored(Anchor.TopLeft, 172, 236),
                Belt(out var offer, out var price, out var coupon)
                    .Anchored(Anchor.BottomRight, 1090, 532)
                    .Out(out var belt),
                Kit.Stack().Named("Machine").At(1040, 620).Out(out var machine),
                Kit.Grid(0)
                    .Named("Shelves")
                    .Gap(0)
                    .Sized(s_cabinet.X, s_cabinet.Y)
                    .At(1534, 446)
                    .Out(out GridLayout shelves),
                Kit.Pill(Kit.Text(Theme.Small, "screen.factory.collect"))
                    .Named("SweepHint")
                    .SilentInLessons()
                    .AtLeast(height: 48)
                    .At(1490, 664)
                    .Out(out var sweepHint),
                ResortKit.Host("tamsin", out var host, 400, facesLeft: true).At(1706, 860),
                Cards(out var cardsTween).Out(out var cards),
                ProducerArrows.Template(out var arrows)
            );
        return ResortKit
            .Place(
                Kit.Title(out var name, ButtonStyle.Secondary),
                room,
                ResortKit.Purses(),
                Harvest.Template(out var harvest),
                HelperButton.Template(HelperScreenType.factory)
            )
            .With(
                new FactoryScreen
                {
                    m_factoryName = name,
                    m_room = furniture,
                    m_plaque = plaque,
                    m_arrows = arrows,
                    m_host = host,
                    m_jobViewContainer = cards,
                    m_jobContainerTween = cardsTween,
                    m_queueContainer = machine,
                    m_jobQueueContainer = belt,
                    m_slotsZone = slotsZone,
                    m_slotOffer = offer,
                    m_increaseQueueSize = price,
                    m_couponButton = coupon,
                    m_shelvesItemsContainer = shelves,
                    m_sweepHint = sweepHint,
                    m_shelvesItemViewModel = () => ShelvesItemView.Template(harvest),
                    ShouldShowWorld = true,
                }
            );
    }

    /// <summary>Cards move together, and then shrink, when the counter is too short for them.</summary>
    private void FitCards(int count)
    {
        var width = count * JobView.Size.X;
        var gap = Math.Clamp((COUNTER_WIDTH - width) / Math.Max(1, count - 1), 10, 24);
        var scale = MathF.Min(1, COUNTER_WIDTH / (width + gap * (count - 1)));
        m_jobViewContainer.Gap(gap).Wide(COUNTER_WIDTH / scale).LocalScale = new Vector2(scale);
    }

    /// <summary>Lights the belt up while a card is dragged, and reaches well round it and the machine.</summary>
    private static Node DropArea(out Image area)
    {
        area = new Image { Sprite = Art.Get(FactoryRoom.ART + "drop-area"), Alpha = 0 };
        return new Node("SlotsZone") { Tag = SLOTS_ZONE_TAG }
            .With(area)
            .Sized(1150, 520);
    }

    private static Node Belt(out Node offer, out SlotPriceButton price, out CouponButton coupon) =>
        Kit.Row(
                Kit.Column(
                        Kit.Text(Theme.Subheading with { Size = 24 }, "screen.factory.add_slot"),
                        Kit.Row(
                                SlotPriceButton.Template(out price, ActionType.NewFactorySlot).Out(out var ordinary),
                                ResortKit.Coupon(ItemID.Factory_Slot_Coupom, out coupon, ordinary).Named("SlotCoupon")
                            )
                            .Gap(4)
                    )
                    .Gap(2)
                    .Out(out offer)
            )
            .Named("Belt")
            .Gap(4)
            .Aligned(Align.End);

    private static Node Cards(out EasyTweenPositionComponent entrance)
    {
        entrance = new EasyTweenPositionComponent
        {
            UseOriginalPosition = true,
            Data = new()
            {
                StartPosition = new Vector2(0, -70),
                Base = new()
                {
                    Duration = 0.3f,
                    Ease = Ease.OutBack,
                    SetStartValue = true,
                    UnscaledTime = true,
                },
            },
        };
        return Kit.Row().Named("Cards").Justified(Align.Start).Wide(COUNTER_WIDTH).At(815, 930).With(entrance);
    }
}
