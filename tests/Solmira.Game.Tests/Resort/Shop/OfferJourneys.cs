using Solmira.Common.Platform.Billing;
using Solmira.Driving.Bots.Resort.Chores;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Hud.Offers;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.DailyRewards;
using Solmira.Resort.Shop.Offers;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Game.Tests.Resort.Shop;

/// <summary>Special offers, the piggy bank, chains and ads, with the game's own tables, but for the first ones opening by themselves.</summary>
public sealed class OfferJourneys : IDisposable
{
    private const string TRAIL = "tea_trail";

    private readonly OwnServer m_server = new();
    private GameDriver m_game;

    public OfferJourneys()
    {
        m_server.EditTable("specialoffers", rows => rows[0]["is_pop_up"] = true);
        m_server.EditTable("chainoffers", rows => rows[0]["is_pop_up"] = true);
        m_game = GameDriver.InResort(m_server.Launch);
    }

    private ScreenManager Screens => m_game.Resolve<ScreenManager>();
    private HUDSpecialOffers Column => m_game.Find<HUDSpecialOffers>();
    private int Entries => Column.Node.FindAll<HUDOfferEntry>().Count(entry => entry.IsVisible);
    private int Saved => m_game.Purchases.PiggyBankHardCurrencyAmount;

    public void Dispose()
    {
        m_game.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void ALevelsOfferWaitsItsTurnStaysOnTheHudAndEndsWhenBought()
    {
        m_game.GetsOffers = true;
        m_game.Levels.DebugPlayerLevelUp(5);
        m_game.RestartInResort();
        new DismissScreens(m_game).TryDo();
        m_game.GainLevel();
        m_game.Until(Screens.IsShown<LevelUpScreen>);
        m_game.Wait(3);
        Assert.False(Screens.IsShown<SpecialOfferScreen>());
        m_game.Tap("Ok");
        m_game.Until("BuyOffer");
        m_game.Wait(1);
        Assert.All(
            ["A Little Bundle", "30%", "$2.99", "$4.27", "Here for 23h"],
            text => Assert.Contains(text, $"{m_game.See()}")
        );
        Assert.True(m_game.Find<SpecialOfferScreen>().m_sevenRewardsContainer.IsActive);

        m_game.DeclineOffer();
        m_game.OpenOffer("SpecialOffer");
        m_game.DeclineOffer();
        m_game.RestartInResort();
        var gems = m_game.Gems;
        m_game.Tap("BuyOffer");
        m_game.Until("PretendBuy");
        m_game.Until(() => m_game.Find<PretendStoreScreen>().m_name.Text == "Tea Time");
        m_game.PayPretending();
        Assert.Equal((gems + 50, 8, 0), (m_game.Gems, m_game.Amount("mint_tea"), Entries));
        Assert.Empty(Screens.ScreensStack);
    }

    [Fact]
    public void AStartRemindsOfTheOffersOneByOneAndAReturnFromTheBattlesOfNone()
    {
        m_game.StartOffer(new SpecialOfferReward(1));
        m_game.DeclineOffer();
        m_game.StartOffer(new ChainOfferReward(TRAIL));
        Escape();
        AssertAReturnRemindsOfNone();

        m_game.RestartInResort();
        m_game.Until(Screens.IsShown<SpecialOfferScreen>);
        Assert.False(Screens.IsShown<ChainOfferScreen>());
        m_game.DeclineOffer();
        m_game.Until(Screens.IsShown<ChainOfferScreen>);
        Escape();
        Assert.Equal((2, 0), (Entries, Screens.ScreenStackCount));
        AssertAReturnRemindsOfNone();

        void AssertAReturnRemindsOfNone()
        {
            m_game.LeaveResort();
            m_game.EnterResort();
            m_game.Wait(1);
            Assert.Equal((2, 0), (Entries, Screens.ScreenStackCount));
        }
    }

    [Fact]
    public void AnOfferOpensOverWhatGreetsThePlayer()
    {
        m_game.StartOffer(new SpecialOfferReward(1));
        m_game.DeclineOffer();
        m_game.StartDailyGifts();
        m_game.RestartInResort();
        m_game.Until(Screens.IsShown<SpecialOfferScreen>);
        Assert.True(Screens.IsShown<DailyRewardsScreen>());
        m_game.DeclineOffer();
        Assert.IsType<DailyRewardsScreen>(Assert.Single(Screens.ScreensStack));
    }

    [Fact]
    public void AOneTimeOfferAsksAgainEveryTime()
    {
        for (var round = 0; round < 2; round++)
        {
            m_game.StartOffer(new SpecialOfferReward(2));
            Escape();
            m_game.Tap("SpecialOfferScreen/Close");
            m_game.Tap("LookAgain");
            m_game.Wait(0.6);
            Assert.IsType<SpecialOfferScreen>(Assert.Single(Screens.ScreensStack));
            m_game.DeclineOffer();
            m_game.Tap("LetItGo");
            m_game.Wait(0.6);
            Assert.Equal((0, 0, 0), (Screens.ScreenStackCount, Entries, m_game.Purchases.RunningSpecialOffers.Count));
        }
    }

    [Fact]
    public void TheBankComesAfterItsLevelIsFilledByTradeAndPaysWhatItShows()
    {
        m_game.RestoreHarbour(6);
        m_game.RestoreTradingPost();
        m_game.GainLevel();
        m_game.Wait(3);
        new DismissScreens(m_game).TryDo();
        PassTime(TimeSpan.FromMinutes(9));
        Assert.Equal(0, Entries);
        PassTime(TimeSpan.FromMinutes(1));
        m_game.OpenOffer("PiggyBank");
        Assert.True(m_game.Sees("It can be opened once it holds 20 gems.") && !m_game.Sees("BuyBank"));
        Escape();

        m_game.OpenTradingPost();
        m_game.StockFor(m_game.PinDeal(0, 0, [new ItemRequirement(10, 1)], new ItemReward(1, 5)));
        m_game.CompleteDeal(0);
        Assert.Equal(1, Saved);
        Escape();
        m_game.OpenHarbour();
        m_game.UnlockLane(0);
        m_game.StockShip(0);
        var boxes = m_game.BoxesOf(0).Length;
        m_game.LoadShip(0);
        Assert.Equal(1 + boxes + 3, Saved);
        new DismissScreens(m_game).TryDo();

        m_game.Purchases.SetPiggyBankCurrencyAmount(25);
        var gems = m_game.Gems;
        m_game.OpenOffer("PiggyBank");
        Assert.False(m_game.Sees("HelpBox"));
        m_game.Tap("BuyBank");
        m_game.PayPretending();
        Assert.Equal((gems + 25, 0, 0, 0), (m_game.Gems, Saved, Entries, Screens.ScreenStackCount));
    }

    [Theory]
    [InlineData(1, 40)]
    [InlineData(2, 0)]
    public void TheNextBankKeepsOrEmptiesWhatAnUnboughtOneHeld(int next, int amount)
    {
        m_game.StartOffer(new PiggyBankReward(2));
        m_game.Purchases.SetPiggyBankCurrencyAmount(85);
        m_game.OpenOffer("PiggyBank");
        PassTime(TimeSpan.FromDays(3));
        Assert.Equal((0, 0), (Entries, Screens.ScreenStackCount));

        // None starts while the last is paid for and not granted.
        m_game.Purchases.SetProductId("big_piggy", CurrentPurchaseType.PiggyBank);
        m_game.Purchases.SetPurchaseStepIdentify(PurchaseStepIdentify.StoreValidated);
        m_game.StartOffer(new PiggyBankReward(next));
        Assert.Equal((0, 85), (Entries, Saved));
        m_game.Purchases.EndPurchase(PurchaseStepIdentify.None);
        m_game.StartOffer(new PiggyBankReward(next));
        Assert.Equal((1, amount), (Entries, Saved));
    }

    [Fact]
    public void ABankThatRunsOutAtTheTillStillPaysWhatItShowed()
    {
        m_game.StartOffer(new PiggyBankReward(2));
        m_game.Purchases.SetPiggyBankCurrencyAmount(85);
        m_game.OpenOffer("PiggyBank");
        m_game.Tap("BuyBank");
        m_game.Until("PretendCancel");
        PassTime(TimeSpan.FromDays(3));
        m_game.StartOffer(new PiggyBankReward(2));
        m_game.PayPretending();
        Assert.Equal((115, 0), (m_game.Gems, Saved));
    }

    [Fact]
    public void AChainsStepsOpenOneAnotherAcrossARestart()
    {
        m_game.StartOffer(new ChainOfferReward(TRAIL));
        Assert.False(m_game.See().Find("Step_2/Take")!.CanBeTapped);
        m_game.TapStep(1);
        m_game.TapStep(2);
        Assert.Equal((3, 30), (m_game.Amount("mint_tea"), m_game.Gems));
        m_game.TapStep(2);
        Assert.Equal((20, 1800), (m_game.Gems, m_game.ResortCoins));

        m_game.RestartInResort();
        m_game.TapStep(3);
        m_game.PayPretending();
        Assert.Equal(50, m_game.Gems);
        m_game.TapStep(4);
        Assert.True(Screens.IsShown<DialogScreen>());
        Assert.Equal(3, m_game.Amount("solmira_token"));
        new DismissScreens(m_game).TryDo();
        Assert.Matches(@"4m\d\ds", $"{m_game.See()}");
        m_game.Sleep(TimeSpan.FromMinutes(5));
        m_game.Wait(0.2);
        Assert.Equal((0, 1), (Entries, m_game.Chains.GetChainOfferProgress(TRAIL)));
    }

    [Fact]
    public void ALongChainWaitsInTheColumnAndFitsBesideItsHost()
    {
        m_game.StartOffer(new ChainOfferReward("garden_trail"));
        Assert.Empty(Screens.ScreensStack);
        m_game.OpenOffer("ChainOffer");
        var start = EdgesOf(1).Min.X;
        m_game.TapStep(1);
        var window = m_game.Find<ChainOfferScreen>().m_scrollView.Node.WorldRect;
        Assert.Equal(start, EdgesOf(1).Min.X, tolerance: 2f);
        Assert.Equal(window.Max.X, EdgesOf(5).Max.X, tolerance: 2f);

        Rect EdgesOf(int step) => m_game.See().Find($"Step_{step}")!.Node.WorldRect;
    }

    [Fact]
    public void ACancelledPurchaseGrantsNothingLaterAndAPaidStepOutlastsItsChain()
    {
        m_game.StartOffer(new ChainOfferReward(TRAIL));
        m_game.TapStep(1);
        m_game.TapStep(2);
        m_game.TapStep(2);
        m_game.TapStep(3);
        m_game.Tap("PretendCancel");
        m_game.Wait(1);
        Escape();

        // The card of the cancelled step now shows a free one.
        m_game.Chains.IncrementChainOfferProgress("garden_trail");
        m_game.Chains.IncrementChainOfferProgress("garden_trail");
        m_game.StartOffer(new ChainOfferReward("garden_trail"));
        var chains = m_game.Resolve<ChainOfferManager>();
        chains.ShowChainOffer(m_game.Chains.GetChainOfferActive("garden_trail")!);
        m_game.Wait(1);
        var paid = chains.GetChainOfferStepData($"{TRAIL}_3")!;
        m_game.Resolve<IAPService>().Buy((IAPRequirement)paid.Requirements[0]);
        chains.FinishChainOffer(TRAIL);
        m_game.PayPretending();
        Assert.Equal((50, 0), (m_game.Gems, m_game.Amount("lavender_oil")));
        Assert.Equal(
            (1, 3),
            (m_game.Chains.GetChainOfferProgress(TRAIL), m_game.Chains.GetChainOfferProgress("garden_trail"))
        );
    }

    [Fact]
    public void TheColumnScrollsFromFourEntriesAndLosesWhatEndedWhileTheGameWasClosed()
    {
        m_game.Dispose();
        m_game = GameDriver.InResort(); // Only the game's own backend shares its clock.
        Reward[] three = [new PiggyBankReward(1), new SpecialOfferReward(2), new ChainOfferReward(TRAIL)];
        foreach (var reward in (Reward[])[.. three, .. three, new SpecialOfferReward(3)])
        {
            m_game.StartOffer(reward);
            Screens.GetLastScreen()?.Hide();
            m_game.Wait(0.7);
        }
        Assert.Equal((3, false), (Entries, Column.m_shadowBackground.IsActive));

        m_game.StartOffer(new ChainOfferReward("garden_trail"));
        var top = Column.m_scrollRect.NormalizedPosition;
        m_game.Drag("Offers/SpecialOffer", "Offers/PiggyBank");
        Assert.Equal((4, true, 0), (Entries, Column.m_shadowBackground.IsActive, Screens.ScreenStackCount));
        Assert.NotEqual(top, Column.m_scrollRect.NormalizedPosition);

        m_game.RestartInResort(TimeSpan.FromDays(2.1));
        m_game.Wait(0.5);
        Assert.Equal((0, 0), (Entries, m_game.Chains.ActiveChainOffers.Count));
        Assert.Null(m_game.Purchases.RunningPiggyBank);
        Assert.Equal("sweet_tooth", Assert.Single(m_game.Purchases.RunningSpecialOffers).Key);
    }

    [Fact]
    public void OfTheServersOffersOnlyTheNewestShowUntilOneEnds()
    {
        var rows = (List<IAPSpecialOfferData>)m_game.Resolve<IIAPManager>().AllSpecialOffers;
        var fromServer = new RewardClaimerInfo(default, ActionType.SpecialOffer, AnalyticsOrigin.DDNADecisionPoint);
        m_game.StartOffer(new SpecialOfferReward(1));
        m_game.DeclineOffer();
        foreach (var id in Enumerable.Range(11, 5))
        {
            rows.Add(
                new()
                {
                    ID = id,
                    Key = $"sent_{id}",
                    IsPopUp = true,
                }
            );
            m_game.Resolve<IRewardService>().ForceClaim(new SpecialOfferReward(id), fromServer);
        }
        Assert.Equal([1, 13, 14, 15], Shown());
        m_game.Resolve<IAPService>().OnSpecialOfferFinished(14);
        Assert.Equal([1, 12, 13, 15], Shown());

        IEnumerable<int> Shown() =>
            Column.Node.FindAll<HUDSpecialOffer>().Where(entry => entry.IsVisible).Select(entry => entry.Data.ID);
    }

    [Fact]
    public void AStepThatCostsAnAdIsGrantedOnlyForOneThatWasWatched()
    {
        var step = m_game.Resolve<ChainOfferManager>().GetChainOfferStepData($"{TRAIL}_1")!;
        step.Requirements[0] = new AdvertiseRequirement("trail_ad");
        m_game.StartOffer(new ChainOfferReward(TRAIL));
        m_game.TapStep(1);
        var ads = m_game.ConnectAds();
        ads.Failure = new(AdError.INTERNET_FAIL_ERROR_CODE, "offline");
        m_game.TapStep(1);
        Assert.True(m_game.Sees(m_game.Resolve<I18N>().Get("screen.iap.ad_not_available_float_text")));
        Assert.Equal(0, m_game.Amount("mint_tea"));

        ads.Failure = null;
        m_game.TapStep(1);
        Assert.Equal((3, 2), (m_game.Amount("mint_tea"), m_game.Chains.GetChainOfferProgress(TRAIL)));
        Assert.Equal(["trail_ad", "trail_ad"], ads.Shown);
    }

    [Fact]
    public void OnceThereAreAdsTheStoresIsAnnouncedOnceAndAPoppedBalloonComesBackAfterItsWait()
    {
        var (scheduler, balloons) = (m_game.Resolve<AdvertiseScheduler>(), m_game.Resolve<WorldADManager>());
        var announced = 0;
        m_game.Resolve<SignalBus>().Subscribe<OnIapADIsAvailableSignal>(() => announced++);
        m_game.ConnectAds();
        m_game.Runtime.Scenes.Active.Container.Inject(scheduler);
        PassTime(TimeSpan.FromMinutes(4));
        Assert.Equal((0, false), (announced, balloons.HasWorldAD));
        PassTime(TimeSpan.FromMinutes(1));
        Assert.Equal((1, true, true), (announced, scheduler.CanNotificate, balloons.HasWorldAD));

        m_game.OpenAdBalloon();
        m_game.Tap("Pop");
        PassTime(TimeSpan.FromMinutes(4));
        Assert.False(balloons.HasWorldAD);
        PassTime(TimeSpan.FromMinutes(1));
        Assert.Equal((1, true), (announced, balloons.HasWorldAD));
    }

    [Fact]
    public void NoBalloonComesByItselfAndOneThatIsSentUpPaysOnlyForAWatchedAd()
    {
        var balloons = m_game.Resolve<WorldADManager>();
        PassTime(TimeSpan.FromHours(1));
        Assert.False(balloons.HasWorldAD);

        m_game.OpenAdBalloon();
        m_game.Tap("Watch");
        m_game.Until("No video");
        new DismissScreens(m_game).TryDo();
        m_game.OpenAdBalloon();
        m_game.Tap("Pop");
        Assert.Equal((false, 300), (balloons.HasWorldAD, m_game.ResortCoins));

        balloons.ForceWorldADSucces = true;
        m_game.OpenAdBalloon();
        m_game.Tap("Watch");
        m_game.Until(Screens.IsShown<LootBoxScreen>);
        Assert.Equal((false, 420, 1), (balloons.HasWorldAD, m_game.ResortCoins, m_game.Amount("fertilizer")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGiftOffersItsBonusOnlyWhereThereIsAnAd(bool hasAds)
    {
        if (hasAds)
            m_game.ConnectAds();
        m_game.OpenGiftWithBonus();
        Assert.Equal(hasAds, m_game.Sees("Watch"));
        if (hasAds)
            m_game.Tap("Watch");
        Assert.Equal((hasAds ? 34 : 30, false), (m_game.Gems, m_game.Sees("Watch")));
    }

    private void Escape()
    {
        m_game.Key(Key.Escape);
        m_game.Wait(0.6);
    }

    private void PassTime(TimeSpan time)
    {
        m_game.SetFocus(false);
        m_game.Sleep(time);
        m_game.SetFocus(true);
        m_game.Wait(1.5);
    }
}
