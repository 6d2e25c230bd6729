using Solmira.Common.Hud.Processing;
using Solmira.Common.Platform.Billing;
using Solmira.Engine.Storage;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Hud;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;
using Solmira.Resort.Shop.Store.Cards;
using Solmira.Resort.UI.Prices;

namespace Solmira.Game.Tests.Resort.Shop;

/// <summary>Starling's shop while all goes well.</summary>
public sealed class StoreJourneys : IDisposable
{
    private const string FAILED = "The purchase did not go through";

    private readonly GameDriver m_game = GameDriver.InResort();

    private ScreenManager Screens => m_game.Resolve<ScreenManager>();
    private IAPScreen Store => Screens.GetScreen<IAPScreen>();
    private string ChosenTab => Store.Node.FindAll<IAPScreenTab>().Single(tab => tab.ToggleStatus).Node.Name;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void DraggingMovesTheTabsAndHoldingExplainsAndNeitherBuys()
    {
        m_game.OpenStore("hard_currency");
        m_game.Hold("gems_1", 0.15);
        m_game.Tap("PretendCancel");
        m_game.Wait(1);
        Assert.Equal("Tab_hard_currency", ChosenTab);

        m_game.Drag("640,420", "600,420", 0.05);
        m_game.Drag("900,420", "150,420");
        m_game.Wait(2);
        Assert.NotEqual("Tab_hard_currency", ChosenTab);

        m_game.ShowStoreGroup("buildings");
        m_game.Press("golden_flamingo");
        m_game.Wait(0.6);
        Assert.Contains("Appeal: +30", $"{m_game.See()}");
        m_game.Release();
        m_game.Wait(1);
        Assert.Same(Store, Assert.Single(Screens.ScreensStack));
        Assert.Equal((30, "Tab_buildings"), (m_game.Gems, ChosenTab));
    }

    [Fact]
    public void AClickStaysOneOnAMachineThatIsSlowToSeeItsEnd()
    {
        m_game.OpenStore();
        m_game.FramesPerSecond = 4;
        m_game.Hold("gems_1", 0);
        m_game.FramesPerSecond = 60;
        m_game.Tap("PretendCancel");
    }

    [Fact]
    public void APriceTakesASlowClickToo()
    {
        m_game.OpenStore();
        m_game.ShowStoreGroup("soft_currency");
        var (price, coins) = (
            m_game.Find<IAPScreen>().Node.FindAll<IAPScreenCommonItem>()[0].Parts.Price.Text,
            m_game.ResortCoins
        );
        m_game.Hold(price, 0.6);
        m_game.Until("Click again to spend");
        m_game.Wait(0.5);
        m_game.Hold(price, 0.6);
        Assert.Equal((20, coins + 1000), (m_game.Gems, m_game.ResortCoins));
    }

    [Fact]
    public void APackIsDoubledOnceAndSavedOnTheServerEachTime()
    {
        m_game.OpenStore();
        m_game.Tap("gems_1");
        m_game.Until("30 Gems");
        Assert.False(m_game.Sees("PretendFail"));
        m_game.Tap("PretendBuy");
        m_game.Until(() => Screens.IsShown<ProcessingScreen>(), 2);
        m_game.Until("30 Gems");
        m_game.CollectPurchase();
        Assert.Equal(30 + 30, m_game.Gems);
        Assert.Equal((false, true), (m_game.Sees("gems_1/Bonus"), m_game.Sees("gems_2/Bonus")));

        m_game.RestartInResort();
        m_game.OpenStore();
        m_game.Tap("gems_1");
        m_game.PayPretending();
        Assert.Equal(30 + 30 + 15, m_game.Gems);
        Assert.Empty(LocalStoreBilling.Pending);
        var saved = m_game.ServerPurchases();
        Assert.Equal([15, 15], saved.Select(purchase => purchase.Amount));
        Assert.All(saved, purchase => Assert.Matches(@"^GPA\.[-0-9a-f]+$", purchase.OrderId));
    }

    [Fact]
    public void CancellingIsSilentAndAFailureSaysSo()
    {
        FennickPlayerPrefs.Set(FirebaseRemoteConfigDataSource.PLAYER_DEBUGGER_KEY, 1f);
        m_game.OpenStore();
        m_game.Tap("gems_1");
        m_game.Wait(0.6);
        m_game.Key(Key.Escape);
        m_game.Wait(0.6);
        Assert.False(m_game.Sees(FAILED));

        m_game.Tap("gems_1");
        m_game.Tap("PretendFail");
        m_game.Until(FAILED, 1);
        Assert.Equal(30, m_game.Gems);
        Assert.Empty(m_game.ServerPurchases());
    }

    [Fact]
    public void PocketMoneyRunsOutAndGrowsByTheDay()
    {
        m_game.SavesUp = true;
        m_game.Resolve<PocketMoney>().Left = 1;
        m_game.OpenStore();
        m_game.Tap("gems_1");
        m_game.PayPretending();
        m_game.Tap("gems_1");
        m_game.Until("Pretend pocket money: $0.01", 1);
        Assert.False(m_game.Find<PretendStoreScreen>().m_buyButton.Interactable);

        m_game.RestartInResort(TimeSpan.FromDays(2));
        m_game.OpenStore();
        m_game.Tap("gems_2");
        m_game.Until("Pretend pocket money: $2.01", 1);
        Assert.False(m_game.Find<PretendStoreScreen>().m_buyButton.Interactable);
    }

    [Fact]
    public void PocketMoneyGrowsFromTheFirstVisitAndWhatAnOfferCostsIsPutAside()
    {
        m_game.SavesUp = true;
        Preferences.Current.SetString("billing_pocket_money", "");
        m_game.RestartInResort();
        m_game.RestartInResort(TimeSpan.FromDays(3));
        Assert.Equal(4, m_game.Resolve<PocketMoney>().Left);

        m_game.StartOffer(new SpecialOfferReward(2));
        m_game.Tap("BuyOffer");
        m_game.Until("The $0.99 is a gift: your pocket money stays as it is.", 1);
        m_game.PayPretending();
        Assert.Equal(4, m_game.Resolve<PocketMoney>().Left);
        m_game.OpenStore();
        m_game.Tap("gems_2");
        m_game.Until("Pretend pocket money: $4.00", 1);
    }

    [Fact]
    public void TheStoreOpensAtItsFirstPanelUnlessThePurseAsksForMore()
    {
        m_game.OpenStore();
        Assert.True(m_game.See().Find("gems_1")!.CanBeTapped);
        m_game.LeaveStore();

        m_game.Resolve<IInAppShop>().Open();
        m_game.Wait(0.6);
        Assert.Equal(0, m_game.Find<IAPScreen>().m_groupsScroll.NormalizedPosition);
    }

    [Fact]
    public void AnItemIsPaidAtTheSecondTapAndAMissingOneIsNamed()
    {
        m_game.OpenStore("soft_currency");
        m_game.Tap("coins_1");
        m_game.Wait(0.5);
        Assert.Equal((30, 300), (m_game.Gems, m_game.ResortCoins));
        m_game.Tap("coins_1");
        Assert.Equal((20, 1300), (m_game.Gems, m_game.ResortCoins));

        m_game.ShowStoreGroup("special_items");
        m_game.Tap("moon_orchid");
        m_game.Until("Not enough Fertiliser", 1);
        Assert.Equal(0, m_game.Amount("moon_orchid"));
    }

    [Fact]
    public void APriceIsGreyForAsLongAsThePlayerHasTooLittle()
    {
        m_game.OpenStore("special_items");
        var price = m_game.See().Find("moon_orchid")!.Node.Get<IAPScreenProductItem>().Parts.Price.Node.Get<Image>();
        Assert.Same(Theme.Faces(ButtonStyle.Stone).Normal, price.Sprite);
        m_game.Give("fertilizer", 6);
        Assert.Same(Theme.Faces(ButtonStyle.Reward).Normal, price.Sprite);
        m_game.Tap("moon_orchid");
        m_game.Wait(0.5);
        m_game.Tap("moon_orchid");
        Assert.Equal(1, m_game.Amount("moon_orchid"));
        Assert.Same(Theme.Faces(ButtonStyle.Stone).Normal, price.Sprite);
    }

    [Theory]
    [InlineData("golden_flamingo", 5)]
    [InlineData("crystal_fountain", 30)]
    public void ABuildingIsPaidWhereItStandsAndCancellingCostsNothing(string key, int gemsLeft)
    {
        m_game.Purchases.AddPurchasedOfferWithBonus(
            m_game.Resolve<IIAPManager>().AllProducts.Single(card => card.UniqueKey == key).OfferKey
        );
        m_game.OpenStore("buildings");
        m_game.Tap(key);
        m_game.Wait(0.6);
        Assert.True(m_game.World.IsInEditMode && !m_game.IsInStore);
        m_game.Key(Key.Escape);
        m_game.Wait(0.6);
        Assert.Equal((30, 0), (m_game.Gems, Owned(key)));

        m_game.PlaceStoreBuilding(key);
        if (key == "crystal_fountain")
        {
            m_game.Tap("PretendCancel");
            m_game.Until(() => !m_game.World.IsInEditMode, 2);
            Assert.Equal(0, Owned(key));
            m_game.PlaceStoreBuilding(key);
            m_game.PayPretending();
        }
        Assert.False(m_game.World.IsInEditMode);

        m_game.RestartInResort();
        Assert.Equal((gemsLeft, 1), (m_game.Gems, Owned(key)));
        Assert.NotNull(m_game.ViewOf(key));
    }

    [Fact]
    public void ABuildingIsRefusedAtItsLimitOrWithoutItsPrice()
    {
        m_game.SetAmounts(("hard_currency", 24));
        m_game.PlaceStoreBuilding("golden_flamingo");
        Assert.True(m_game.Sees("Not enough Gems"));
        Assert.Equal((24, 0, false), (m_game.Gems, Owned("golden_flamingo"), m_game.World.IsInEditMode));

        // The first-purchase bonus adds a second one, in storage.
        m_game.PlaceStoreBuilding("crystal_fountain");
        m_game.Tap("PretendBuy");
        m_game.Until("Thank you!", 10);
        Assert.Contains(m_game.See().Texts, line => line.Text!.EndsWith(" 1 Crystal Fountain, ready under Build"));
        m_game.CollectPurchase();
        Assert.Equal(2, Owned("crystal_fountain"));
        m_game.Until("New resort rank!", 10);
        m_game.Tap("ResortLevelUpScreen/Ok");
        m_game.Wait(2);
        m_game.OpenStore("buildings");
        m_game.Tap("crystal_fountain");
        m_game.Until(m_game.Resolve<I18N>().Get("floating_text.limit_reached"), 1);
        Assert.True(m_game.IsInStore);

        m_game.LeaveStore();
        m_game.BuyBuilding("crystal_fountain");
        Assert.Equal(2, Owned("crystal_fountain"));
        Assert.Single(m_game.ServerPurchases());
    }

    [Fact]
    public void ABuildingCardClearsWhateverSentThePlayerToTheStore()
    {
        m_game.StartBuying("bench");
        m_game.OfferMissing(null, new ItemRequirement(60, 500));
        m_game.Tap("BuyMissingItemScreen/Buy");
        m_game.Wait(0.6);
        m_game.ShowStoreGroup("buildings");
        m_game.Tap("golden_flamingo");
        m_game.Wait(1);
        Assert.Same(m_game.DragScreen, Assert.Single(Screens.ScreensStack));
        Assert.Equal(("golden_flamingo", 300), (m_game.Lifted.IsoTile.ModelKey, m_game.ResortCoins));
    }

    [Fact]
    public void TheGiftWaitsFourHoursAcrossRestartsAndItsDotsFollow()
    {
        m_game.OpenStore("free_fertilizer");
        Assert.Equal([true, true, true], Dots());
        Assert.True(m_game.Sees("Look under Gift. It's free!"));
        m_game.Tap("free_fertilizer");
        m_game.Wait(1.5);
        Assert.Equal([false, false, false], Dots());
        Assert.True(m_game.Sees("Browse all you like!"));

        m_game.RestartInResort(TimeSpan.FromHours(1));
        m_game.OpenStore("free_fertilizer");
        Assert.Equal([false, false, false], Dots());
        m_game.Tap(m_game.See().Find("2h59m")!.Point);
        Assert.Equal(2, m_game.Amount("fertilizer"));

        m_game.RestartInResort(TimeSpan.FromHours(3));
        m_game.OpenStore("free_fertilizer");
        Assert.Equal([true, true, true], Dots());
        m_game.Tap("free_fertilizer");

        m_game.Sleep(TimeSpan.FromHours(4));
        m_game.Wait(1);
        Assert.Equal([true, true, true], Dots());
        m_game.Tap("free_fertilizer");
        Assert.Equal(6, m_game.Amount("fertilizer"));
    }

    [Fact]
    public void EachPurseLeadsToAWaitingGiftAndThenToWhatFillsItAndThereAreNoVideos()
    {
        m_game.Tap("BuyCoins");
        m_game.Wait(1);
        Assert.Equal("Tab_free_fertilizer", ChosenTab);
        m_game.Tap("free_fertilizer");
        m_game.LeaveStore();
        foreach (var (plus, tab) in new[] { ("BuyCoins", "Tab_soft_currency"), ("BuyGems", "Tab_hard_currency") })
        {
            m_game.Tap(plus);
            m_game.Wait(1);
            Assert.Equal(tab, ChosenTab);
            m_game.LeaveStore();
        }
        m_game.OpenStore();
        Assert.False(m_game.Sees("Tab_rewarded_ads") || m_game.Sees("Tab_fertilizer_ads"));
    }

    [Fact]
    public void AWatchedAdGivesItsPlacementsRewardOrElseCoins()
    {
        m_game.ConnectAds();
        var rewards = m_game.Resolve<RewardedAdsService>().AdsRewardsData;
        rewards["iap_store_hard_currency"] = new() { Rewards = [new ItemReward(2, 7)] };
        rewards.Remove("iap_store_fertilizer");
        m_game.OpenStore();
        m_game.Tap("AdBox");
        m_game.Wait(0.6);
        m_game.Tap("video_gems");
        m_game.ToleratesErrors = true;
        m_game.Tap("video_fertilizer");
        Assert.Equal((37, 397), (m_game.Gems, m_game.ResortCoins));
        Assert.Contains("don't have rewards", Assert.Single(m_game.Errors).Message);
    }

    private int Owned(string key) =>
        m_game.Resolve<IShopItemManager>().GetBuildingQuantity(m_game.ShopItem(key).BuildingId);

    private bool[] Dots()
    {
        var hud = m_game.Resolve<HUDElementsController>();
        return
        [
            m_game.Sees("Tab_free_fertilizer/Dot"),
            hud.m_hudSoftCurrency.m_notification.IsActiveSelf,
            hud.m_hudHardCurrency.m_notification.IsActiveSelf,
        ];
    }
}
