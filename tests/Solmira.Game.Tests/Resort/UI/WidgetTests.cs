/*
 * Checks the resort's shared widgets for prices, coupons, rewards, requirements, countdowns and
 * tabs. Each test exhibits a widget in its own game, feeds it through the calls and events that
 * screens use, and reads back what a player would see. Storage is emptied first, so every stock
 * count comes from the test's own gifts. WhileHolding and Texts do the shared work of opening a
 * tooltip and collecting its labels in order.
 */
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Tabs;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Game.Tests.Resort.UI;

public sealed class WidgetTests : IDisposable
{
    private const int MINT = 10;
    private const string BUBBLE = "Click again to spend";

    private readonly GameDriver m_game = GameDriver.InResort();

    public WidgetTests() => m_game.EmptyStorage();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void GemsAreSpentOnlyByASecondTapWithNoneElsewhereBetween()
    {
        m_game.Exhibit(ResortKit.GemPrice(out var gems));
        var (spent, refused) = (0, 0);
        gems.Price = 4;
        gems.Confirmed += () => spent++;
        gems.Refused += () => refused++;
        // Tuple elements are evaluated from left to right, so the tap happens before the counter
        // is read. Swapping them would compare the count from before the tap.
        Assert.Equal((false, 1), (TapShowsBubble(gems), refused));

        m_game.Give("hard_currency", 4);
        Assert.True(TapShowsBubble(gems));
        // A tap elsewhere takes the question back, so the next tap on the price asks again and
        // spent is still 0.
        Assert.False(TapShowsBubble(new Int2(200, 400)));
        Assert.Equal((true, 0), (TapShowsBubble(gems), spent));
        Assert.Equal((false, 1), (TapShowsBubble(gems), spent));

        // Target accepts both a widget and a screen point. The wait gives the bubble time to
        // appear or go before it is looked for.
        bool TapShowsBubble(Target target)
        {
            m_game.Tap(target);
            m_game.Wait(0.3);
            return m_game.Sees(BUBBLE);
        }
    }

    [Theory]
    [InlineData(ItemID.Factory_Slot_Coupom, false)]
    [InlineData(ItemID.Speed_Up_Product_Coupom, true)]
    public void ACouponIsOfferedWhileThereIsOneAndAnObligatoryOneAlone(ItemID id, bool keepsThePrice)
    {
        var price = ResortKit.GemPrice(out _);
        m_game.Exhibit(price, ResortKit.Coupon(id, out var coupon, price));
        // The button does not take the coupon itself here; this handler does, and the widget must
        // then hide on the storage change and bring the price back.
        coupon.Button.Clicked += () =>
            m_game.Storage.RemoveCoupon((int)id, 1, ActionType.Slot, AnalyticsOrigin.Factory, "");
        Assert.Equal((false, true), (coupon.Node.IsActive, price.IsActive));

        // The item key is the enum name in lower case, for example "factory_slot_coupom".
        m_game.Give($"{id}".ToLowerInvariant(), 1);
        Assert.Equal(keepsThePrice, price.IsActive);

        m_game.Tap("1/1");
        Assert.Equal((false, true), (coupon.Node.IsActive, price.IsActive));
    }

    [Fact]
    public void OneRewardCellShowsEachKindInTurnAndExplainsItWhileHeld()
    {
        // One cell serves all cases, so text or a tooltip left over from the previous reward would
        // fail the next.
        m_game.Exhibit(ResortKit.Reward(out var cell));
        // Doubles gem rewards: the 5 gems of the first case must read x10, while the 36 experience
        // points stay x36.
        m_game.Resolve<CurrencyService>().DebugHardCurrencyMultiplier = 2;
        (Reward Reward, string Text, string Title)[] cases =
        [
            (new ItemReward(2, 5), "x10", "Gems"),
            (new ExperienceReward(36), "x36", "Experience"),
            (new ShopItemReward(30, 2, null), "x2", "Bungalow"),
            (new ProfileAvatarReward("avatar_teapot"), "", "Teapot"),
            (new FeatureUnlockReward { FeatureKey = FeatureKeys.GUILD }, "", "Guilds"),
        ];
        foreach (var (reward, text, title) in cases)
        {
            cell.Construct(reward);
            Assert.Equal(text, cell.HorizontalText.Text);
            Assert.Equal(title, WhileHolding<TooltipGenericScreen>(cell)[0]);
        }

        // Comes last because appeal hides the cell, which could not be held afterwards.
        cell.Construct(new AppealReward(5));
        Assert.False(cell.Node.IsActive);
    }

    [Fact]
    public void ReusedRequirementWidgetsKeepOneBadgeAndExplainThemselvesOnce()
    {
        m_game.Exhibit(ResortKit.Requirement(out var cell), ResortKit.RequirementBox(out var box));
        cell.ConstructGenericRequirement(new ResortLevelRequirement(2));
        cell.ConstructGenericRequirement(new ResortLevelRequirement(5));
        // Hidden badges count too, so a second badge that was merely switched off would also fail.
        Assert.Single(cell.Node.FindAll<ResortLevelBadge>(includeInactive: true));
        Assert.Equal("Resort rank Silver II", WhileHolding<TooltipGenericScreen>(cell)[0]);

        m_game.Give("mint", 3);
        foreach (var needed in new[] { 3, 4 })
        {
            cell.Construct(new ItemRequirement(MINT, needed));
            Assert.Equal([$"3/{needed}"], Texts(cell.Node));
            Assert.Equal(needed == 3, cell.Face.Checkmark!.IsActive);
        }

        // The box is set up twice on purpose. A tap must yield one message, with level 12 from the
        // second setup and nothing from the first.
        box.ConstructForShopScreen(5, false, true);
        box.Construct("Requires", 12, true, false);
        m_game.Tap(box);
        Assert.Equal(
            "You need level 12 for this",
            Assert.Single(m_game.Resolve<Scene>().Root.FindAll<FloatingText>()).TextComponent.Text
        );
    }

    [Fact]
    public void AJobsCardTellsTimeStockAndIngredientsOrWhatLocksIt()
    {
        var card = new TooltipRequirementShower();
        m_game.Exhibit(Kit.Icon("coin", 150).Solid().With(card));
        m_game.Give("mint", 3);
        m_game.Give("lemonade", 7);
        // With 3 mint in store the first need reads 3/5, and a needed amount of 0 reads FREE. The
        // closing 7 is the stock of lemonade, the job's product.
        Requirement[] needs = [new ItemRequirement(MINT, 5), new ItemRequirement(14, 0)];

        const string MAKER = "Mint: from the Greenhouse, close by";
        Assert.Equal(["Job", "3/5", "FREE", MAKER, "1h30m", "7"], Tooltip(5400, needs));
        Assert.Equal(
            ["Job", "3/5", "x1", MAKER, "1m30s", "7"],
            Tooltip(90, needs, type: TooltipType.RequirementAndProduced)
        );
        // A locked card drops time, stock and ingredients and names what locks it. With both a
        // resort and a player level missing, the case below tells the resort's appeal alone.
        Assert.Equal(["Job", "Level 4"], Tooltip(90, [.. needs, new PlayerLevelRequirement(4)], true));
        Assert.Equal(
            ["Job", "200 appeal"],
            Tooltip(90, [new ResortLevelRequirement(3), new PlayerLevelRequirement(4)], true)
        );

        string[] Tooltip(int seconds, Requirement[] requirements, bool isLocked = false, TooltipType type = default)
        {
            card.SetInfo("Job", seconds, m_game.Item("lemonade").Id, requirements, isLocked, type: type);
            return WhileHolding<TooltipRequirementScreen>(card);
        }
    }

    [Fact]
    public void ACountdownTicksOnceASecondAndFinishesOnce()
    {
        m_game.Exhibit(ResortKit.Countdown(out var countdown));
        var (ticks, ends) = (0, 0);
        countdown.Ticked += () => ticks++;
        countdown.Finished += () => ends++;
        countdown.Run(m_game.Resolve<ITimeManager>().UtcNow.AddSeconds(65), TimeSpan.FromSeconds(65));
        Assert.Equal(["1m05s"], Texts(countdown.Node));

        // Gives the ticks at seconds 1 and 2. The hour's sleep then passes the end and adds one
        // last tick, not one for each second slept, and the final wait adds nothing.
        m_game.Wait(2.5);
        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Wait(2);
        Assert.Equal((3, 1), (ticks, ends));
        Assert.Equal(["0s"], Texts(countdown.Node));
    }

    [Fact]
    public void TabPagesTakeTurns()
    {
        var tabs = Kit.Row(TabButton.Template().Out(out TabButton one), TabButton.Template().Out(out TabButton two));
        // The pages differ in type because ShowScreenOnTab picks the page by its type argument.
        var (first, second) = (new FirstPage { TabButton = one }, new SecondPage { TabButton = two });
        var screen = new PagedScreen();
        m_game.Exhibit(Kit.Stack(tabs, new Node().With(first).Hidden(), new Node().With(second).Hidden()).With(screen));
        screen.Init();

        screen.ShowScreenOnTab<FirstPage>(null!);
        Assert.Equal((true, true, false), (first.Node.IsActive, one.IsActive, second.Node.IsActive));
        screen.Canvas.SortingLayer = SortingLayers.SCREENS;
        m_game.Tap(two);
        m_game.Step();
        Assert.Equal((false, false, true), (first.Node.IsActive, one.IsActive, second.Node.IsActive));
    }

    private static string[] Texts(Node node) => [.. node.FindAll<Label>().Select(label => label.PlainText)];

    /// <summary>
    /// Holds the widget until its tooltip opens and returns the tooltip's texts, title first. On
    /// the way it checks that the tooltip outlives the release and closes once the pointer moves
    /// off, so each call leaves the screen clear for the next.
    /// </summary>
    private string[] WhileHolding<TScreen>(Component held)
        where TScreen : Component
    {
        m_game.Press(held);
        m_game.Wait(0.6);
        var tooltip = m_game.Find<TScreen>().Node;
        var texts = Texts(tooltip);
        m_game.Release();
        m_game.Step();
        Assert.True(tooltip.IsActive);
        m_game.MoveTo(new Int2(4, 4));
        Assert.False(tooltip.IsActive);
        return texts;
    }

    private sealed class PagedScreen : TabbedScreen<IScreenController>;

    private sealed class FirstPage : Tab<IScreenController>;

    private sealed class SecondPage : Tab<IScreenController>;
}
