using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Hud;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Game.Tests.Resort.Trade;

public sealed class TradingPostTests : TradingPostTestBase
{
    private string SavedText => Game.Resolve<IJsonNetConverter>().Serialize(Saved);

    [Fact]
    public void CardButtonAndBalloonTellOfADealThatCanBeMetAndTheFourthLevelBringsASlot()
    {
        Pin(0, TEA, 2);
        Pin(1, TEA, 9);
        Game.LookAtBuilding("trading_post");
        Assert.False(Game.Sees("TradingPost/Badge"));
        Game.Give("mint_tea", 2);
        Game.Step();
        Assert.True(Game.Sees("TradingPost/Badge"));
        Assert.True(Game.ViewOf("trading_post").Node.FindInChildren<BuildingBalloon>()!.IsShown);

        Game.TapBuilding("trading_post");
        var cards = Game.PostScreen.ActiveTradeDealViews;
        Assert.Equal(
            [Art.Get("resort/places/post/card-met"), Art.Get("resort/places/post/card")],
            cards.Select(card => card.m_toggleBG.Sprite)
        );
        Assert.Equal("4", Game.Find<TradeDealUnlockAtLevel>().m_levelText.Text);
        Assert.All(
            cards,
            card => Assert.EndsWith("mint_tea", card.m_wantedGoods.Node.FindInChildren<Image>()!.Sprite!.Name)
        );
        var complete = Game.PostScreen.CompleteDealButton.Node;
        Game.Until("2/2");
        Assert.Equal(Theme.Faces(ButtonStyle.Primary), complete.Get<ButtonFace>().Sprites);
        Game.ChooseDeal(1);
        Game.Until("2/9");
        Assert.Equal(Theme.Faces(ButtonStyle.Reward), complete.Get<ButtonFace>().Sprites);
        var price = complete.FindAll<Label>()[^1].Text;
        Game.Tap(complete);
        Game.Until("BuyMissingItemScreen/Buy");
        Assert.Equal(price, Game.Find<BuyMissingItemScreen>().m_cart.PriceText.Text);
        Game.Key(Key.Escape);

        for (var level = 1; level < 4; level++)
            Game.GainLevel();
        Assert.Equal(3, Game.PostScreen.ActiveTradeDealViews.Count);
        Assert.Equal("6", Game.Find<TradeDealUnlockAtLevel>().m_levelText.Text);
    }

    [Theory]
    [InlineData(7, null, 7)]
    [InlineData(7, 7, 7)]
    [InlineData(0, 8, 8)]
    public void ThePostOpensOnTheLastChosenDealUnlessOnlyAnotherCanBeMet(int chosen, int? ready, int shown)
    {
        Game.Levels.DebugPlayerLevelUp(20);
        Game.OpenTradingPost();
        for (var slot = 0; slot < 9; slot++)
            Pin(slot, TEA, slot == ready ? 1 : 99);
        Game.Give("mint_tea", 1);
        Game.ChooseDeal(chosen);
        Game.Key(Key.Escape);
        Game.Wait(1);

        Game.OpenTradingPost();

        Assert.True(Game.PostScreen.ActiveTradeDealViews[shown].Toggle.IsOn);
        Assert.Equal(0, Game.PostScreen.m_dealsScroll.NormalizedPosition);
    }

    [Fact]
    public void AVisitorMentionsTheResidentWhoWouldGoWithout()
    {
        const string WARNING = "Won't Tamsin miss the Mint Tea?";
        Pin(0, TEA, 1);
        Game.StartQuests("first_tea");
        Game.Wait(1);
        Game.HearOut();
        Game.Give("mint_tea", 2);
        Game.OpenTradingPost();
        Assert.True(Game.Sees(WARNING));
        Game.Key(Key.Escape);
        Game.Wait(1);

        Game.Give("mint_tea", 1);
        Game.OpenTradingPost();
        Assert.False(Game.Sees(WARNING));
    }

    [Fact]
    public void ACustomerWhomAQuestNamesComesInPerson()
    {
        var goal = (CompleteDealWithActorGoal)Assert.Single(Game.QuestOf("good_customer").Goals);
        var actors = Game.Resolve<ActorManager>();
        var visitor = actors.GetVisitor3D(goal.P1AsInt)!().Get<TradingPostVisitor>();
        Assert.Same(Rigs.Get($"resort/{actors.GetActor(goal.P1AsInt)!.Key}"), visitor.m_animator.Rig);
    }

    [Fact]
    public void TheBalloonGoesWithASkippedDeal()
    {
        Pin(1, TEA, 9);
        Game.StockFor(Pin(0, TEA, 2));
        Game.OpenTradingPost();
        Game.SkipDeal(0);
        Assert.False(Game.Resolve<NotificationManager>().ShouldShowFunctionalityBalloon("trading_post"));
    }

    [Theory]
    [InlineData("stock", 1, 0)]
    [InlineData("gems", 0, 1)]
    [InlineData("coupon", 1, 0)]
    public void ADealPaysOnceAndANewOneTakesItsPlace(string way, int teaLeft, int gemsSpent)
    {
        var (other, deal) = (Pin(1, MINT, 99), Pin(0, TEA, 2, new ItemReward(PLANKS, 2)));
        Game.Give("mint_tea", way == "stock" ? 3 : 1);
        Game.Give("trading_post_deal_coupom", 1);
        var (coins, planks, gems, xp, heard) = (
            Game.ResortCoins,
            Game.Amount("planks"),
            Game.Gems,
            Game.Levels.CurrentXp,
            0
        );
        Game.Resolve<SignalBus>().Subscribe<TradingPostRewardClaimedSignal>(() => heard++);
        Game.OpenTradingPost();

        Game.DoubleClick(way == "coupon" ? "Coupon" : "Complete");
        Game.Wait(1);
        if (way == "gems")
            Game.Tap("Buy");

        Assert.Equal(
            (coins + 35, planks + 2, xp + 5),
            (Game.ResortCoins, Game.Amount("planks"), Game.Levels.CurrentXp)
        );
        Assert.Equal((teaLeft, gems - gemsSpent, 3), (Game.Amount("mint_tea"), Game.Gems, heard));
        Assert.Equal(way == "coupon" ? 0 : 1, Game.Amount("trading_post_deal_coupom"));
        Assert.Equal([Game.PostScreen.SelectedActorDeal!, other], Game.Deals);
        Assert.DoesNotContain(deal, Game.Deals);
    }

    [Fact]
    public void AClickForTheLastVisitorTakesUpNoOfferOfTheNextOne()
    {
        Game.StockFor(Pin(0, TEA, 2));
        var gems = Game.Gems;
        Game.OpenTradingPost();

        Game.DoubleClick("Complete", seconds: DealCelebration.SECONDS - 0.1);
        Game.Wait(0.2);
        Game.Runtime.Get<InputSystem>().PressPointer(Pointer.Position);
        Game.Wait(0.02);
        Game.Release();
        Game.Wait(1);

        Assert.False(Game.Resolve<ScreenManager>().IsShown<BuyMissingItemScreen>());
        Assert.Equal(gems, Game.Gems);
    }

    [Fact]
    public void SkipAsksBeforeItSendsAVisitorAway()
    {
        Game.OpenTradingPost();
        var waiting = Game.Deals.Count;
        Game.DoubleClick("Skip", seconds: 0.15);
        Game.Wait(0.3);
        Assert.Equal((true, waiting), (Game.Sees("Click again to skip"), Game.Deals.Count));
        Game.DoubleClick("Skip", seconds: 0.15);
        Assert.Equal((false, waiting - 1), (Game.Sees("Click again to skip"), Game.Deals.Count));
    }

    [Fact]
    public void ASkippedSlotGetsOneNewDealByTimeOrByTwoTapsAlsoAfterARestart()
    {
        Game.OpenTradingPost();
        Game.SkipDeal(0);
        Assert.Same(Game.Post.AllDeals[1], Game.PostScreen.SelectedActorDeal);
        var next = ((SkipableDeal)Game.Post.AllDeals[0]).ActorId;
        Game.Wait(5.2);
        Assert.Equal((2, next), (Game.Deals.Count, Game.Deals[0].VisitorId));

        Game.Levels.CurrentLevel = 6;
        Game.Post.CreateMissingDeals(-1);
        for (var slot = 0; slot < 4; slot++)
            Game.SkipDeal(slot);
        Game.Until("A quiet moment");
        Game.Wait(0.5);
        var (gems, card) = (Game.Gems, Game.PostScreen.ActiveTradeDealViews[2]);
        Game.Tap(card.SpeedUpButton);
        Game.Wait(0.3);
        Assert.Empty(Game.Deals);
        Game.Tap(card.SpeedUpButton);
        Assert.Equal((gems - 1, 2), (Game.Gems, Assert.Single(Game.Deals).Index));

        var before = SavedText;
        Restart(TimeSpan.FromSeconds(1));
        Assert.Equal(before, SavedText);
        Restart(TimeSpan.FromDays(2));
        Game.OpenTradingPost();
        Game.Wait(1);
        Assert.Equal([0, 1, 2, 3], Game.Deals.Select(deal => deal.Index));
        Assert.Equal(4, Game.Post.AllDeals.Count);
    }

    [Fact]
    public void AWaitingSlotThatMovesToAnotherCardIsStillFinishedOnce()
    {
        Game.Levels.CurrentLevel = 3;
        Pin(0, MINT, 1, new ExperienceReward(Game.Levels.XpLeftToLevelUp));
        Game.OpenTradingPost();
        Game.SkipDeal(1);
        Game.CompleteDeal(0);
        Assert.IsType<SkipableDeal>(Game.Post.AllDeals[0]);
        Game.Wait(6);
        Assert.Equal((3, 3), (Game.Deals.Count, Game.Post.AllDeals.Count));
    }

    [Fact]
    public void TheDealsOfAnOlderSaveJoinTheRowInReverse()
    {
        Game.Resolve<IJsonNetConverter>()
            .Populate(
                Saved,
                """{ "m_actorDeals": [{ "m_actorId": 4 }, { "m_actorId": 5, "m_hasAdBooster": true }] }"""
            );
        Game.Resolve<TradeDealManager>().MigrateActiveDeals();
        Assert.Equal(
            [(2, 5, true), (3, 4, false)],
            Game.Deals.Skip(2).Select(deal => (deal.Index, deal.VisitorId, deal.HasAdBooster))
        );
        Assert.Empty(Saved.ActiveActorDeals);
    }

    [Fact]
    public void ALaneWithAnUnknownAlgorithmOffersNothing()
    {
        Server = new();
        Game.Quit();
        Publish(
            "tradelanes",
            """[{ "key": "trading_post", "building": "trading_post", "sink_algorithm": "Whim", "source_algorithm": "Whim" }]"""
        );
        Game.ToleratesErrors = true;
        Restart();
        Game.OpenTradingPost();
        Game.SkipDeal(0);
        Game.SkipDeal(1);
        Game.Wait(6);
        Assert.Empty(Game.Post.AllDeals);
        Assert.True(Game.Sees("A quiet moment"));
        Assert.DoesNotContain(Game.Errors, error => error.Message.Contains("Exception"));
    }

    [Fact]
    public void TradeGoesOnWithoutTheServerAndTheSaveCatchesUp()
    {
        Server = new();
        Game.ToleratesErrors = true;
        Game.OpenTradingPost();
        Server.Stop();
        Trade();
        Game.Wait(70);
        Assert.Equal(((0, 1), false), (Progress, Game.IsSynced));
        Server.Start();
        Game.Until(() => Game.IsSynced, timeout: 200);
    }

    [Fact]
    public void ACouponForGoodsThatAreThereTakesASecondClick()
    {
        Pin(0, TEA, 2);
        Game.Give("mint_tea", 3);
        Game.Give("trading_post_deal_coupom", 1);
        Game.OpenTradingPost();
        Game.DoubleClick("Coupon");
        Game.Until("You have the goods. Click again for the coupon");
        Assert.Equal((3, 1), (Game.Amount("mint_tea"), Game.Amount("trading_post_deal_coupom")));

        Game.Tap("Coupon");
        Assert.Equal((3, 0), (Game.Amount("mint_tea"), Game.Amount("trading_post_deal_coupom")));
    }

    [Fact]
    public void ACouponWaitsForALockedDealAndPaysItThoughSomethingTakesTheGoodsAsTheyCome()
    {
        Game.Resolve<TradeDealManager>().ReplaceTradeDeal(0, [], [new ItemRequirement(TEA, 2)], 30, -1, 0, 0, false);
        Pin(1, TEA, 99);
        var (deal, isOwed) = (Game.Deals[0], true);
        Game.Give("trading_post_deal_coupom", 1);
        Game.Resolve<SignalBus>()
            .Subscribe<OnStorageUpdateItemSignal>(() =>
            {
                if (!isOwed || Game.Amount("mint_tea") == 0)
                    return;
                isOwed = false;
                Game.Storage.RemoveItem(TEA, 1, ActionType.Goal, AnalyticsOrigin.DailyTask);
            });
        Game.OpenTradingPost();
        Game.Tap("Coupon");
        Game.Until("This visitor isn't ready to trade yet");
        Assert.Equal(1, Game.Amount("trading_post_deal_coupom"));

        Game.Sleep(TimeSpan.FromSeconds(30));
        Game.Tap("Coupon");
        Assert.DoesNotContain(deal, Game.Deals);
        Assert.Equal((false, 0, 0), (isOwed, Game.Amount("mint_tea"), Game.Amount("trading_post_deal_coupom")));
    }

    [Fact]
    public void GrowingAndSellingRaisesANewPlayersLevelWithoutGems()
    {
        var (gems, coins) = (Game.Gems, Game.ResortCoins);
        for (var round = 0; round < 20 && Game.Levels.CurrentLevel == 1; round++)
        {
            Game.OpenFactory("greenhouse");
            Game.QueueProducts("mint");
            Game.LetWork(30);
            Game.Wait(1);
            Game.CollectShelves();
            Game.CloseFactory();
            if (Game.Levels.CurrentLevel > 1)
                continue;
            Game.OpenTradingPost();
            if (Game.Deals.Find(Game.Post.CanFinish) is { } deal)
                Game.CompleteDeal(deal.Index);
            else
                Game.SkipDeal(0); // It may be tea that is wanted.
            if (Game.IsGiftShown)
                Game.OpenGift();
            Game.Tap(Game.PostScreen.CloseScreenButton);
            Game.Wait(1);
        }
        Assert.Equal(2, Game.Levels.CurrentLevel);
        Assert.InRange(Game.Resolve<TradeDealManager>().GetCompletedDealsQuantityByPlayerLevel(1), 1, 9);
        Assert.True(Game.Gems >= gems && Game.ResortCoins > coins);
    }
}
