using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;
using Solmira.Resort.World.Balloons;

namespace Solmira.Game.Tests.Resort.Trade;

public sealed class TradingPostTests : IDisposable
{
    private const int COINS = 1;
    private const int MINT = 10;
    private const int TEA = 20;
    private const int PLANKS = 60;
    private const int TOKEN = 900;

    /// <summary>Made before the game by the tests that stop it or change its content. It keeps its own time.</summary>
    private OwnServer? m_server;

    private GameDriver Game => field ??= Start();
    private TradeDealPersistence Saved => Game.Resolve<TradeDealPersistence>();
    private string SavedText => Game.Resolve<IJsonNetConverter>().Serialize(Saved);
    private (int Gifts, int Deals) Progress => (Saved.CurrentGifts, Saved.CurrentMilestonesDeals);

    public void Dispose()
    {
        Game.Dispose();
        m_server?.Dispose();
    }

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
            card => Assert.EndsWith("mint_tea", card.m_wantedGoods.FindInChildren<Image>()!.Sprite!.Name)
        );
        Game.Until("2/2");
        Game.ChooseDeal(1);
        Game.Until("2/9");

        for (var level = 1; level < 4; level++)
            Game.GainLevel();
        Assert.Equal(3, Game.PostScreen.ActiveTradeDealViews.Count);
        Assert.Equal("6", Game.Find<TradeDealUnlockAtLevel>().m_levelText.Text);
    }

    [Fact]
    public void ThePostOpensOnTheDealThatWasLastChosen()
    {
        Game.Levels.DebugPlayerLevelUp(20);
        Game.OpenTradingPost();
        Game.ChooseDeal(7);
        Game.Key(Key.Escape);
        Game.Wait(1);

        Game.OpenTradingPost();

        Assert.True(Game.PostScreen.ActiveTradeDealViews[7].Toggle.IsOn);
        Assert.Equal(0, Game.PostScreen.m_dealsScroll.NormalizedPosition);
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
        var (other, deal) = (Pin(1, MINT, 1), Pin(0, TEA, 2, new ItemReward(PLANKS, 2)));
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
    public void ADoubleClickOnSkipSendsOneVisitorAway()
    {
        Game.OpenTradingPost();
        var waiting = Game.Deals.Count;
        Game.DoubleClick("Skip", seconds: 0.15);
        Assert.Equal(waiting - 1, Game.Deals.Count);
        Game.Tap("Skip");
        Assert.Equal(waiting - 2, Game.Deals.Count);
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

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GiftsComeAtTheirGoalsAndMidnightBringsNewOnes(bool staysOpen)
    {
        Game.OpenTradingPost();
        var planks = Game.Amount("planks");
        foreach (var goal in new[] { 3, 5, 8 })
        {
            Assert.Equal(
                goal < 8 ? "Starling's Thanks" : "Gift Chest",
                Game.PostScreen.MilestonesTab.TooltipGeneric.Title
            );
            for (var done = 0; done < goal; done++)
            {
                Assert.Equal($"{done}/{goal}", Game.PostScreen.MilestonesTab.m_dealsText.Text);
                Trade();
            }
            Assert.True(Game.IsGiftShown);
            Game.OpenGift();
            if (goal == 3)
                Assert.Equal(planks + 2, Game.Amount("planks"));
        }
        Game.Until("All gifts earned! More in");
        Trade();
        Assert.Equal((3, 0), Progress);

        if (staysOpen)
            Game.Sleep(TimeSpan.FromDays(1));
        else
        {
            Restart(TimeSpan.FromDays(1));
            Game.OpenTradingPost();
        }
        Game.Until("Trades to the next");
        Trade();
        Assert.Equal((0, 1), Progress);
    }

    [Fact]
    public void MilestonesOutliveChangesOfLevelAndOfTheirTables()
    {
        m_server = new();
        Game.OpenTradingPost();
        Trade();
        Game.Quit();
        Publish(
            "dispensarymilestones",
            """[{ "key": "a", "min_level": 1, "max_level": 1 }, { "key": "b", "min_level": 2, "max_level": 2 }]"""
        );
        Publish(
            "dispensaryMilestonesRewards",
            """
            [{ "key": "a", "reward_group": "x", "milestone": 9, "rewards": null },
             { "key": "b", "reward_group": "x", "milestone": 1, "rewards": [{ "$type": "ItemReward", "p1": 2, "quantity": 1 }] },
             { "key": "b", "reward_group": "y", "milestone": 5, "rewards": null }]
            """
        );
        Restart();
        Game.OpenTradingPost();
        Trade();
        Trade();
        Game.Until("2/9");

        Game.GainLevel();
        Trade();
        Game.OpenGift();
        Assert.Equal((1, 0), Progress);

        Game.GainLevel();
        Game.Resolve<TradeDealManager>().AddMilestoneDeal();
        Assert.Equal(0, Saved.CurrentMilestonesDeals);
        Assert.False(Game.PostScreen.MilestonesTab.m_tabContainer.IsActive);
    }

    [Fact]
    public void AnEventAddsTokensAndMultipliesCoinsAndTakesItsDealsWithIt()
    {
        Game.Catalogue(
            new Item
            {
                Id = TOKEN,
                Key = "shell",
                Resource = "coin",
                ItemType = ItemType.CURRENCY,
                EventId = "fair",
            }
        );
        var definitions = Game.Resolve<IEventDataStorage>();
        definitions.AddEventModuleData(new SoftCurrencyMultiplierEventModuleData { Id = "coins", Multiplier = 1.5f });
        definitions.AddEventModuleData(
            new TradeLaneCurrencyAcquisitionEventModuleData
            {
                Id = "tokens",
                BuildingKey = "trading",
                EventItemId = TOKEN,
                Min1stScale = 4,
                Max1stScale = 4,
                MinLevel = 1,
                MaxLevel = 9,
            }
        );
        definitions.AddEventData(new EventData { Id = "fair", ModuleIds = ["coins", "tokens"] });
        Pin(0, MINT, 1);
        Game.OpenTradingPost();
        var (now, coins) = (Game.Resolve<ITimeManager>().UtcNow, Game.ResortCoins);
        Game.Resolve<IEventManager>().RegisterEvent("1", "fair", new(now, now.AddSeconds(10)), false);
        Game.Wait(1);
        Assert.Contains(Game.PostScreen.m_rewardViews.Shown, cell => cell.RewardKey == "shell");

        Game.CompleteDeal(0);
        Assert.Equal((coins + 52, 4), (Game.ResortCoins, Game.Amount("shell")));

        var withTokens = Game.Deals;
        Game.Wait(10);
        Assert.Equal(2, Game.Deals.Except(withTokens).Count());
        Assert.Equal(Game.Deals, Game.PostScreen.ActiveTradeDealViews.Select(card => card.ActorDeal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutAdsTheBoosterIsHiddenOrSaysSo(bool isSwitchedOn)
    {
        m_server = new();
        if (isSwitchedOn)
            m_server.ChangeSettings("""{ "placement_enabled_dispensary_reward_booster": true }""");
        Game.OpenTradingPost();
        Assert.Equal(isSwitchedOn, Game.Sees("Boost"));
        if (!isSwitchedOn)
            return;
        Game.Tap("Boost");
        Game.Until(Game.Resolve<I18N>().Get("screen.iap.ad_not_available_float_text"));
        Assert.False(Game.Deals[0].HasAdBooster);
    }

    [Fact]
    public void AnAdRaisesCoinsAndExperienceOnceAndAFailedOneNothing()
    {
        var ads = Game.ConnectAds();
        var deal = Pin(0, MINT, 1);
        Game.OpenTradingPost();
        ads.Failure = new(AdError.INTERNET_FAIL_ERROR_CODE, "offline");
        Game.Tap("Boost");
        Game.Until("GenericScreen");
        Game.Wait(1);
        Game.Key(Key.Escape);
        Assert.False(deal.HasAdBooster);

        ads.Failure = null;
        Game.Tap("Boost");
        Game.Tap("Boost");
        Assert.Equal(2, ads.Shown.Count);
        Assert.Equal([52, 7], Game.PostScreen.m_rewardViews.Shown.Select(cell => cell.RewardAmount));

        Restart();
        var (coins, xp) = (Game.ResortCoins, Game.Levels.CurrentXp);
        Game.OpenTradingPost();
        Assert.True(Game.Sees("Deal/Tape"));
        Game.CompleteDeal(0);
        Assert.Equal((coins + 52, xp + 7), (Game.ResortCoins, Game.Levels.CurrentXp));
    }

    [Fact]
    public void APricePowerupRaisesOnlyTheDealsForThatFactorysGoods()
    {
        Game.BuildProducers("tea_house");
        Pin(0, TEA, 1);
        Pin(1, MINT, 1);
        Game.GrantPowerups("tea_house", PowerupType.GainSoftCurrency);
        Assert.Equal([38, 35], Game.Deals.Take(2).Select(deal => ((ItemReward)deal.Rewards[0]).Quantity));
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
        m_server = new();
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
        m_server = new();
        Game.ToleratesErrors = true;
        Game.OpenTradingPost();
        m_server.Stop();
        Trade();
        Game.Wait(70);
        Assert.Equal(((0, 1), false), (Progress, Game.IsSynced));
        m_server.Start();
        Game.Until(() => Game.IsSynced, timeout: 200);
    }

    [Fact]
    public void ACardPromisesNoExperienceAtTheLastLevel()
    {
        m_server = new OwnServer();
        m_server.ChangeSettings("""{ "level_range_block_xp": "[{\"min\":1,\"max\":99}]" }""");
        Pin(0, TEA, 2);
        Game.OpenTradingPost();
        var card = Game.PostScreen.ActiveTradeDealViews[0];
        Assert.Single(card.m_rewardViews, reward => reward.Node.IsActiveSelf);
    }

    [Fact]
    public void AGeneratorsBonusIsPaidWithItsDealOrGoesBackOnASkip()
    {
        var generator = new ItemGenerator(99, ItemGeneratorSource.Actor, 0, PLANKS, 1, 1, 101, 101, 2, 2, 50, false);
        Game.Resolve<ItemGeneratorManager>().AddItemGenerator(generator);
        Game.OpenTradingPost();
        Trade();
        var planks = Game.Amount("planks");
        Assert.Equal(2, HandedOut());

        Game.Deals[0].Rewards.RemoveAll(reward => reward is ExperienceReward);
        Game.StockFor(Game.Deals[0]);
        Game.CompleteDeal(0);
        Assert.Equal((planks + 2, 4), (Game.Amount("planks"), HandedOut()));
        Game.SkipDeal(0);
        Assert.Equal((planks + 2, 2), (Game.Amount("planks"), HandedOut()));

        int HandedOut() => Game.Resolve<ItemGeneratorPersistence>().GetItemGeneratorUsedQuantity(generator);
    }

    [Fact]
    public void ACouponWaitsForALockedDealAndPaysItThoughSomethingTakesTheGoodsAsTheyCome()
    {
        Game.Resolve<TradeDealManager>().ReplaceTradeDeal(0, [], [new ItemRequirement(TEA, 2)], 30, -1, 0, 0, false);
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
        for (var round = 0; round < 12 && Game.Levels.CurrentLevel == 1; round++)
        {
            Game.OpenFactory("greenhouse");
            Game.QueueProducts("mint");
            Game.LetWork(30);
            Game.Wait(1);
            Game.CollectShelves();
            Game.CloseFactory();
            if (Game.Levels.CurrentLevel > 1 || Game.Deals.Find(Game.Post.CanFinish) is not { } deal)
                continue;
            Game.OpenTradingPost();
            Game.CompleteDeal(deal.Index);
            if (Game.IsGiftShown)
                Game.OpenGift();
            Game.Tap(Game.PostScreen.CloseScreenButton);
            Game.Wait(1);
        }
        Assert.Equal(2, Game.Levels.CurrentLevel);
        Assert.InRange(Game.Resolve<TradeDealManager>().GetCompletedDealsQuantityByPlayerLevel(1), 1, 9);
        Assert.True(Game.Gems >= gems && Game.ResortCoins > coins);
    }

    private GameDriver Start()
    {
        var game = GameDriver.InResort(m_server?.Launch);
        game.RestoreTradingPost();
        return game;
    }

    /// <summary>Also closes what the post's appeal, counted at the load, may bring.</summary>
    private void Restart(TimeSpan away = default)
    {
        Game.RestartInResort(away);
        Game.Wait(1);
        Game.Resolve<ScreenManager>().CloseAllScreens();
        Game.Wait(1);
    }

    private TradeDeal Pin(int slot, int item, int quantity, params Reward[] more) =>
        Game.PinDeal(
            slot,
            slot,
            [new ItemRequirement(item, quantity)],
            [new ItemReward(COINS, 35), new ExperienceReward(5), .. more]
        );

    /// <summary>Completes a deal that brings no experience, and so no new level.</summary>
    private void Trade()
    {
        Game.StockFor(Game.PinDeal(0, 0, [new ItemRequirement(MINT, 1)], new ItemReward(COINS, 1)));
        Game.CompleteDeal(0);
    }

    private void Publish(string table, string rows)
    {
        m_server!.Stop();
        m_server.Write($"data/{table}.json", rows);
        m_server.Start();
    }
}
