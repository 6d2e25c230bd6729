using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Game.Tests.Resort.Production;

public sealed class FactoryScreenTests : IDisposable
{
    private const string GREENHOUSE = "greenhouse";
    private const string TEA_HOUSE = "tea_house";

    private readonly GameDriver m_game = GameDriver.InResort();

    private FactoryScreen Screen => m_game.FactoryScreen;
    private MainJobItemView Machine => Screen.MainJobItemView;
    private List<JobItemView> Trays => Screen.QueuedJobs.FindAll(tray => tray.Node.IsActive);
    private IEnumerable<string> Cards => Screen.Jobs.Where(card => card.Node.IsActive).Select(KeyOf);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ABeginnerIsShownTheRoomItsCardsAndItsHelp()
    {
        m_game.OpenFactory(GREENHOUSE);

        Assert.True(m_game.Sees("Greenhouse") && m_game.Sees("PowerupLevel") && m_game.Sees("BuySlot"));
        Assert.Equal(["mint", "hibiscus", "lavender locked"], Cards);
        Assert.Equal((true, 2, 5), (Machine.IsEmptySlot, Trays.Count, Screen.ShelvesItemViews.Count));
        m_game.Until("20s", timeout: 3);

        m_game.Tap(m_game.FactoryCard("mint").DragNDrop);
        m_game.Press(m_game.FactoryCard("lavender").DragNDrop);
        m_game.Until("Level 6", timeout: 1);
        m_game.Release();
        m_game.Tap("HowTo");
        m_game.Until("How factories work", timeout: 1);

        // Only the upper ribbon hangs there.
        m_game.Until(() => !m_game.Sees("Greenhouse"), timeout: 1);
        m_game.Key(Key.Escape);
        m_game.Until("Greenhouse", timeout: 1);
    }

    [Fact]
    public void AMouseThatRestsOnACardIsToldItsRecipe()
    {
        Open(TEA_HOUSE, level: 6);
        m_game.Wait(2);
        foreach (var (card, recipe) in new[] { ("mint_tea", "Mint Tea"), ("lemonade", "Lemonade") })
        {
            m_game.MoveTo(m_game.FactoryCard(card).DragNDrop);
            m_game.Until(recipe, timeout: 1);
        }
        m_game.MoveTo("Host");
        m_game.Step();
        Assert.False(m_game.Sees("Lemonade"));

        m_game.MoveTo(m_game.FactoryCard("lemonade").DragNDrop);
        m_game.Until("Lemonade", timeout: 1);
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.Equal(0, m_game.Resolve<ScreenManager>().ScreenStackCount);
    }

    [Fact]
    public void ATappedCardAsksToBeDraggedOnceTheBeltsSignIsGone()
    {
        const string HINT = "Drag the card onto the belt";
        m_game.OpenFactory(GREENHOUSE);
        m_game.Tap(m_game.FactoryCard("mint").DragNDrop);
        m_game.QueueProducts("mint", "mint");
        Assert.False(m_game.Sees(HINT));

        m_game.Tap(m_game.FactoryCard("mint").DragNDrop);
        m_game.Until(HINT, timeout: 1);
    }

    [Fact]
    public void ATappedCardNamesTheGoodsThatItIsShortOf()
    {
        Open(TEA_HOUSE, level: 6);
        m_game.SetAmounts(("mint", 1), ("lemon", 0));

        m_game.Tap(m_game.FactoryCard("lemonade").DragNDrop);

        m_game.Until("You need more Lemons", timeout: 1);
    }

    [Fact]
    public void ADragShowsWhereItWillLandAndOnlyADropOnTheSlotsQueues()
    {
        Open(TEA_HOUSE, level: 6);
        m_game.SetAmounts(("mint", 7), ("lavender", 9), ("coconut", 9));
        m_game.Wait(2);
        Assert.False(m_game.Sees("Mint Tea"));

        m_game.HoldOverSlots("mint_tea");
        Assert.True(Machine.HasFakeItem);
        m_game.MoveTo("Host");
        Assert.True(Machine.IsEmptySlot);
        m_game.Release();
        m_game.Drag(m_game.FactoryCard("lavender_latte").DragNDrop, Trays[0]);
        Assert.Empty(m_game.QueueOf(TEA_HOUSE));

        m_game.QueueProducts("mint_tea");
        Assert.True(m_game.Sees("30s"));
        m_game.HoldOverSlots("mint_tea");
        Assert.True(Trays[0].HasFakeItem);
        m_game.SetFocus(false);
        m_game.Step();
        Assert.True(Trays[0].IsEmptySlot);
        m_game.SetFocus(true);
        m_game.Release();

        m_game.QueueProducts("mint_tea", "mint_tea");
        Assert.True(Trays is [{ IsEmptySlot: false, HasFakeItem: false }]);
        Assert.True(m_game.Sees("Every tray is taken"));
        Assert.Equal((2, 3), (m_game.QueueOf(TEA_HOUSE).Count, m_game.Amount("mint")));
        Assert.False(m_game.Sees("WatchAd"));
    }

    [Fact]
    public void MissingInputsAreOfferedAndBuyingThemQueuesTheJobOnce()
    {
        Open(TEA_HOUSE, level: 6);
        m_game.SetAmounts(("mint", 1), ("hard_currency", 5));

        m_game.Press(m_game.FactoryCard("mint_tea").DragNDrop);
        m_game.Wait(0.5);
        Assert.Contains(
            m_game.Find<TooltipRequirementScreen>().Node.FindAll<Image>(),
            image => image.Node.IsActive && Path.GetFileName(image.Sprite?.Name) == "mint"
        );
        m_game.Release();

        m_game.QueueProducts("mint_tea");
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.Equal((1, 5, true), (m_game.Amount("mint"), m_game.Gems, Machine.IsEmptySlot));

        m_game.QueueProducts("mint_tea");
        m_game.DoubleClick("Buy");
        m_game.Wait(1);
        Assert.Equal(["mint_tea"], m_game.QueueOf(TEA_HOUSE));
        Assert.Equal((0, 4, true), (m_game.Amount("mint"), m_game.Gems, Machine.IsCounting));
    }

    [Fact]
    public void FullShelvesHoldTheNextJobUpUntilTheyAreSwept()
    {
        Open(TEA_HOUSE, level: 6);
        m_game.Shelve("mint_tea", "mint_tea");
        m_game.StartJobs("mint_tea", "hibiscus_cooler");
        m_game.LetWork(100);
        m_game.StartJobs("lemonade", "mint_tea");
        m_game.LetWork(100);
        m_game.Wait(1);
        Assert.True(m_game.Sees("ShelvesFull") && !m_game.Sees("SpeedUp"));
        var xp = m_game.Levels.CurrentXp;

        m_game.Tap(Screen.ShelvesItemViews[0]);
        Assert.True(Machine.IsCounting && !m_game.Sees("ShelvesFull"));
        m_game.CloseFactory();
        m_game.OpenFactory(TEA_HOUSE);
        Assert.Equal(Screen.ShelvesItemViews[..4], m_game.FullShelves);
        m_game.CollectShelves();

        Assert.Empty(m_game.ShelvesOf(TEA_HOUSE));
        Assert.Equal(xp + 3 * 3 + 4 + 5, m_game.Levels.CurrentXp);
        m_game.CloseFactory();
        m_game.OpenStorage();
        m_game.Tap("Shed");
        m_game.Wait(1);
        Assert.True(m_game.Sees("mint_tea") && m_game.Sees("hibiscus_cooler") && m_game.Sees("lemonade"));
    }

    [Theory]
    [InlineData(GREENHOUSE, "mint")]
    [InlineData(TEA_HOUSE, "mint_tea")]
    public void AJobThatWaitsForAShelfDoesNotLookFinished(string factory, string product)
    {
        Open(factory, level: 6);
        m_game.Shelve(product, product, product, product, product);
        m_game.StartJobs(product);
        m_game.Step();

        Assert.True(m_game.Sees("ShelvesFull"));
        Assert.InRange(Machine.m_bed.m_plant.Alpha, 0, 0.5f);
    }

    [Fact]
    public void AShelfThatIsAddedWhileTheRoomIsOpenShowsAndStartsTheWaitingJob()
    {
        Open(TEA_HOUSE, level: 6);
        m_game.Shelve("lemonade", "lemonade", "lemonade", "lemonade", "lemonade");
        m_game.StartJobs("mint_tea");
        Assert.True(m_game.Sees("ShelvesFull"));

        m_game.GrantPowerups(TEA_HOUSE, PowerupType.IncreaseShelves);

        Assert.Equal((6, true), (Screen.ShelvesItemViews.Count, Machine.IsCounting));
    }

    [Fact]
    public void ALevelThatIsGainedAtTheShelvesUnlocksItsCardAtOnce()
    {
        m_game.Levels.DebugPlayerLevelUp(5);
        m_game.Shelve("mint", "mint");
        m_game.OpenFactory(GREENHOUSE);
        m_game.Tap(Screen.ShelvesItemViews[0]);

        m_game.GainLevel();

        Assert.Equal(["mint", "hibiscus", "lavender", "aloe locked"], Cards);
        Assert.Equal([Screen.ShelvesItemViews[1]], m_game.FullShelves);
    }

    [Fact]
    public void ASweepMayBeginOnTheWallBesideTheShelves()
    {
        m_game.Shelve("mint", "mint", "mint", "mint");
        m_game.OpenFactory(GREENHOUSE);
        m_game.Drag("884,240", "1170,240", seconds: 0.5);
        Assert.Equal((2, true), (m_game.FullShelves.Count, m_game.Sees("Click or sweep to collect")));
        m_game.Drag("884,360", "1170,360", seconds: 0.5);
        Assert.Equal((0, false), (m_game.FullShelves.Count, m_game.Sees("Click or sweep to collect")));
    }

    [Fact]
    public void AFullStorageLeavesTheProductsAndSaysSoOnceASecond()
    {
        var complaints = 0;
        m_game.Resolve<SignalBus>().Subscribe<OnStorageFullSignal>(() => complaints++);
        m_game.GrantPowerups(GREENHOUSE, PowerupType.IncreaseXP);
        m_game.Shelve("mint", "mint", "mint");
        m_game.SetAmounts(("mint", 57));
        m_game.OpenFactory(GREENHOUSE);

        m_game.CollectShelves();
        Assert.Equal((59, 2, 1), (m_game.Amount("mint"), m_game.FullShelves.Count, complaints));
        Assert.Equal(3, m_game.Levels.CurrentXp);
        Assert.True(m_game.Sees("Not enough room: sell a little in the Red Barn, or enlarge it"));

        m_game.Wait(1);
        m_game.CollectShelves();
        Assert.Equal(2, complaints);
    }

    [Fact]
    public void AJobIsHurriedForGemsForACouponOrForNothing()
    {
        Open(GREENHOUSE, level: 9);
        m_game.QueueProducts("aloe", "aloe", "mint");
        var price = Machine.SpeedUpCost;

        m_game.SetAmounts(("hard_currency", price - 1));
        m_game.Tap("SpeedUp");
        m_game.LeaveStore();

        m_game.SetAmounts(("hard_currency", price + 5), ("speed_up_product_coupom", 2));
        m_game.Wait(0.3);
        m_game.Tap("SpeedUp");
        m_game.Wait(0.3);
        Assert.True(m_game.Sees("Click again to spend") && m_game.FullShelves is []);
        m_game.Tap("SpeedUp");
        Assert.Equal((5, 1), (m_game.Gems, m_game.FullShelves.Count));

        m_game.DoubleClick("SpeedUpCoupon");
        Assert.Equal((5, 1, 2), (m_game.Gems, m_game.Amount("speed_up_product_coupom"), m_game.FullShelves.Count));

        m_game.Until("Free");
        m_game.Tap("SpeedUp");
        Assert.Equal((5, 3, true), (m_game.Gems, m_game.FullShelves.Count, Machine.IsEmptySlot));
    }

    [Fact]
    public void EachFactorySellsTraysInItsOwnCurrencyUpToItsLimit()
    {
        Open(TEA_HOUSE, level: 6);
        m_game.SetAmounts(("hard_currency", 20), ("soft_currency", 1600));
        m_game.BuyFactorySlot();
        Assert.Equal((15, 2, "8"), (m_game.Gems, Trays.Count, Screen.m_increaseQueueSize.PriceText.Text));

        m_game.Give("factory_slot_coupom", 1);
        m_game.Tap("Next");
        m_game.BuyFactorySlot();
        Assert.Equal((1600, 0, 3), (m_game.ResortCoins, m_game.Amount("factory_slot_coupom"), Trays.Count));
        m_game.BuyFactorySlot();
        Assert.Equal((1200, 15, 4), (m_game.ResortCoins, m_game.Gems, Trays.Count));

        m_game.Tap("BuySlot");
        m_game.Tap("Buy");
        m_game.Wait(1);
        Assert.Equal((1500, 12), (m_game.ResortCoins, m_game.Gems));
        m_game.Tap("BuySlot");
        Assert.Equal((0, 5, false), (m_game.ResortCoins, Trays.Count, m_game.Sees("BuySlot")));
    }

    [Fact]
    public void TheArrowsGoRoundTheBuiltFactoriesAndUpgradingLeavesTheRoom()
    {
        m_game.Levels.DebugPlayerLevelUp(10);
        m_game.SetAmounts(("soft_currency", 9000), ("planks", 9), ("nails", 9));
        m_game.BuildProducers(TEA_HOUSE);
        m_game.BuyBuilding("sweet_kitchen").ForceImmediateBuildingUpgrade(4);
        m_game.Wait(3);
        m_game.StartJobs("lavender", "mint");
        m_game.Shelve("lemonade");
        m_game.OpenFactory(GREENHOUSE);

        List<(string, string, bool, int, bool)> rooms = [];
        for (var turn = 0; turn < 3; turn++)
        {
            m_game.Tap("Next");
            var canUpgrade = Screen.m_plaque.m_upgradeButton.Interactable;
            rooms.Add(
                (Screen.BuildingModelKey, Cards.First(), Machine.IsCounting, m_game.FullShelves.Count, canUpgrade)
            );
        }
        Assert.Equal(
            [
                (TEA_HOUSE, "mint_tea", false, 1, true),
                ("sweet_kitchen", "mint_bonbon", false, 0, false),
                (GREENHOUSE, "mint", true, 0, true),
            ],
            rooms
        );
        m_game.Tap("Previous");
        Assert.Equal("sweet_kitchen", Screen.BuildingModelKey);

        // One that is being enlarged is closed from this side too.
        m_game.CloseFactory();
        m_game.BuildingOf(TEA_HOUSE).StartUpgrade(forceUpgrade: true);
        m_game.OpenFactory("sweet_kitchen");
        m_game.Tap("Next");
        m_game.Tap("Previous");
        Assert.Equal("sweet_kitchen", Screen.BuildingModelKey);

        m_game.Tap("Next");
        m_game.Tap("Plaque/Upgrade");
        m_game.Wait(1);
        var site = m_game.Resolve<ScreenManager>().GetScreen<UpgradeBuildingScreen>();
        Assert.Equal(
            ["mint", "hibiscus", "lavender"],
            site.m_producedItems.Shown.Take(3).Select(cell => cell.Item!.Key)
        );
        Assert.Equal(("2m", true), (site.m_durationText.Text, site.m_closedNotice.IsActive));
        m_game.LookAt(Vector2.Zero);
        m_game.Tap("Upgrade");
        m_game.Wait(3);
        Assert.True(m_game.BuildingOf(GREENHOUSE).IsUpgrading && !Screen.IsShown());
        var distance = m_game.WorldCamera.Node.Position - m_game.ViewOf(GREENHOUSE).CenterBuildingView();
        Assert.InRange(distance.Length(), 0, 1);
    }

    [Theory]
    [InlineData("aloe", 120)]
    [InlineData("vanilla_chai", 300)]
    public void AnAdShortensTheJobAndComesBackForTheNext(string product, int saved)
    {
        var ads = m_game.ConnectAds();
        m_game.BuildProducers(TEA_HOUSE);
        Open(m_game.Production.GetFactoryKeyByItem(m_game.Item(product).Id), level: 16);
        m_game.StartJobs(product, product);
        var end = Machine.JobItem!.GetDateToComplete();

        ads.Failure = new AdError(AdError.INTERNET_FAIL_ERROR_CODE, "offline");
        m_game.Tap("WatchAd");
        m_game.Wait(1);
        Assert.True(m_game.Resolve<ScreenManager>().GetLastScreen()!.Key == "Generic");
        Assert.Equal(end, Machine.JobItem.GetDateToComplete());
        m_game.Key(Key.Escape);

        ads.Failure = null;
        m_game.Tap("WatchAd");
        Assert.Equal(end.AddSeconds(-saved), Machine.JobItem.GetDateToComplete());
        Assert.Equal(["factory_speed_up", "factory_speed_up"], ads.Shown);
        Assert.False(m_game.Sees("WatchAd"));

        m_game.SpeedUpFactory();
        m_game.Until("WatchAd", timeout: 1.1);
    }

    [Fact]
    public void AnActionButtonShowsOneFaceAndTellsOnlyItsLatestListener()
    {
        var button = new JobItemActionButton
        {
            m_productionContainer = Kit.Verbatim(Theme.Caption, "Busy"),
            m_collectContainer = Kit.Verbatim(Theme.Caption, "Ready"),
        };
        m_game.Exhibit(
            Kit.Button(ButtonStyle.Primary, out _, button.m_productionContainer, button.m_collectContainer).With(button)
        );
        List<string> heard = [];
        button.RegisterListener(() => heard.Add("old"));
        button.RegisterListener(() => heard.Add("new"));
        button.SetupCollect();

        m_game.Tap("Ready");

        Assert.Equal(["new"], heard);
        Assert.False(m_game.Sees("Busy"));
    }

    private static string KeyOf(JobView card) => card.ItemView.Item!.Key + (card.IsLocked ? " locked" : "");

    private void Open(string modelKey, int level)
    {
        m_game.Levels.DebugPlayerLevelUp(level);
        if (m_game.BuildingOf(modelKey).IsLocked)
            m_game.BuildProducers(modelKey);
        m_game.OpenFactory(modelKey);
    }
}
