using Solmira.Game.Tests.Resort.Buildings;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Editing;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Hud.Buttons;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Game.Tests.Resort.Trade;

/// <summary>The harbour, played through the pointer.</summary>
public sealed class CargoShipTests : BuildingTestBase
{
    private const string OFFICE = CargoShipService.CargoShipKey;
    private const string FIRST_LANE = "cargo_ship_1_lane_1";
    private const string FIRST_DEAL = "4 mint, 2 hibiscus, 1 mint_tea";
    private const string SECOND_DEAL = "4 lemon, 2 mint_tea, 1 hibiscus_cooler";
    private const string BOX_COUPON = "cargoship_fill_box_coupom";
    private const string WIND_COUPON = "cargoship_speedup_coupom";

    private CargoShipPopUpScreen PopUp => Game.Resolve<ScreenManager>().GetScreen<CargoShipPopUpScreen>();
    private HUDCargoShip Hud => Game.Resolve<HUDCargoShip>();
    private bool HasBalloon => Game.ViewOf(OFFICE).Node.FindInChildren<BuildingBalloon>()!.IsShown;
    private string Piers =>
        string.Concat(Game.Harbour.PierViews.Select(pier => pier.m_fixedRenderer.Node.IsActive ? 'P' : '-'));
    private string Ships => string.Concat(Game.Harbour.ShipViews.Select(ship => ship.Node.IsActive ? 'S' : '-'));

    [Fact]
    public void ALevelAnnouncesThePierWhichIsMendedFreeAndGetsTheFirstDesignerDeal()
    {
        Assert.Equal(("---", "---", false), (Piers, Ships, Game.Sees("Hud/Ships")));
        Game.Levels.DebugPlayerLevelUp(4);
        CloseScreens();
        Game.GainLevel();
        Game.Until("Harbour Pier");
        Game.Tap(Game.Find<LevelUpScreen>().OkButton);
        Game.Wait(3);
        Game.RestoreHarbour();
        Game.TapBuilding(OFFICE);
        Assert.True(Game.Sees("Lane2/Locked") && Game.Sees("Level 9") && Game.Sees("Level 15") && Game.Sees("Free"));

        var coins = Game.ResortCoins;
        Game.UnlockLane(0);
        Assert.Equal(("P--", "S--", FIRST_DEAL, coins), (Piers, Ships, DealOf(0), Game.ResortCoins));
        Assert.Equal(3, Game.LaneCard(0).CargoShipRequirementItemScreens.Count(Shows));
    }

    [Fact]
    public void TheButtonLeadsToTheOfficeWhileThatIsARuin()
    {
        Game.Claim(new FeatureUnlockReward { FeatureKey = "cargo_ship" });
        ReachLevel();
        Game.OpenHarbour();
        Game.Until(() => Game.Resolve<ScreenManager>().IsShown<UpgradeBuildingScreen>(), timeout: 5);
    }

    [Fact]
    public void APierNeedsItsRankFirstAndThenItsItemsOfWhichTheMissingAreSold()
    {
        Game.RestoreHarbour(level: 9);
        Own(COINS, 1000);
        Own("planks", 2);
        Game.OpenHarbour();
        Game.Tap(Game.See().Find("Mend")!.Point);
        Game.Until("This pier waits until your resort has the rank shown");
        Assert.Equal((false, 1), (Game.Ship(1).IsUnlocked, OpenScreens));

        Game.Ranks.DebugSetResortLevel(5);
        var gems = Game.Gems;
        Game.UnlockLane(1);
        Game.Tap("Buy");
        Game.Wait(2);
        Assert.Equal(("-P-", "-S-"), (Piers, Ships));
        Assert.Equal((100, 0, gems - 3), (Game.ResortCoins, Game.Amount("planks"), Game.Gems));
        Assert.StartsWith("4 lavender", DealOf(1));
    }

    [Fact]
    public void WhatTheOtherShipsBringIsSeenAtOnceAtAPierThatIsStillBroken()
    {
        Game.RestoreHarbour(level: 14);
        Game.Harbour.UnlockAllCargoShips(0);
        Game.StockShip(0);
        Own("planks", 0);
        Game.Wait(1);
        Assert.True(Game.Sees("Level 15"));
        Game.Claim(new ExperienceReward(Game.Levels.XpLeftToLevelUp - 1));

        Game.FillBox(0, 0);
        Assert.Equal((false, true), (Game.Sees("Level 15"), Game.Sees("0/6")));

        Game.LoadShip(0);
        Game.AwaitShip(0);
        Game.Tap(Game.CrateAt(0, 0));
        Assert.True(Game.Sees("2/6"));
    }

    [Fact]
    public void ThePopUpMovesInOnePressClosesOutsideAndOpensUpwardsInTheThirdLane()
    {
        Game.RestoreHarbour(level: 15);
        Own("mint", 3);
        Game.Harbour.UnlockAllCargoShips(-1);
        Game.Wait(1);

        Game.PressBox(0, 0);
        Assert.True(Game.Sees("3/4") && Game.Sees("+6") && Game.Sees("Mint"));
        Assert.StartsWith("1 more: from the Greenhouse", PopUp.m_makerText.Text);
        Assert.True(BubbleHeight() < Game.BoxAt(0, 0).Node.Position.Y);
        Game.Hold("CargoShipPopUpScreen/Cell", 0.5);
        Game.PressBox(0, 0);
        Assert.True(PopUp.IsShown());
        Own("mint", 4);
        Game.PressBox(0, 2);
        Assert.Equal(Game.BoxAt(0, 2).Node, PopUp.CurrentItemTransform);
        Game.PressBox(0, 0);
        Assert.False(PopUp.m_makerText.Node.IsActive);

        var heights = new HashSet<float>();
        for (var time = 0; time < 3; time++)
        {
            Game.Tap(new Int2(40, 310));
            Assert.False(PopUp.IsShown());
            Game.PressBox(2, 1);
            heights.Add(BubbleHeight());
        }
        Assert.True(heights.Min() > Game.BoxAt(2, 1).Node.Position.Y);
        Assert.InRange(heights.Max() - heights.Min(), 0, 5);

        float BubbleHeight() => PopUp.m_screenContainer.CenterOnWorld().Y;
    }

    [Fact]
    public void BoxesAreFilledThreeWaysAndTheShipSailsAndComesBackUnwatched()
    {
        OpenFirstLane();
        Own("mint", 5);
        Own("mint_tea", 1);
        Own(BOX_COUPON, 1);
        Assert.Equal(("2", true), (Hud.m_dealsNotificationText.Text, HasBalloon));
        var (xp, gems) = (Xp, Game.Gems);

        Game.FillBox(0, 0);
        Assert.Equal((1, xp + 6), (Game.Amount("mint"), Xp));
        Assert.True(Game.BoxAt(0, 0).m_checkmark.IsActive);
        Game.FillBox(0, 1);
        Game.Tap("Buy");
        Game.Wait(1);
        Assert.Equal((0, gems - 1), (Game.Amount("hibiscus"), Game.Gems));
        Game.PressBox(0, 2);
        Game.TapTwice(PopUp.m_couponButton.Button);
        Assert.Equal((1, 0, xp + 6 + 3 + 5), (Game.Amount("mint_tea"), Game.Amount(BOX_COUPON), Xp));

        Game.Until("Under way");
        CloseScreens();
        Game.Wait(50);
        Assert.Equal(("---", false, false), (Ships, HasBalloon, Hud.m_rewardNotification.IsActive));
        Game.Wait(10);
        Assert.Equal(("S--", true, true), (Ships, HasBalloon, Hud.m_rewardNotification.IsActive));

        Game.Wait(6);
        Game.Tap(Game.LookAt(Game.Harbour.ShipViews[0].m_renderer.Bounds.At(new Vector2(0.5f, 0.35f))));
        Game.Until("Click or sweep to collect", timeout: 3);
    }

    [Theory]
    [InlineData("GemPrice", 2, 1, 1)]
    [InlineData("Coupon", 1, 0, 0)]
    public void ATripIsEndedForGemsOrACoupon(string button, int taps, int gemsPaid, int couponsLeft)
    {
        SendFirstShip();
        Own(WIND_COUPON, 1);
        Game.Find<CargoShipScreen>().Refresh();
        var gems = Game.Gems;

        for (var tap = 0; tap < taps; tap++)
        {
            Assert.True(Game.Ship(0).IsUnderWay);
            Game.Tap($"Lane1/{button}");
            Game.Wait(0.3);
        }

        Game.Until("Click or sweep to collect");
        Assert.Equal((gems - gemsPaid, couponsLeft), (Game.Gems, Game.Amount(WIND_COUPON)));
    }

    [Fact]
    public void APowerupBringsOnlyItsOwnLanesShipNearerAlsoAfterARestart()
    {
        SendFirstShip();
        Game.RestartInResort();
        var due = Game.Ship(0).GetCooldown()!.Value;

        foreach (var lane in (int[])[0, 1])
            Game.Resolve<BuildingPowerupUpgradeService>()
                .Upgrade(Game.ModelOf(OFFICE), PowerupType.DecreaseTime, lane, force: true);
        Game.RestartInResort();

        // Six in a hundred of the table's four minutes, and of the designer's one.
        Assert.Equal(19.2, (due - Game.Ship(0).GetCooldown()!.Value).TotalSeconds, 1);
        Assert.Equal(55.2, Game.Ship(0).VoyageTime.TotalSeconds, 1);
    }

    // At this level a step is worth 54 of the first pier's 60 seconds, and 72 of the second's 300.
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void APowerupBoughtOverTheOpenHarbourShortensTheTripOrEndsIt(int lane, bool isBack)
    {
        Game.RestoreHarbour(level: 15);
        Game.RestoreObservatory();
        CloseScreens();
        Own("blueprint_1", 1);
        Game.Harbour.UnlockAllCargoShips(-1);
        Game.Harbour.FillAllCargoShipItems(lane);
        var due = Game.Ship(lane).GetCooldown()!.Value;
        Game.Wait(4);

        Game.MoveTo($"Lane{lane + 2}/PowerupLevel");
        Game.Until("Each power-up");
        Game.Tap($"Lane{lane + 2}/PowerupLevel");
        Game.Wait(0.1);
        Assert.False(Game.Sees("Each power-up"));
        Game.Wait(3);
        Game.Tap($"Pier {lane + 1}");
        Game.Tap("Flasks/DecreaseTime");
        Game.Tap("Upgrade");
        Game.Wait(1);
        Game.Key(Key.Escape);
        Game.Wait(2);

        Assert.Equal(isBack ? 72 : 96, (due - Game.Ship(lane).GetCooldown()!.Value).TotalSeconds, 1);
        Assert.Equal((isBack, !isBack), (Game.Sees("Click or sweep to collect"), Game.Sees("Under way")));
        CloseScreens();
        Assert.Equal((isBack ? "SSS" : "S-S", isBack), (Ships, Hud.m_rewardNotification.IsActive));
    }

    [Fact]
    public void ALevelWonByTheLastBoxHoldsNoShipUp()
    {
        OpenFirstLane();
        Game.StockShip(0);
        Game.FillBox(0, 0);
        Game.FillBox(0, 1);
        Game.Claim(new ExperienceReward(Game.Levels.XpLeftToLevelUp - 1));

        Game.FillBox(0, 2);

        Game.Until("Under way");
        Game.Key(Key.Escape);
        Game.Until(() => Game.Resolve<ScreenManager>().IsShown<LevelUpScreen>());
        Assert.Equal((6, true), (Game.Levels.CurrentLevel, Game.Ship(0).IsUnderWay));
    }

    [Fact]
    public void CratesStayWhileTheShedIsFullAndThenGoByPressAndSwipe()
    {
        SendFirstShip();
        Game.AwaitShip(0);
        var (planks, nails) = (Game.Amount("planks"), Game.Amount("nails"));
        var (heard, refusals) = (0, 0);
        Game.Resolve<SignalBus>().Subscribe<CargoShipRewardClaimedSignal>(() => heard++);
        Game.Resolve<SignalBus>().Subscribe<OnStorageFullSignal>(() => refusals++);

        Own("bricks", 60);
        Game.UnloadShip(0);
        Assert.Equal((3, true), (refusals, Game.Sees("Not enough room in the Red Barn")));
        Own("bricks", 0);
        Game.Tap(Game.CrateAt(0, 0));
        Game.Tap(Game.CrateAt(0, 0));
        Assert.Equal((planks + 2, nails), (Game.Amount("planks"), Game.Amount("nails")));

        Game.UnloadShip(0);
        Assert.Equal(
            (planks + 2, nails + 2, 1),
            (Game.Amount("planks"), Game.Amount("nails"), Game.Amount("paint_bucket"))
        );
        Assert.Equal((3, SECOND_DEAL), (heard, DealOf(0)));
        Assert.Equal(3, Game.LaneCard(0).CargoShipRequirementItemScreens.Count(Shows));
    }

    [Fact]
    public void ASweepMayBeginOnTheWaterBesideTheCrates()
    {
        SendFirstShip();
        Game.AwaitShip(0);
        Game.Drag("420,215", "980,215", seconds: 0.5);
        Game.Wait(0.4);
        Assert.Equal(SECOND_DEAL, DealOf(0));
    }

    [Fact]
    public void ChestsThatAreSweptUpTogetherEachShowWhatTheyHold()
    {
        SendFirstShip();
        Game.AwaitShip(0);
        var crates = Game.Resolve<DealItemReward.Factory>();
        Game.Ship(0).CargoShipDeal!.Rewards =
        [
            .. Enumerable
                .Range(0, 3)
                .Select(_ => crates.Create(new(new ItemReward(Game.Item("sea_chest").Id, 1), AnalyticsOrigin.None))),
        ];
        Game.Resolve<ScreenManager>().GetScreen<CargoShipScreen>().Refresh();
        var (coins, shown) = (Game.ResortCoins, 0);

        Game.UnloadShip(0);
        for (var chest = 0; chest < 3; chest++)
        {
            Game.Until(() => Game.IsGiftShown);
            shown += Game.Find<LootBoxScreen>().Controller.Rewards.OfType<ItemReward>().First().Quantity;
            Game.OpenGift();
        }

        Assert.Equal(Game.ResortCoins - coins, shown);
    }

    [Fact]
    public void ABerthIsDrawnOverWhatStandsBehindItAndUnderWhatStandsBefore()
    {
        var (tree, dock) = (new Int2(-33, 26), new Int2(-32, 14));
        Game.PutOnMap("palm", tree);
        Game.PutOnMap("boat_dock", dock);
        Game.Resolve<WorldManager>().ApplyAndSortAllTilemaps();
        Game.Resolve<SignalBus>().Fire(new OnPlaceBuildingSignal(Game.ViewAt(dock)!.Building!, false, false));

        var (piers, ships) = (Game.Harbour.PierViews, Game.Harbour.ShipViews);
        int[] backToFront =
        [
            OrderAt(tree),
            ships[2].m_renderer.SortingOrder,
            piers[2].m_fixedRenderer.SortingOrder,
            ships[1].m_renderer.SortingOrder,
            piers[1].m_fixedRenderer.SortingOrder,
            OrderAt(dock),
            ships[0].m_renderer.SortingOrder,
            piers[0].m_fixedRenderer.SortingOrder,
        ];
        Assert.Equal(backToFront.Distinct().Order(), backToFront);

        int OrderAt(Int2 cell) => Game.ViewAt(cell)!.Renderers[0].SortingOrder;
    }

    [Fact]
    public void DesignerDealsComeInOrderAndOnceAndPayForTheWarehousesUpgrade()
    {
        const string FAVOUR = "6 mint, 3 mint_tea, 2 lemonade";
        OpenFirstLane();
        var gems = Game.Gems;
        List<string> deals = [Voyage(), Voyage()];
        Assert.True(Game.BuildingOf("warehouse").CanUpgrade());
        Assert.Equal(gems, Game.Gems);
        Game.RestartInResort();
        Game.OpenHarbour();
        deals.Add(Voyage());
        Assert.Equal([FIRST_DEAL, SECOND_DEAL, "2 coconut, 2 hibiscus_cooler, 1 lemonade"], deals);
        Assert.Equal("", Game.Harbour.GetNextGuidByLane(FIRST_LANE));

        Assert.DoesNotContain(Voyage(), deals.Append(FAVOUR));
        Game.Harbour.FillAllCargoShipItems(0);
        Assert.Equal(TimeSpan.FromMinutes(4), Game.Ship(0).VoyageTime);
        Game.AwaitShip(0);
        Game.Claim(new CargoShipDealOverrideReward("finns_favour", FIRST_LANE));
        Game.UnloadShip(0);
        Assert.Equal(FAVOUR, DealOf(0));

        string Voyage()
        {
            var deal = DealOf(0);
            Game.StockShip(0);
            Game.LoadShip(0);
            Game.AwaitShip(0);
            Game.UnloadShip(0);
            return deal;
        }
    }

    [Fact]
    public void AHalfFilledShipAndOneAtSeaAreAsTheyWereAndTheSecondIsBackTwoDaysLater()
    {
        Game.RestoreHarbour(level: 9);
        Game.Harbour.UnlockAllCargoShips(0);
        Game.Harbour.UnlockAllCargoShips(1);
        Game.Harbour.FillAllCargoShipItems(1);
        Own("mint", 4);
        Game.Wait(1);
        Game.FillBox(0, 0);
        var due = Game.Ship(1).GetCooldown();

        Game.RestartInResort();
        Assert.Equal([true, false, false], Game.BoxesOf(0).Select(box => box.IsDone));
        Assert.Equal(("PP-", "S--", due, FIRST_DEAL), (Piers, Ships, Game.Ship(1).GetCooldown(), DealOf(0)));

        Game.RestartInResort(TimeSpan.FromDays(2));
        Assert.Equal(("SS-", true, true), (Ships, HasBalloon, Hud.m_rewardNotification.IsActive));
        Game.OpenHarbour();
        Game.Tap(Game.CrateAt(1, 0));
        Game.RestartInResort();
        Game.OpenHarbour();
        Game.UnloadShip(1);
        Assert.Equal((1, 2), (Game.Amount("axe"), Game.Amount(BOX_COUPON)));
    }

    [Fact]
    public void AnEventsTokensShowOnTheLaneComeHomeOnceAndGoWithTheEvent()
    {
        const string TOKEN = "moon_orchid";
        var (events, definitions) = (Game.Resolve<IEventManager>(), Game.Resolve<IEventDataStorage>());
        definitions.AddEventModuleData(
            new TradeLaneCurrencyAcquisitionEventModuleData
            {
                Id = "tokens",
                BuildingKey = "cargo_ship",
                EventItemId = Game.Resolve<IItemManager>().GetItem(TOKEN).Id,
                Min1stScale = 7,
                Max1stScale = 7,
                MinLevel = 1,
                MaxLevel = 25,
            }
        );
        definitions.AddEventData(new EventData { Id = "fair", ModuleIds = ["tokens"] });
        var now = Game.Resolve<ITimeManager>().UtcNow;
        events.RegisterEvent("fair-1", "fair", new(now, now.AddHours(1)), isOnline: false);

        SendFirstShip();
        Assert.Equal((true, 0), (Game.Sees("x7"), Game.Amount(TOKEN)));
        CloseScreens();
        Game.AwaitShip(0);
        for (var visit = 0; visit < 2; visit++)
        {
            CloseScreens();
            Game.OpenHarbour();
            Game.Until(() => Game.Ship(0).EventTokens.Count == 0);
            Assert.Equal(7, Game.Amount(TOKEN)); // No frame has them in neither place.
            Game.Wait(2);
            Assert.Equal((false, 7), (Game.Sees("x7"), Game.Amount(TOKEN)));
        }

        Game.UnloadShip(0);
        Assert.True(Game.Sees("x7"));
        Game.Sleep(TimeSpan.FromHours(1));
        Game.Wait(2);
        Assert.Equal((false, 0), (Game.Sees("x7"), Game.Ship(0).EventTokens.Count));
    }

    private bool Shows(Component cell) => Game.Sees(cell);

    private string DealOf(int lane) =>
        string.Join(
            ", ",
            Game.BoxesOf(lane).Select(box => $"{box.Quantity} {Game.Resolve<IItemManager>().GetItem(box.ItemId).Key}")
        );

    private void OpenFirstLane()
    {
        Game.RestoreHarbour();
        Game.OpenHarbour();
        Game.UnlockLane(0);
    }

    private void SendFirstShip()
    {
        OpenFirstLane();
        Game.StockShip(0);
        Game.LoadShip(0);
    }
}
