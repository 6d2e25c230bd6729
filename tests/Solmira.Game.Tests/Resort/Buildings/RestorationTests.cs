using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class RestorationTests : BuildingTestBase
{
    private const string WAGON = "drug_dealer";

    [Fact]
    public void ARuinIsRestoredInTwoStagesAndPaysExperienceOnceAtTheEnd()
    {
        ReachLevel();
        Own(COINS, 350);
        Own("planks", 4);
        var (reception, xp, appeal, gems) = (Game.BuildingOf(RECEPTION), Xp, Appeal, Game.Gems);

        Game.TapBuilding(RECEPTION);
        Assert.All(
            ["Now at tier 1 of 3", "LevelBar", "Plan/Current", "Plan/Next", "350/60"],
            text => Assert.True(Game.Sees(text), text)
        );
        Game.Tap(UPGRADE);
        Game.Wait(1);
        Assert.Equal((290, "construction_site_4x4"), (Game.ResortCoins, LookOf(RECEPTION)));
        Assert.NotNull(Game.ViewOf(RECEPTION).Node.FindChild("Dust"));
        Assert.True(Game.Sees("Reception"));
        Assert.Matches("^[1-4]s$", Game.ViewOf(RECEPTION).UpgradeTimer!.m_timerText.Text);

        Game.Until(() => reception.IsUpgradeComplete);
        Game.Wait(0.5);
        Game.TapBuilding(RECEPTION);
        Assert.Equal((-1, false), (reception.Level, HasRibbon(RECEPTION)));
        Game.Wait(2);
        Assert.Equal(("resort_reception-mending", true), (LookOf(RECEPTION), HasRibbon(RECEPTION)));
        Game.TapBuilding(RECEPTION);
        Assert.NotNull(Game.ViewOf(RECEPTION).Node.FindChild("Confetti"));
        Game.Wait(3);
        Assert.Equal((0, false, xp, appeal), (reception.Level, HasRibbon(RECEPTION), Xp, Appeal));
        Assert.Equal(gems + 2, Game.Gems);

        Restore(RECEPTION);
        Assert.Equal((40, 0), (Game.ResortCoins, Game.Amount("planks")));
        Game.Sleep(TimeSpan.FromMinutes(1));
        Game.Wait(5);
        Assert.True(HasRibbon(RECEPTION));
        Game.TapBuilding(RECEPTION);
        Assert.Equal((1, RECEPTION, xp + 40, appeal + 30), (reception.Level, LookOf(RECEPTION), Xp, Appeal));
    }

    [Fact]
    public void ANewRankWaitsUntilTheBuildingThatBringsItHasBeenCheered()
    {
        const string POST = "trading_post";
        Game.BuildingOf(POST).StartUpgrade(forceUpgrade: true);
        Game.Sleep(TimeSpan.FromMinutes(1));
        Game.Until(() => HasRibbon(POST));
        Game.TapBuilding(POST);

        Game.Until(() => Game.Resolve<ResortLevelManager>().CurrentLevel == 2);
        Assert.Equal(0, OpenScreens);
        Game.Until("ResortLevelUpScreen/Ok");
    }

    [Fact]
    public void ATapOnTheRibbonCutsItAlsoBesideTheBuilding()
    {
        var reception = Game.BuildingOf(RECEPTION);
        reception.StartUpgrade(forceUpgrade: true);
        Game.Sleep(TimeSpan.FromMinutes(1));
        Game.Until("Scissors");
        var view = Game.ViewOf(RECEPTION);
        var (building, ribbon) = (
            view.Picture!.Node.Get<SpriteCollider>(),
            view.Node.FindInChildren<BuildingScissor>()!
        );
        var post = ribbon
            .m_ribbon.FindAll<SpriteCollider>()
            .SelectMany(half => Enumerable.Range(0, 400), (half, spot) => (half, Spot: SpotOn(half, spot)))
            .First(place => place.half.Contains(place.Spot) && !building.Contains(place.Spot))
            .Spot;

        Game.Tap(Game.LookAt(post));
        Game.Wait(0.2);
        Assert.Equal(0, reception.Level);

        static Vector2 SpotOn(SpriteCollider half, int spot) =>
            half.Node.Get<SpriteRenderer>().Bounds.At(new Vector2(spot % 20 / 20f, spot / 20 / 20f));
    }

    [Fact]
    public void TheBalloonSellsTheWaitOnceAndOnlyForEnoughGems()
    {
        ReachLevel();
        Own(COINS, 800);
        Own(GEMS, 0);
        Restore(WAGON);
        var timer = Game.ViewOf(WAGON).UpgradeTimer!;

        Game.Resolve<ScreenManager>().GetScreen<StorageScreen>().Show(new StorageScreenController());
        Assert.False(timer.m_timerText.Node.IsActive);
        CloseScreens();
        Assert.True(timer.m_timerText.Node.IsActive);

        Game.TapBuilding(WAGON);
        Assert.Equal((true, "1"), (timer.SpeedUpBaloon.IsActive, timer.m_speedUpCostText.Text));
        Game.TapBuilding("fountain");
        Assert.False(timer.SpeedUpBaloon.IsActive);

        Game.TapBuilding(WAGON);
        Game.Key(Key.Escape);
        Game.Wait(0.5);
        Assert.Equal((false, 0), (timer.SpeedUpBaloon.IsActive, Game.Resolve<ScreenManager>().ScreenStackCount));

        Game.TapBuilding(WAGON);
        Game.Tap("SpeedUp");
        Game.LeaveStore();
        Assert.False(Game.BuildingOf(WAGON).IsUpgradeComplete);

        Own(GEMS, 5);
        Game.Tap(timer.m_timerText);
        Game.Wait(0.5);
        Game.Tap("SpeedUp");
        timer.SpeedUpBuilding();
        Assert.Equal((4, true), (Game.Gems, Game.BuildingOf(WAGON).IsUpgradeComplete));
    }

    [Fact]
    public void AtTheWindowsTopTheBalloonOpensInSightAndFurtherClicksOnTheSiteBuyNothing()
    {
        ReachLevel();
        Own(COINS, 500);
        Own(GEMS, 5);
        Restore(RECEPTION);
        var site = Game.ViewOf(RECEPTION).SpriteRenderer!.Bounds;
        Game.LookAt(site.Center - new Vector2(0, Game.WorldCamera.Size * 0.7f));

        var spot = Game.PointAt(site.At(new Vector2(0.5f, 0.1f)));
        Game.DoubleClick(spot, seconds: 0.15);
        Game.Wait(0.5);
        var (balloon, view) = (Game.ViewOf(RECEPTION).UpgradeTimer!.SpeedUpBaloon.WorldRect, Game.WorldCamera.View);
        Assert.True(view.Contains(balloon.Min) && view.Contains(balloon.Max));
        Game.Tap(spot);
        Game.Wait(0.5);
        Assert.Equal(5, Game.Gems);

        Game.Tap("SpeedUp");
        Assert.Equal((4, true), (Game.Gems, Game.BuildingOf(RECEPTION).IsUpgradeComplete));
    }

    [Fact]
    public void ACountdownGoesOnWhileTheGameIsClosedAndItsEndWaitsForATap()
    {
        ReachLevel();
        Own(COINS, 800);
        Restore(WAGON);

        Game.RestartInResort(TimeSpan.FromSeconds(60));
        Assert.Equal("construction_site_2x2", LookOf(WAGON));
        Assert.InRange(Game.ViewOf(WAGON).UpgradeTimer!.m_bar.Value, 0.5f, 0.95f);

        // The second time, the countdown's end is the earliest date there is.
        for (var restarts = 0; restarts < 2; restarts++)
        {
            Game.RestartInResort(TimeSpan.FromMinutes(5));
            Game.Step(2);
            Assert.Equal((0, WAGON, true), (Game.BuildingOf(WAGON).Level, LookOf(WAGON), HasRibbon(WAGON)));
            Assert.True(Game.ViewOf(WAGON) is { OldBuildingObjects: [], SpriteRenderer.Alpha: 1 });
        }
        CloseScreens();
        Game.TapBuilding(WAGON);
        Game.RestartInResort();
        Assert.Equal((1, false), (Game.BuildingOf(WAGON).Level, HasRibbon(WAGON)));
    }

    [Fact]
    public void AnUnmetLevelRefusesAndMissingGoodsAreSold()
    {
        Own(COINS, 80);
        Own("planks", 0);
        Own(GEMS, 10);
        Game.TapBuilding("tea_house");
        Assert.Equal((false, true), (IsButtonGreen, Game.Sees("Level")));
        Game.Tap(UPGRADE);
        Game.Until("Your level is too low for this");
        Assert.Equal((80, false), (Game.ResortCoins, Game.BuildingOf("tea_house").IsUpgrading));

        ReachLevel();
        Own(COINS, 80);
        Own("planks", 0);
        Own(GEMS, 10);
        Game.TapBuilding("tea_house");
        Assert.True(IsButtonGreen);
        Game.Tap(UPGRADE);
        Game.Tap("Buy");
        Game.Wait(1);
        Assert.Equal((0, 0, 4, 0), (Game.ResortCoins, Game.Amount("planks"), Game.Gems, OpenScreens));
        Assert.True(Game.BuildingOf("tea_house").IsUpgrading);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABoughtHouseStandsGreyUntilItsMaterialsAreInStorage(bool buysTheNail)
    {
        const string HUT = "stilt_hut";
        ReachLevel();

        // Loading counts the appeal anew, against the rank that has just been set.
        Game.RestartInResort();
        CloseScreens();
        Game.SetAmounts((COINS, 360), (GEMS, 10), ("planks", 2), ("nails", 1));
        var (xp, appeal) = (Xp, Appeal);
        Game.BuyBuilding(HUT);
        Assert.Equal((40, 2), (Game.ResortCoins, Game.Amount("planks")));
        Assert.StartsWith("construction_site", LookOf(HUT));
        Game.Sleep(TimeSpan.FromMinutes(1));
        Game.Wait(5);
        Assert.Equal((true, false), (IsGrey(HUT), HasRibbon(HUT)));

        // Both a restart and a move give it a new view.
        Game.RestartInResort();
        CloseScreens();
        Assert.Equal((true, false), (IsGrey(HUT), HasRibbon(HUT)));
        var (cell, size) = (Game.CellOf(Game.ViewOf(HUT)), Game.TileOf(HUT).Size);
        Game.MoveBuilding(Game.ViewOf(HUT), Game.FreeLand(size.X, size.Y));
        Assert.NotEqual(cell, Game.CellOf(Game.ViewOf(HUT)));
        Assert.Equal((true, false, xp), (IsGrey(HUT), HasRibbon(HUT), Xp));

        if (!buysTheNail)
            Game.Give("nails", 1);
        Assert.Equal((buysTheNail, !buysTheNail), (IsGrey(HUT), HasRibbon(HUT)));
        Game.TapBuilding(HUT);
        Assert.Equal(0, Game.BuildingOf(HUT).Level);
        Game.DoubleClick(UPGRADE);
        if (buysTheNail)
            Game.Tap("BuyMissingItemScreen/Buy");
        Game.Wait(2);
        Assert.Equal((1, false, false), (Game.BuildingOf(HUT).Level, IsGrey(HUT), HasRibbon(HUT)));
        Assert.Equal((0, 0, buysTheNail), (Game.Amount("planks"), Game.Amount("nails"), Game.Gems < 10));
        Assert.Equal((40, xp + 35, appeal + 35), (Game.ResortCoins, Xp, Appeal));
    }

    [Fact]
    public void ASiteThatIsMovedKeepsItsCountdown()
    {
        const string CABANA = "beach_cabana";
        ReachLevel();
        Own(COINS, 180);
        var (cabana, size) = (Game.BuyBuilding(CABANA), Game.TileOf(CABANA).Size);
        var end = cabana.UpgradeTime;
        Game.MoveBuilding(Game.ViewOf(CABANA), Game.FreeLand(size.X, size.Y));
        Game.Wait(1);
        var site = Game.ViewOf(CABANA);
        Assert.Equal((end, 0), (cabana.UpgradeTime, Game.ResortCoins));
        Assert.True(site.UpgradeTimer!.m_timerText.Node.IsActive && site.Node.FindChild("Dust")!.IsActive);

        Game.Sleep(TimeSpan.FromSeconds(30));
        Game.Wait(5);
        Assert.True(HasRibbon(CABANA));
        Game.TapBuilding(CABANA);
        Assert.Equal((1, 0), (cabana.Level, OpenScreens));
    }

    [Fact]
    public void RuinsThatMustWaitSayForWhat()
    {
        Game.TapBuilding("oil_press");
        Assert.Equal((true, 0), (Game.Sees("Open the Herb Terraces first"), OpenScreens));

        Assert.Equal(("8", WAGON), Preview(WAGON));
        Assert.Equal(("resort", "temple_ruins"), Preview("temple_ruins"));

        Assert.Equal(("11", "party_room"), Preview("party_room"));
        ReachLevel();
        Game.TapBuilding("party_room");
        Assert.Matches("Open .* first", Game.See().ToString());
        Assert.Equal(0, OpenScreens);
        Game.TapBuilding(WAGON);
        Assert.True(Game.Sees(UPGRADE));

        (string, string) Preview(string key)
        {
            Game.TapBuilding(key);
            var screen = Game.Find<LockedBuildingScreen>();
            Assert.NotEqual(screen.m_playerLevelIcon.IsActive, screen.m_resortLevelBadge.Node.IsActive);
            Assert.EndsWith(key, screen.m_background.Sprite!.Name);
            var level = screen.m_playerLevelIcon.IsActive ? screen.m_playerLevelText.Text : "resort";
            CloseScreens();
            return (level, Path.GetFileName(screen.m_photo.Sprite!.Name));
        }
    }
}
