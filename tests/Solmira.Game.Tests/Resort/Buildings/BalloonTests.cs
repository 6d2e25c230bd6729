using Solmira.Common.UI.Placing;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.World.Balloons;
using Solmira.Resort.World.Neighborhoods.Unlocking;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class BalloonTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheBarnsBalloonShowsWhileAnUpgradeIsAffordableOrFinishedAndTakesTapsForIt()
    {
        var (balloon, shed) = (BalloonOf("storage_placebo"), m_game.BuildingOf("shed"));
        m_game.LookAt(m_game.ViewOf("storage_placebo").Node.Position);
        Assert.False(balloon.IsShown);

        m_game.Give(shed.CurrentUpgradeRequirements!);
        Assert.True(balloon.IsShown);
        string? tapped = null;
        m_game.Resolve<SignalBus>().Subscribe<OnBuildingClickedSignal>(signal => tapped = signal.Building.ModelKey);
        m_game.Tap(balloon.Node.FindInChildren<Image>()!);
        Assert.Equal("storage_placebo", tapped);

        m_game.Key(Engine.Input.Key.Escape);
        m_game.Wait(1);
        shed.StartUpgrade();
        Assert.False(balloon.IsShown);

        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Until(() => balloon.IsShown);
        m_game.Tap(balloon.Node.FindInChildren<Image>()!);
        Assert.Equal((2, false), (shed.Level, balloon.IsShown));
    }

    [Fact]
    public void TheObservatorysBalloonWaitsForItsLandAndForBlueprints()
    {
        m_game.Give("blueprint_1", 1);
        m_game.BuildingOf("technology_center").ForceImmediateBuildingUpgrade(1);
        Assert.False(BalloonOf("technology_center").IsShown);

        m_game.Land.Unlock(2);

        Assert.True(BalloonOf("technology_center").IsShown);

        m_game.Resolve<BuildingPowerupUpgradeService>().Upgrade(m_game.ModelOf("greenhouse"), PowerupType.DecreaseTime);
        Assert.False(BalloonOf("technology_center").IsShown);
    }

    [Fact]
    public void AFinishedAttractionAsksForItsMaterialsExceptBehindAScreen()
    {
        var attraction = m_game.RaiseAttraction("pool");
        var balloon = BalloonOf("pool");
        Assert.Equal((true, 2), (balloon.IsShown, balloon.Node.FindAll<Image>().Count));
        Assert.Contains(balloon.Node.FindAll<Image>(), image => image.Sprite!.Name.EndsWith("paint_bucket"));

        var picture = m_game.ViewOf("pool").SpriteRenderer!.Bounds;
        m_game.WorldCamera.Node.Position = picture.Center - new Vector2(0, 0.3f * m_game.WorldCamera.View.Size.Y);
        m_game.Wait(1);
        var pin = balloon.Node.FindInChildren<Balloon>()!.Content;
        Assert.True(picture.Contains(pin.WorldRect.Center));
        AssertClear(FreeSpots.OnScreen(pin));

        m_game.Give(attraction.CurrentUpgradeRequirements!);
        Assert.Equal((true, 3), (balloon.IsShown, balloon.Node.FindAll<Image>().Count));
        Assert.False(m_game.ViewOf("pool").Node.FindInChildren<BuildingScissor>()!.m_rect.IsActive);

        m_game.Tap("Battle");
        m_game.Until(() => !balloon.IsShown);
    }

    [Fact]
    public void AGreyHouseAsksForItsMaterialsUntilItsRibbonCallsForATap()
    {
        const string HUT = "stilt_hut";
        m_game.EmptyStorage();
        var building = m_game.StartBuilding(HUT);
        var balloon = BalloonOf(HUT);
        m_game.Wait(1);
        Assert.False(balloon.IsShown);

        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Until(() => balloon.IsShown);
        Assert.Equal(2, balloon.Node.FindAll<Image>().Count);

        m_game.Give(building.CurrentUpgradeRequirements!);
        Assert.False(balloon.IsShown);
        Assert.True(m_game.ViewOf(HUT).Node.FindInChildren<BuildingScissor>()!.m_rect.IsActive);
    }

    [Fact]
    public void AnEnlargedFactoryAsksForTheTapThatPutsItBackToWork()
    {
        var (greenhouse, balloon) = (m_game.BuildingOf("greenhouse"), BalloonOf("greenhouse"));
        greenhouse.StartUpgrade(forceUpgrade: true);
        m_game.Wait(1);
        Assert.False(balloon.IsShown);

        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Wait(5);
        Assert.True(balloon.IsShown);
        Assert.Equal(m_game.ViewOf("greenhouse").Picture!.GetPoint("top"), balloon.Node.Position);
        m_game.LookAt(balloon.Node.Position);
        m_game.Tap(balloon.Node.FindInChildren<Image>()!);
        Assert.Equal((2, false), (greenhouse.Level, balloon.IsShown));
    }

    [Fact]
    public void FinishedGoodsLeaveTheSignOfAnEnlargedFactoryInSightAndItsTapSaysWhatItBrought()
    {
        m_game.Shelve("mint");
        var (greenhouse, balloon) = (m_game.BuildingOf("greenhouse"), BalloonOf("greenhouse"));
        greenhouse.StartUpgrade(forceUpgrade: true);
        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Until(() => balloon.IsShown);
        m_game.Wait(1);
        m_game.LookAt(balloon.Node.Position);
        var goods = m_game.BalloonOf("greenhouse");
        var pin = balloon.Node.FindInChildren<Balloon>()!.Content.WorldRect;
        Assert.True(goods.IsVisible);
        Assert.False(goods.Node.FindInChildren<Balloon>()!.Content.WorldRect.Inflate(-0.01f).Overlaps(pin));

        m_game.Tap("Grow");
        m_game.Wait(3);
        var arrow = m_game.Find<TutorialPointer>().Face.WorldRect;
        Assert.True(m_game.PointedAt?.Target?.IsWithin(balloon.Node));
        Assert.False(arrow.Overlaps(FreeSpots.OnScreen(goods.Icons.Shown.First().Node)));
        m_game.Tap(goods.m_padlock);
        m_game.Until("+40 XP", 1);
        Assert.Equal(m_game.ViewOf("greenhouse").Picture!.GetPoint("top"), goods.Node.Position);
    }

    [Fact]
    public void WhatAnUpgradeHasBroughtIsSaidAfterItsChestAndTheNewLevel()
    {
        const string GAIN = "+2 Power-up Coupons  +400 XP";
        var greenhouse = m_game.BuildingOf("greenhouse");
        greenhouse.ForceImmediateBuildingUpgrade(2);
        greenhouse.StartUpgrade(forceUpgrade: true);
        m_game.Sleep(TimeSpan.FromHours(1));
        m_game.Wait(5);
        m_game.TapBuilding("greenhouse");
        m_game.Wait(0.5);
        Assert.Equal((true, false), (m_game.IsGiftShown, m_game.Sees(GAIN)));

        m_game.OpenGift();
        m_game.Until("Level up!");
        Assert.False(m_game.Sees(GAIN));
        m_game.Tap("OK");
        m_game.Until(GAIN, 1);
    }

    [Fact]
    public void FinishedGoodsAreUnderAPadlockUntilTheWorkIsDone()
    {
        m_game.Shelve("mint");
        var (greenhouse, goods) = (m_game.BuildingOf("greenhouse"), m_game.BalloonOf("greenhouse"));
        Assert.False(goods.m_padlock.IsActive);
        greenhouse.StartUpgrade(forceUpgrade: true);
        m_game.LookAtBuilding("greenhouse");
        m_game.Wait(1);
        Assert.True(goods.m_padlock.IsActive);

        m_game.Tap(goods.Icons.Shown.First());
        m_game.Until("The goods wait until Bruna is done", 1);
        Assert.True(m_game.ViewOf("greenhouse").UpgradeTimer!.SpeedUpBaloon.IsActive);

        greenhouse.ForceImmediateBuildingUpgrade(2);
        Assert.False(goods.m_padlock.IsActive);
    }

    [Fact]
    public void FinishedGoodsHideWithTheirBuildingAndComeBackWithIt()
    {
        m_game.Shelve("mint");
        m_game.BalloonOf("greenhouse").Restart(m_game.BuildingOf("greenhouse").Id);
        m_game.Lift(m_game.ViewOf("bench"));
        m_game.LookAt(m_game.ViewOf("greenhouse").Node.Position);
        foreach (var isShown in new[] { true, false, true })
        {
            m_game.Wait(1);
            Assert.Equal(isShown, m_game.Sees(m_game.BalloonOf("greenhouse").Icons.Shown.First()));
            m_game.Tap("HideBuildings");
        }
    }

    [Fact]
    public void TheGoodsOfNeighboursDoNotHideEachOtherAndPointAtTheirOwnBuilding()
    {
        m_game.BuildProducers("tea_house", "candle_studio");
        m_game.Shelve("lavender_latte", "mint_tea", "lemonade", "lavender_candle", "potpourri", "lemon_tealight");
        var (teaHouse, studio) = (m_game.ViewOf("tea_house"), m_game.ViewOf("candle_studio"));
        studio.Node.Position += TopOf(teaHouse) - new Vector2(1.2f, 0.3f) - TopOf(studio);
        foreach (var view in (BuildingView[])[teaHouse, studio])
            m_game.BalloonOf(view.ModelKey).Restart(view.Building!.Id);
        m_game.LookAt(TopOf(teaHouse));
        m_game.Wait(1);

        var (tea, candles) = (AreaOf(teaHouse), AreaOf(studio));
        Assert.True(tea.Min.X < candles.Max.X);
        Assert.False(tea.Overlaps(candles));
        Assert.True(studio.SpriteRenderer!.Bounds.Contains(candles.At(new Vector2(0.5f, 0))));
        Assert.Equal(TopOf(teaHouse), m_game.BalloonOf("tea_house").m_place.Node.Position);

        static Vector2 TopOf(BuildingView view) => view.Picture!.GetPoint("top");

        Rect AreaOf(BuildingView view) => m_game.BalloonOf(view.ModelKey).m_place.Node.Get<Balloon>().Content.WorldRect;
    }

    [Fact]
    public void ACountdownIsWhollyInSightOrGoneWhileItsSitePassesUnderTheHud()
    {
        const string HUT = "stilt_hut";
        m_game.StartBuilding(HUT);
        var plate = m_game.ViewOf(HUT).UpgradeTimer!.m_rect.Find<Balloon>()!.Content;
        var (site, reach) = (m_game.ViewOf(HUT).SpriteRenderer!.Bounds.Center, m_game.WorldCamera.View.Size / 2);
        var sights = new HashSet<bool>();
        foreach (var corner in (Vector2[])[new(1, 1), new(1, -1), new(0, 1)])
            for (var way = 0.5f; way < 1; way += 0.1f)
            {
                m_game.WorldCamera.Node.Position = site - corner * way * reach;
                m_game.Wait(1);
                var isSeen = plate.Find<CanvasGroup>() is not { Alpha: < 0.1f };
                sights.Add(isSeen);
                if (isSeen)
                    AssertClear(FreeSpots.OnScreen(plate).Inflate(-6));
            }
        Assert.Equal(2, sights.Count);
    }

    [Fact]
    public void TheCountdownOfALowSiteLiesOnItAndNotOnWhatStandsBehind()
    {
        m_game.StartBuilding("carousel");
        m_game.LookAtBuilding("carousel");
        m_game.Wait(1);
        var site = m_game.ViewOf("carousel");
        Assert.Equal(site.Picture!.GetPoint("top").Y, site.UpgradeTimer!.m_panel.WorldRect.Min.Y, 0.05f);
    }

    [Fact]
    public void FinishedGoodsHangAboveTheCountdownAndTheNameOfNewLandHidesIt()
    {
        m_game.Shelve("mint");
        m_game.BuildingOf("greenhouse").StartUpgrade(forceUpgrade: true);
        m_game.Wait(1);
        var timer = m_game.ViewOf("greenhouse").UpgradeTimer!;
        var goods = m_game.ViewOf("greenhouse").Node.FindInChildren<FactoryBalloon>()!;
        Assert.True(goods.IsVisible);
        Assert.False(AreaOf(goods).Inflate(-0.01f).Overlaps(AreaOf(timer)));

        // From afar, the name hangs at the window's edge and goes with the camera.
        var home = m_game.WorldCamera.Node.Position;
        m_game.Resolve<NeighborhoodEffectsManager>().ShowUnlockedParticleAtNeighborhood(2);
        m_game.Wait(1);
        m_game.WorldCamera.Node.Position = home;
        m_game.Wait(0.1);
        var way = AreaOf(timer).Center - AreaOf(m_game.Find<NeighborhoodParticleHandler>()).Center;
        m_game.WorldCamera.Node.Position += way;
        m_game.Wait(0.6);
        Assert.Equal(0, timer.m_panel.Get<CanvasGroup>().Alpha);
        m_game.Wait(4);
        Assert.Equal(1, timer.m_panel.Get<CanvasGroup>().Alpha);

        static Rect AreaOf(Component owner) => owner.Node.FindInChildren<Balloon>()!.Content.WorldRect;
    }

    private void AssertClear(Rect area)
    {
        var window = new Rect(Vector2.Zero, m_game.Runtime.ScreenSize);
        Assert.True(window.Contains(area.Min) && window.Contains(area.Max), $"{area}");
        foreach (var button in m_game.Runtime.Scenes.FindAll<ButtonFace>())
            if (Canvas.CameraOf(button.Node) is null)
                Assert.False(button.Node.WorldRect.Overlaps(area), button.Node.Path);
    }

    private BuildingBalloon BalloonOf(string modelKey) =>
        m_game.ViewOf(modelKey).Node.FindInChildren<BuildingBalloon>()!;
}
