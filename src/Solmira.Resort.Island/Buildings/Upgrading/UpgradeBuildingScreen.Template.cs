using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Help;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Buildings.Upgrading;

internal sealed partial class UpgradeBuildingScreen
{
    private const string ART = "resort/places/upgrade/";
    private const float PICTURE_SIZE = 300;
    private const float PRODUCT_SIZE = 50;
    private const float GIFT_SIZE = 78;
    private const float LONE_PICTURE_SIZE = 360;

    // Where the duration stands on the plan.
    private static readonly Vector2 s_underArrow = new(0, -300);
    private static readonly Vector2 s_besidePicture = new(270, -240);

    public static Node Template()
    {
        var plan = Kit.Stack(
                Pictures(out var current, out var arrow, out var next).Anchored(Anchor.Top, 0, 40),
                Kit.Pill(Kit.Caption(out var stage)).Named("Stage").Pinned(Anchor.Top, 0, 4),
                Kit.Pill(Kit.Icon("clock", 44), Kit.Caption(out var duration))
                    .Named("Duration")
                    .Pinned(Anchor.Top)
                    .Out(out var durationPill),
                UpgradeLevelBar.Template(out var levelBar).Wide(640).Pinned(Anchor.Bottom, 0, 58),
                ResortKit.Countdown(out var timer, 480).Pinned(Anchor.Bottom, 0, 58)
            )
            .Named("Plan")
            .Sized(980, 436);

        var trestle = Trestle(out var items, out var levels);
        var speech = Speech(
            out var description,
            out var catalogue,
            out var catalogueTitle,
            out var products,
            out var giftsBox,
            out var gifts,
            out var couponUse,
            out var closedNotice
        );
        var actions = Actions(
            out var shedCoupon,
            out var warehouseCoupon,
            out var upgrade,
            out var action,
            out var speedUp
        );
        var place = Kit.Stack(
            Kit.Picture(ART + "site"),
            plan.Anchored(Anchor.TopLeft, 150, 214),
            trestle.Anchored(Anchor.BottomLeft, 135, 130),
            ResortKit.Host("bruna", out var host, 470, facesLeft: true).Anchored(Anchor.BottomRight, 30, 66),
            speech.Anchored(Anchor.BottomRight, 101, 548),
            actions.Anchored(Anchor.BottomLeft, 905, 66)
        );
        return ResortKit
            .Place(
                Kit.Title(out var title, ButtonStyle.Secondary),
                place,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.upgrade_building)
            )
            .With(
                new UpgradeBuildingScreen
                {
                    m_title = title,
                    m_stageText = stage,
                    m_duration = durationPill,
                    m_durationText = duration,
                    m_closedNotice = closedNotice,
                    m_description = description,
                    m_producedItemsBox = catalogue,
                    m_productionText = catalogueTitle,
                    m_producedItems = products,
                    m_giftsBox = giftsBox,
                    m_gifts = gifts,
                    m_couponUse = couponUse,
                    m_currentBuildingImage = current,
                    m_nextBuildingImage = next,
                    m_arrow = arrow,
                    m_levelBar = levelBar,
                    m_timer = timer,
                    m_itemRequirements = items,
                    m_textRequirements = levels,
                    m_upgradeButton = upgrade,
                    m_buttonText = action,
                    m_speedUpButton = speedUp,
                    m_shedCouponButton = shedCoupon,
                    m_warehouseCouponButton = warehouseCoupon,
                    m_host = host,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Pictures(out Image current, out Node arrow, out Image next) =>
        Kit.Row(
                Kit.Icon(out current, PICTURE_SIZE).Named("Current"),
                Kit.Picture(ART + "arrow").AlignedSelf(Align.Center).Out(out arrow),
                Kit.Icon(out next, PICTURE_SIZE).Named("Next")
            )
            .Aligned(Align.End);

    /// <summary>What the work takes: goods, or first the levels that the player lacks.</summary>
    private static Node Trestle(out RequirementList items, out CellList<RequirementTextBox> levels) =>
        Kit.Stack(
                ResortKit.Requirements(out items, 150),
                Kit.Row().Named("Levels").With(levels = new CellList<RequirementTextBox>(RequirementTextBox.Template))
            )
            .Named("Trestle")
            .Sized(750, 190);

    /// <summary>What Bruna says of the building, and what it makes.</summary>
    private static Node Speech(
        out Label description,
        out Node catalogue,
        out Label catalogueTitle,
        out CellList<ItemView> products,
        out Node giftsBox,
        out CellList<ItemRewardView> gifts,
        out Label couponUse,
        out Node closedNotice
    )
    {
        products = new CellList<ItemView>(() => ResortKit.Item(out _, PRODUCT_SIZE, isFramed: false));
        gifts = new CellList<ItemRewardView>(() => ResortKit.Reward(out _, GIFT_SIZE));
        return Kit.Bubble(
                Kit.Body(out description),
                Kit.Column(Kit.Body(out catalogueTitle), Kit.Grid(9).Gap(0).With(products))
                    .Named("Products")
                    .Gap(8)
                    .Out(out catalogue),
                Kit.Row(Kit.Body("upgrade_screen.gifts"), Kit.Row().Named("Gifts").Gap(6).With(gifts))
                    .Out(out giftsBox),
                Kit.Body(out couponUse),
                Kit.Body("upgrade_screen.closed").Named("Closed").Out(out closedNotice),
                Kit.BubbleArrow()
            )
            .Wide(492)
            .SilentInLessons();
    }

    private static Node Actions(
        out CouponButton shedCoupon,
        out CouponButton warehouseCoupon,
        out Button upgrade,
        out Label action,
        out GemPriceButton speedUp
    ) =>
        Kit.Column(
                Kit.Stack(ResortKit.Coupon(ItemID.Shed_Upgrade_Coupom, out shedCoupon)),
                Kit.Stack(ResortKit.Coupon(ItemID.Warehouse_Upgrade_Coupom, out warehouseCoupon)),
                Kit.MainButton(ButtonStyle.Primary, out upgrade, Kit.Text(Theme.Title, out action)).Named("Upgrade"),
                ResortKit.GemPrice(out speedUp, Kit.Caption("button.speed_up"))
            )
            .Gap(2)
            .Wide(400)
            .Tall(260);
}
