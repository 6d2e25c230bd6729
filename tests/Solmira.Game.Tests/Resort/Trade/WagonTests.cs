/*
 * Plays the wagon's trade through a running game: crates sold for coins, restocks and extra crates
 * for gems, and errands for which Zuzu is hired. xUnit makes a new instance for each test, so the
 * constructor gives each its own game with the wagon screen already open. Tests click through
 * GameDriver, then compare purse, storage, screens and signals. Boxes, Top and Stock are read
 * afresh on each use, so a test must copy a value before the step that changes it.
 */
using Solmira.Common.Tutorial;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Dealer.Screens;

namespace Solmira.Game.Tests.Resort.Trade;

public sealed class WagonTests : IDisposable
{
    private const string PASS = "drug_dealer_contract_coupom";

    private readonly GameDriver m_game = GameDriver.InResort();

    public WagonTests()
    {
        // Together with what the game starts with, these gifts make the 2000 coins and 100 gems
        // that the sums below count from.
        m_game.Give("soft_currency", 1700);
        m_game.Give("hard_currency", 70);
        m_game.RestoreWagon();
        m_game.OpenWagon();
    }

    private IReadOnlyList<DrugDealerDeal> Boxes => m_game.Wagon.DrugDealerDeals;
    private DrugDealerManager Manager => m_game.Resolve<DrugDealerManager>();
    private DateTime Now => m_game.Resolve<ITimeManager>().UtcNow;
    private IUIScreen? Top => m_game.Resolve<ScreenManager>().GetLastScreen();
    /// <summary>
    /// Gives text such as "(lemon, 5, False) (mint, 60, False)". Crates added at the end leave the
    /// earlier text as a prefix, hence the StartsWith checks. Prices are not part of it.
    /// </summary>
    private string Stock => string.Join(' ', Boxes.Select(box => (box.Item.Key, box.Reward.Quantity, box.HasBought)));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ACrateIsSoldOnceToAPlayerWithRoomAndCoins()
    {
        var heard = Heard<OnPlayerBuyItemFromDrugDealerMarketSignal>();
        Shelve("lemon", 5, index: 0);
        Shelve("mint", 60, index: 1);
        Shelve("lemonade", 32, index: 2);

        m_game.DoubleClick("Box0/Crate");
        Assert.Equal((2000 - 120, 5), (m_game.ResortCoins, m_game.Amount("lemon")));
        Assert.True(m_game.Sees("Sold out"));
        Assert.Equal(("lemon", 5, 120), (heard[0].ProductId, heard[0].ProductQuantity, heard[0].CurrencySpentQuantity));

        m_game.BuyCrate(1);
        Assert.True(m_game.Sees("Not enough room in the Red Barn"));
        Assert.False(Boxes[1].HasBought);

        // Makes room first, so that the next refusal can come from the coins alone.
        m_game.Storage.ClearStorage(ItemType.FACTORY_PRODUCT);
        // 1880 coins are left and the lemonade costs more, so this click buys nothing yet. Paying
        // for the missing coins completes the purchase and leaves 0.
        m_game.BuyCrate(2);
        Assert.False(Boxes[2].HasBought);
        m_game.Tap("BuyMissingItemScreen/Buy");
        m_game.Wait(1);
        Assert.Equal((0, 32, 2), (m_game.ResortCoins, m_game.Amount("lemonade"), heard.Count));
    }

    [Fact]
    public void GemsAddCratesAndRestockAndSoDoesTheClock()
    {
        m_game.BuyCrate(0);
        var stock = Stock;
        // The wagon starts with 6 crates. This tap just arms the gem price, so count and gems
        // stand still; the second tap buys the seventh crate and AddCrate the eighth, 15 gems for
        // both.
        m_game.Tap("AddBox");
        m_game.Wait(0.5);
        Assert.Equal((6, 100), (Boxes.Count, m_game.Gems));
        m_game.Tap("AddBox");
        m_game.Wait(0.5);
        m_game.AddCrate();
        Assert.Equal((8, 85), (Boxes.Count, m_game.Gems));
        Assert.StartsWith(stock, Stock);

        m_game.RestockWagon();
        Assert.Equal(77, m_game.Gems);
        Assert.False(m_game.Sees("Sold out"));

        m_game.BuyCrate(7);
        Assert.True(Boxes[7].HasBought);
        // Two hours cover a whole deal period, so the clock restocks without gems and the new end
        // lies just under 120 minutes ahead.
        m_game.Sleep(TimeSpan.FromHours(2));
        m_game.UntilGone("Sold out");
        Assert.InRange((m_game.Wagon.DealsEndTime - Now).TotalMinutes, 119, 120);
    }

    [Fact]
    public void TheShelvesFollowTheCratesThatAreAdded()
    {
        for (var crate = 0; crate < 4; crate++)
            m_game.AddCrate();
        Assert.Equal(1, m_game.Find<DrugDealerScreen>().ScrollView.NormalizedPosition, 0.01);
        m_game.BuyCrate(9);
        Assert.Equal((10, true), (Boxes.Count, Boxes[9].HasBought));

        // Adding crates scrolled the shelves to their end, so they are dragged back before crate 0
        // is clicked.
        m_game.Drag("Box4/Crate", "WantHelp");
        m_game.Wait(1);
        m_game.BuyCrate(0);
        Assert.Equal([0, 9], Boxes.Where(box => box.HasBought).Select(box => box.Index));
    }

    [Fact]
    public void APriceThatRisesUnderTheQuestionIsAskedAgain()
    {
        // The first tap asks at the price of the period's last seconds. The 25-second wait passes
        // the end and the price rises, so the second tap must ask again and the third pays 8 gems.
        m_game.Sleep(m_game.Wagon.DealsEndTime - Now - TimeSpan.FromSeconds(20));
        m_game.Wait(1);
        m_game.TapAndWait("Restock");
        m_game.Wait(25);
        var (stock, gems) = (Stock, m_game.Gems);
        m_game.TapAndWait("Restock");
        Assert.Equal((stock, gems), (Stock, m_game.Gems));
        m_game.TapAndWait("Restock");
        Assert.Equal(gems - 8, m_game.Gems);
    }

    [Fact]
    public void TooFewGemsBuyNothingButTheHelpIsFree()
    {
        // Leaves 1 gem of 100. A gem price that cannot be paid leads to the store on the first
        // tap, and the store must be left before the next one.
        m_game.Storage.RemoveItem((int)ItemID.Hard_Currency, 99, ActionType.DebugOptions, AnalyticsOrigin.None);
        var stock = Stock;
        m_game.Tap("AddBox");
        m_game.LeaveStore();
        m_game.Tap("Restock");
        m_game.LeaveStore();
        m_game.AskZuzu();
        m_game.Tap("Contract0/GemPrice");
        m_game.LeaveStore();
        Assert.Equal((stock, 1, false), (Stock, m_game.Gems, m_game.Resolve<DrugDealerService>().CanHire()));

        m_game.Tap("HowTo");
        m_game.Until("How the wagon works");
    }

    [Fact]
    public void AHiredZuzuSearchesRestsAndSearchesAgain()
    {
        var heard = Heard<OnPlayerbuyItemFromDealerContractSignal>();
        m_game.AskZuzu();
        Assert.False(m_game.Sees("Single"));
        m_game.HireZuzu();
        Assert.Equal(85, m_game.Gems);

        m_game.Tap("Shed");
        Assert.False(m_game.Sees("Drawers/lemon"));
        m_game.SendZuzuFor("mint_tea");
        // The mint tea is left unbought and must cost nothing, which the 36 coins and the single
        // signal below confirm.
        m_game.Tap("NewSearch");
        m_game.Tap("Warehouse");
        m_game.SendZuzuFor("lemon");
        m_game.BuyOffer(2);

        Assert.Equal((2000 - 36, 6), (m_game.ResortCoins, m_game.Amount("lemon")));
        Assert.Equal((86400, 2), (heard.Single().HiringTime, heard[0].TypeOfContractOffers));
        Assert.IsType<DrugDealerScreen>(Top);
        Assert.True(m_game.Sees("Tea break"));

        m_game.AskZuzu();
        Assert.True(m_game.Sees("Back on the road in"));
        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Until("Pick a drawer. What shall I look for?");
        m_game.Wait(1);
        m_game.Key(Key.Escape);
        m_game.Until("Want help?");
        m_game.AskZuzu();
        Assert.IsType<DrugDealerHireScreen>(Top);
    }

    [Fact]
    public void APassPaysForOneErrand()
    {
        m_game.Give(PASS, 1);
        m_game.AskZuzu();
        m_game.HireZuzuByCoupon();
        m_game.SendZuzuFor("mint_tea");
        m_game.BuyOffer(3);
        Assert.Equal((0, 100, 8), (m_game.Amount(PASS), m_game.Gems, m_game.Amount("mint_tea")));

        // The pass is used up by one errand, so after the break the hire screen with its day
        // offers comes up instead of the drawers.
        m_game.AskZuzu();
        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Until("3 days");
        Assert.False(m_game.Sees("Single"));
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.IsType<DrugDealerScreen>(Top);
    }

    [Fact]
    public void OnlyALessonGivesAnErrandAwayAndItBringsNoBreak()
    {
        var lessons = m_game.Resolve<TutorialManager>();
        lessons.SetCurrentTutorial(new Tutorial("wagon", []));
        m_game.AskZuzu();
        m_game.Tap("Free");
        m_game.Wait(1);
        m_game.SendZuzuFor("lemon");
        m_game.BuyOffer(1);
        Assert.Equal((2000, 3), (m_game.ResortCoins, m_game.Amount("lemon")));

        // No Sleep precedes the next visit: seeing the hire offers at once shows that the lesson's
        // errand brought no break.
        lessons.ClearCurrentTutorial();
        m_game.AskZuzu();
        Assert.True(m_game.Sees("1 day"));
        Assert.False(m_game.Sees("Free"));
    }

    [Fact]
    public void AllIsAsItWasAfterARestartAndOverTwoDaysLater()
    {
        m_game.AddCrate();
        m_game.BuyCrate(1);
        m_game.AskZuzu();
        m_game.HireZuzu();
        m_game.SendZuzuFor("lemon");
        var (stock, end) = (Stock, m_game.Wagon.DealsEndTime);

        m_game.RestartInResort();
        m_game.Tap("OK"); // The wagon's appeal, counted at the start, brings a rank.
        m_game.Wait(1);
        m_game.OpenWagon();
        Assert.Equal((stock, end), (Stock, m_game.Wagon.DealsEndTime));
        Assert.True(m_game.Sees("Sold out") && m_game.Sees("Found it!"));
        m_game.AskZuzu();
        var (coins, lemons) = (m_game.ResortCoins, m_game.Amount("lemon"));
        m_game.BuyOffer(1);
        Assert.Equal((coins - 18, lemons + 3), (m_game.ResortCoins, m_game.Amount("lemon")));

        m_game.RestartInResort(TimeSpan.FromHours(48.5));
        m_game.OpenWagon();
        Assert.DoesNotContain(Boxes, box => box.HasBought);
        // Periods of 2 hours keep their rhythm while the game is closed: 24 of them move the end
        // by exactly 48 hours. A period begun on return would end at least 48.5 hours after the
        // old end.
        Assert.InRange((m_game.Wagon.DealsEndTime - end - TimeSpan.FromHours(48)).TotalSeconds, -1, 1);
        Assert.True(m_game.Sees("Want help?"));
        m_game.AskZuzu();
        Assert.True(m_game.Sees("1 day"));
    }

    [Fact]
    public void QuantitiesAndPricesRoundToEvenAndNeverToNothing()
    {
        // Percentages are taken of 20: 1% is 0.2, raised to 1, while 25% gives 5 and 35% gives 7.
        // The prices 2.5, 12.5 and 17.5 are ties and go to the even neighbours 2, 12 and 18.
        var item = new Item { BasePrice = 2.5f, DealerMaxAmount = 20 };
        Manager.Init([new() { ProductRangeAmount = [1], HiringProductPercentegeValues = [1, 25, 35] }], []);

        Assert.Equal(1, Manager.SetItemQuantity(item));
        Assert.Equal(
            [(1, 2), (5, 12), (7, 18)],
            m_game
                .Resolve<DrugDealerHiringManager>()
                .FetchItems(item)
                .Select(offer => (offer.Reward.Quantity, offer.Requirement.Quantity))
        );
    }

    [Fact]
    public void WithoutParametersANewCrateIsACopyAndARestockChangesNothing()
    {
        m_game.BuyCrate(0);
        var stock = Stock;
        m_game.ToleratesErrors = true;
        Manager.DrugDealerParams = [];

        m_game.AddCrate();
        Manager.ReplaceDrugDealerItems();

        Assert.StartsWith(stock, Stock);
        // The copy gets its own index and is unsold, although crate 0 has been bought.
        Assert.Equal((6, false), (Boxes[6].Index, Boxes[6].HasBought));
    }

    /// <summary>
    /// Puts a known crate in place of the one at this index. The screen is already open, so it is
    /// refreshed to show the new deal before a click.
    /// </summary>
    private void Shelve(string itemKey, int quantity, int index)
    {
        var item = m_game.Resolve<IItemManager>().GetItem(itemKey);
        m_game.Wagon.SetSpecificDrugDealerDeal(Manager.CreateSpecificDealerItem(item, quantity, false, index), index);
        m_game.Find<DrugDealerScreen>().Refresh();
    }

    /// <summary>
    /// The returned list keeps filling as signals are fired, so call this before the step under
    /// test.
    /// </summary>
    private List<T> Heard<T>()
        where T : class
    {
        List<T> heard = [];
        m_game.Resolve<SignalBus>().Subscribe<T>(heard.Add);
        return heard;
    }
}
