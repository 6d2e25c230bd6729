using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;
using Solmira.Resort.UI.Prices;
using static Solmira.Resort.Trade.Post.Screens.PostKit;

namespace Solmira.Resort.Trade.Post.Screens;

internal sealed partial class TradingPostScreen
{
    /// <summary>A longer sentence takes two lines, or its bubble would cover the visitor's face.</summary>
    private const float WISH_WIDTH = 440;

    public static Node Template()
    {
        var board = Board(out var scroll, out var toggles);
        var window = Window(out var visitor, out var stage);
        var baskets = Kit.Row(Kit.Row().Gap(0).Out(out var firstBaskets), Kit.Row().Gap(0).Out(out var moreBaskets))
            .Named("Baskets")
            .Gap(0);
        var boost = Boost(out var adButton, out var getBoost, out var boosted);
        var offer = Speech(
            Kit.Column(Kit.Body(out var wish).AtMost(WISH_WIDTH), Kit.Heading(out var rewardLabel)).Gap(2),
            Kit.Row(ResortKit.Rewards(out var rewards, 108).Gap(10), boost).Gap(10)
        );
        var buttons = Buttons(
            out var skip,
            out var skipWait,
            out var confirmSkip,
            out var coupon,
            out var confirmCoupon,
            out var complete
        );
        var selected = Kit.Stack(
                offer.Named("Offer"),
                baskets.Anchored(Anchor.BottomLeft, 934, 252).Wide(600).Justified(Align.Center),
                buttons.Pinned(Anchor.Center, 388, -422)
            )
            .Fill();

        var keeper = Keeper();
        var gains = Harvest.Template(out var harvest);
        var celebration = new DealCelebration
        {
            m_nextDeal = [.. new[] { visitor, offer, baskets }.Select(node => node.AddComponent(new CanvasGroup()))],
            m_buttons = buttons.AddComponent(new CanvasGroup()),
            m_stage = stage,
            m_thanks = Speech(Kit.Heading(out var thanks), ResortKit.Rewards(out var paid, 108).Gap(10))
                .Named("Thanks")
                .Hidden(),
            m_thanksText = thanks,
            m_paid = paid,
            m_harvest = harvest,
        };
        var stall = Kit.Stack(
            Prop("stall"),
            board.Pinned(Anchor.Center, -450, -31),
            TradingPostMilestonesTab.Template().Pinned(Anchor.Center, -450, -424).Out(out TradingPostMilestonesTab tab),
            window.Pinned(Anchor.Center, 390, 30),
            keeper,
            Prop("counter").Anchored(Anchor.BottomRight),
            selected,
            celebration.m_thanks
        );
        var screen = ResortKit.Place(
            Kit.Title(out var title),
            stall,
            ResortKit.Purses(),
            gains,
            HelperButton.Template(HelperScreenType.trading_post),
            new Node("Celebration").Fill().With(celebration)
        );
        return screen.With(
            new TradingPostScreen
            {
                CompleteDealButton = complete,
                SkipDealButton = skip,
                m_skipWait = skipWait,
                m_confirmSkip = confirmSkip,
                CloseScreenButton = screen.FindInChildren<UIScreenCloseButton>()!.Node.Get<Button>(),
                MilestonesTab = tab,
                m_title = title,
                m_dealsScroll = scroll,
                m_toggleGroup = toggles,
                m_dealSelectedContainer = selected,
                m_noDealContainer = keeper,
                m_couponButton = coupon,
                m_confirmCoupon = confirmCoupon,
                m_visitorAnchor = visitor,
                m_requirementContainers = [firstBaskets, moreBaskets],
                m_wishText = wish,
                m_rewardLabel = rewardLabel,
                m_rewardViews = rewards,
                m_adButton = adButton,
                m_boostContainer = boost,
                m_boostedTape = boosted,
                m_getBoostTape = getBoost,
                m_celebration = celebration,
            }
        );
    }

    private static Node Board(out ScrollView scroll, out ToggleGroup toggles) =>
        Kit.Scroll(
                Axis.Vertical,
                out scroll,
                Kit.Grid(COLUMNS)
                    .Named("Deals")
                    .Gap(20)
                    .Padded(new Edges(19, 22, 19, 18))
                    .With(toggles = new ToggleGroup()),
                hasScrollbar: false
            )
            .Sized(654, 536);

    /// <summary>It cuts off whoever walks out of it.</summary>
    private static Node Window(out Node visitor, out Node served) =>
        Kit.Stack(Spot("Visitor").Out(out visitor), Spot("Served").Out(out served)).Sized(852, 500).With(new Mask());

    /// <summary>A film that raises the pay, and the tape that says whether it has been seen.</summary>
    private static Node Boost(out TradingPostADButton ad, out Node getBoost, out Node boosted) =>
        Kit.Stack(
                Kit.Button(ButtonStyle.Secondary, out var watch, Kit.Icon("resort/icons/film", 60))
                    .Named("Boost")
                    .Sized(150, 104),
                Tape("screen.trading_post.get_boost").Pinned(Anchor.Bottom, 0, 2).Out(out getBoost),
                Tape("screen.trading_post.boosted").Pinned(Anchor.Bottom, 0, 2).Out(out boosted)
            )
            .Padded(new Edges(12, 0, 12, 12))
            .With(ad = new TradingPostADButton { m_button = watch });

    private static Node Buttons(
        out Button skip,
        out Label skipWait,
        out TooltipConfirmSpendHC confirmSkip,
        out CouponButton coupon,
        out TooltipConfirmSpendHC confirmCoupon,
        out Button complete
    ) =>
        Kit.Row(
                Kit.Button(
                        ButtonStyle.Danger,
                        out skip,
                        Kit.Column(
                                Kit.Text(Theme.Number, "button.skip_deal"),
                                Kit.Row(Kit.Icon("clock", 34), Kit.Text(Theme.Small, out skipWait)).Gap(4)
                            )
                            .Gap(-6),
                        TooltipConfirmSpendHC.Template(out confirmSkip, "tooltip.confirm_skip")
                    )
                    .Named("Skip")
                    .AskingAnew()
                    .Wide(190),
                ResortKit.GoodsCoupon(
                    ItemID.Trading_Post_Deal_Coupom,
                    out coupon,
                    out confirmCoupon,
                    ordinary: new Node()
                ),
                Kit.MainButton(ButtonStyle.Primary, "button.complete", out complete).Named("Complete").Flex()
            )
            .Wide(826);

    /// <summary>Whoever minds the counter while no visitor stands there.</summary>
    private static Node Keeper() =>
        Kit.Stack(
                ResortKit.Host("starling", out _, 500, facesLeft: true).Pinned(Anchor.Center, 640, 16),
                Speech(
                    Kit.Heading("screen.trading_post.no_deal.title"),
                    Kit.Body("screen.trading_post.no_deal.text").Wide(400)
                )
            )
            .Named("NoDeal")
            .Fill();

    /// <summary>Where a visitor stands in the window.</summary>
    private static Node Spot(string name) => new Node(name).Sized(10).Pinned(Anchor.Center, 294, -56);

    /// <summary>What is said from behind the counter.</summary>
    private static Node Speech(Node heading, Node content) =>
        Kit.Bubble(heading, content, Kit.BubbleArrow(Anchor.Right)).AtLeast(440).Anchored(Anchor.TopLeft, 944, 282);
}
