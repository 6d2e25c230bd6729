using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;
using static Solmira.Resort.Trade.Ships.Screen.CargoAssets;

namespace Solmira.Resort.Trade.Ships.Screen;

internal sealed partial class CargoShipItemScreen
{
    private const float LANE_WIDTH = 1660;
    private const float LANE_HEIGHT = 270;
    private const float FIRST_LANE_TOP = 66;
    private const float OUT_OF_SIGHT = 1560;

    /// <summary>The water before each lane, as in the picture of the sea.</summary>
    private static readonly Color[] s_waters = [Color.Hex(0x1F9FDE), Color.Hex(0x27B2E2), Color.Hex(0x36C4E4)];

    public static Node Template(int lane, Harvest harvest)
    {
        var ship = Ship(lane, harvest, out var boxes, out var crates, out var deck, out var status);
        var voyage = Voyage(lane, out var countdown, out var price, out var coupon);
        var offer = RepairOffer(out var costs, out var unlock, out var unlockText);
        var barrier = Kit.Stack(
                Kit.Picture(FOLDER + "buoys").Anchored(Anchor.BottomLeft, 90, 0),
                Kit.Row(Kit.Icon("lock", 68), Kit.Number(out var levelText))
                    .On("kit/button-stone")
                    .Padded(new Edges(44, 14, 52, 32))
                    .AtLeast(340)
                    .Pinned(Anchor.Center, 44, -66)
                    .Out(out var level),
                offer
            )
            .Named("Locked")
            .Fill();

        return Kit.Stack(
                Sailing(ship, out var animator).Anchored(Anchor.BottomLeft, 134, -10),
                voyage,
                Kit.Picture(FOLDER + "swell")
                    .Tinted(s_waters[lane % s_waters.Length])
                    .Anchored(Anchor.BottomRight, 0, -26),
                Kit.Picture(FOLDER + "foam").Anchored(Anchor.BottomRight, 0, -26),
                barrier,
                Kit.Picture(out var pier).Anchored(Anchor.BottomLeft, 0, -12),
                Kit.Picture(FOLDER + "rope").Anchored(Anchor.BottomLeft, 80, 64).Out(out var rope).Hidden(),
                // On the planks of the quay, between what stands there.
                BuildingLevelView
                    .Template(out var badge, 76, isButton: true, isUpright: true)
                    .Pinned(Anchor.BottomLeft, -75, 80)
                    .Hidden(),
                Kit.Pill()
                    .Named("Tokens")
                    .Padded(16, 4)
                    .Anchored(Anchor.BottomRight, 250, 34)
                    .With(new RewardList(() => ResortKit.RewardLine(out _, 48)))
                    .Out(out RewardList tokens)
            )
            .Named($"Lane{lane + 1}")
            .Sized(LANE_WIDTH, LANE_HEIGHT)
            .Anchored(Anchor.TopRight, 0, FIRST_LANE_TOP + lane * LANE_HEIGHT)
            .With(
                new CargoShipItemScreen
                {
                    m_boxes = boxes,
                    m_crates = crates,
                    m_statusText = status,
                    m_pier = pier,
                    m_mooringRope = rope,
                    m_shipMiniatureAnimator = animator,
                    m_shipMiniatureImage = deck,
                    m_buildingLevelView = badge,
                    m_unlockPanel = barrier,
                    m_levelContainer = level,
                    m_levelText = levelText,
                    m_offer = offer,
                    m_unlockCosts = costs,
                    m_unlockPriceText = unlockText,
                    ButtonUnlock = unlock,
                    m_timerPanel = voyage,
                    m_countdown = countdown,
                    m_speedUpPrice = price,
                    m_couponButton = coupon,
                    m_eventRewardTokenContainer = tokens.Node,
                    m_eventTokenRewardView = tokens,
                    m_harvest = harvest,
                }
            );
    }

    private static Node Ship(
        int lane,
        Harvest harvest,
        out CellList<CargoShipRequirementItemScreen> boxes,
        out CellList<CargoShipRewardItemScreen> crates,
        out Image deck,
        out Label status
    ) =>
        Kit.Stack(
                Kit.Picture(out deck),
                Deck("Boxes", () => CargoShipRequirementItemScreen.Template(harvest), out boxes),
                Deck("Crates", () => CargoShipRewardItemScreen.Template(harvest), out crates),
                Kit.Picture(OfLane("hull", lane)),
                Kit.Caption(out status).Pinned(Anchor.Bottom, 10, 62)
            )
            .Named("Ship");

    /// <summary>What lies on the water while the ship is away. Its side has room for the tokens.</summary>
    private static Node Voyage(int lane, out Countdown countdown, out GemPriceButton price, out CouponButton coupon) =>
        Kit.Stack(
                Kit.Row(
                        Kit.Column(
                                Kit.Text(Theme.Heading, "screen.cargoship.under_way"),
                                ResortKit.Countdown(out countdown, 360)
                            )
                            .Gap(8),
                        ResortKit.GemPrice(out price).Out(out var gems),
                        ResortKit.Coupon(ItemID.Cargoship_SpeedUp_Coupom, out coupon, gems)
                    )
                    .On("kit/paper")
                    .Padded(new Edges(28, 18, 28, 24))
                    .Pinned(Anchor.Center, -280)
                    .Entering(0),
                Kit.Stack(Kit.Picture(OfLane("tug", lane)).Rocking(1.5f, 1.4f).Entering(1))
                    .Anchored(Anchor.BottomRight, 50, 0)
            )
            .Named("Voyage")
            .Fill();

    private static Node RepairOffer(out RequirementList costs, out Button unlock, out Label price) =>
        Kit.Row(
                Kit.Text(Theme.Heading, "screen.cargoship.broken_pier").Wrapped().Wide(190),
                ResortKit.Requirements(out costs, 112),
                Kit.Button(ButtonStyle.Primary, out unlock, out price).Named("Unlock")
            )
            .On("kit/paper")
            .Gap(30)
            .Padded(new Edges(30, 16, 30, 22))
            .AtLeast(0, 168)
            .Pinned(Anchor.Center, 44, -16);

    private static Node Deck<TCell>(string name, Func<Node> cell, out CellList<TCell> cells)
        where TCell : Component =>
        Kit.Row().Named(name).Gap(0).Anchored(Anchor.Bottom, 0, 102).With(cells = new CellList<TCell>(cell));

    /// <summary>Gives the ship its clips, and a berth to play them from.</summary>
    private static Node Sailing(Node ship, out Animator animator)
    {
        animator = new Animator()
            .Clip(
                nameof(ShipMiniatureStates.ShipIdling),
                () =>
                    ship.TweenAnchoredPosition(new(0, -4), 1.6f)
                        .From(Vector2.Zero)
                        .Ease(Ease.InOutSine)
                        .Loops(Tween.ENDLESS, LoopType.BackAndForth)
            )
            .Clip(
                nameof(ShipMiniatureStates.ShipDeparting),
                () => ship.TweenAnchoredX(OUT_OF_SIGHT, 1.5f).Ease(Ease.InCubic)
            )
            .Clip(
                nameof(ShipMiniatureStates.ShipArriving),
                () =>
                {
                    ship.AnchoredPosition = new(OUT_OF_SIGHT, 0);
                    return ship.TweenAnchoredX(0, 1.3f).Ease(Ease.OutCubic);
                }
            );
        return new Node("Berth").Sized(1440, 290).With(animator).Add(ship.Pinned(Anchor.Center)).Hidden();
    }
}
