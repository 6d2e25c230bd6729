using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Placing;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings.Looks;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Friends;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.World.Effects;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class BuildingViewTests : BuildingTestBase
{
    private const string HOUSE = "bungalow";

    [Fact]
    public void TheNameGoesWhenAHouseIsLifted()
    {
        Game.TapBuilding(HOUSE);
        var label = Game.ViewOf(HOUSE).Node.Descendants().Single(node => node.Name == "BuildingName");
        Assert.True(label.IsActive);

        Game.Grab(Game.ViewOf(HOUSE));
        Game.Wait(0.5);
        Assert.False(label.IsActive);
    }

    [Fact]
    public void EveryTapSquashesAHouseAndNamesItUntilATapElsewhere()
    {
        var look = Game.ViewOf(HOUSE).Picture!.Node;
        for (var taps = 0; taps < 2; taps++)
        {
            Game.Tap(Game.LookAtBuilding(HOUSE));
            Game.Wait(0.05);
            Assert.True(look.LocalScale.Y < 0.98f);
            Game.Wait(0.6);
            Assert.Equal(Vector2.One, look.LocalScale);
            Assert.True(Game.Sees("Bungalow") && Game.Sees("+15") && Game.Sees("Its appeal draws in guests"));
        }
        var label = Game.ViewOf(HOUSE).Node.Descendants().Single(node => node.Name == "BuildingName");
        Assert.False(label.WorldRect.Overlaps(Game.ViewOf(HOUSE).Picture!.Bounds.Inflate(-0.01f)));
        Game.Wait(3);
        Game.TapBuilding("fountain");
        Assert.Equal(
            (false, true, false),
            (Game.Sees("Bungalow"), Game.Sees("Fountain"), Game.Sees("Its appeal draws in guests"))
        );
    }

    [Fact]
    public void AHousesNameStandsBesideItWhereTheHudLeavesNoRoomAndMessagesSpareBoth()
    {
        const string LODGE = "lantern_lodge";
        Game.PutOnMap(LODGE, Game.FreeLand(4, 4));
        var picture = Game.ViewOf(LODGE).Picture!;
        foreach (var rise in (float[])[0.24f, 0.4f, 0.6f, 0.75f])
        {
            Game.WorldCamera.Node.Position =
                picture.Bounds.Center - new Vector2(0.3f, rise) * Game.WorldCamera.View.Size / 2;
            Game.Step(2);
            Game.Tap(Game.PointAt(picture.Bounds.Center));
            Game.Wait(0.6);

            var label = Game.ViewOf(LODGE).Node.Descendants().Single(node => node.Name == "BuildingName");
            var message = Game.Runtime.Scenes.FindAll<FloatingText>().Single(text => text.m_plate.IsActive);
            Assert.False(label.WorldRect.Overlaps(Rect.Between(picture.Bounds.At(new(0, 0.13f)), picture.Bounds.Max)));
            Assert.False(message.m_plate.WorldRect.Overlaps(FreeSpots.OnScreen(label)), $"{rise}");
            Game.Wait(3);
        }
    }

    [Theory]
    [InlineData("lighthouse_suite", true)]
    [InlineData("shell_cottage", false)]
    public void OnlyTheGrandestOpenWithFireworks(string key, bool isGrand)
    {
        Game.StartBuilding(key).ForceImmediateBuildingUpgrade(1);
        Game.Wait(3);
        Assert.Equal(isGrand, Game.Runtime.Scenes.Find<Fireworks>() is not null);
        Game.Wait(3);
        Assert.Null(Game.Runtime.Scenes.Find<Fireworks>());
    }

    [Fact]
    public void OnlyAShortTapOnItsPaintCounts()
    {
        var (point, camera) = (Game.LookAtBuilding(RECEPTION), Game.WorldCamera.Node.Position);
        Game.Hold(point, 0.4);
        Game.Drag(point, point with { X = point.X - 250 }, seconds: 0.2);
        Assert.NotEqual(camera, Game.WorldCamera.Node.Position);
        Game.Wait(2);
        Assert.Equal(0, OpenScreens);

        var look = Game.ViewOf(RECEPTION).Picture!;
        Assert.False(look.Node.Get<SpriteCollider>().Contains(look.Bounds.At(new Vector2(0.95f))));
    }

    [Theory]
    [InlineData("storage_placebo", "Warehouse")]
    [InlineData("relic_storage", "Special")]
    public void TheStoragesOpenTheirScreen(string key, string tab)
    {
        Game.TapBuilding(key);
        Game.Wait(1);
        var barn = Game.Resolve<ScreenManager>().GetScreen<StorageScreen>();
        Assert.Equal((true, tab), (barn.IsShown(), $"{(StorageItemCategory)barn.ActiveButtonTab.EnumIndex}"));
    }

    [Fact]
    public void AVisitorSeesNoBuildingSiteAndIsLetInNowhere()
    {
        const string SITE = "drug_dealer";
        Game.BuildingOf(SITE).StartUpgrade(forceUpgrade: true);
        Game.Wait(4);
        Game.SaveOnServer();
        var hostId = Game.PlayerId;
        using var guest = GameDriver.InResort(new() { Server = new Uri(Game.Server.Address) });
        guest.ChangeCity(() => guest.Resolve<FriendModeManager>().LoadGameAsFriendMode(hostId));

        var site = guest.ViewOf(SITE);
        Assert.True(site is { Building.IsCountingDown: true, UpgradeTimer: null });
        Assert.Equal(SITE, site.RendererParent.Children[0].Name);
        foreach (var key in new[] { SITE, RECEPTION, "storage_placebo", "relic_storage" })
        {
            guest.TapBuilding(key);
            Assert.Equal((key, 0), (key, guest.Resolve<ScreenManager>().ScreenStackCount));
            Assert.True(guest.Sees(guest.BuildingOf(key).Model.Name), key);
        }
    }

    [Fact]
    public void TheLookFollowsTheStateAndTheTile()
    {
        var (mill, view) = (Game.BuildingOf("tea_house"), Game.ViewOf("tea_house"));
        var kept = view.RendererParent.Spawn<Component>(new Node("IndestructibleSign").With(new SpriteRenderer()));
        List<string> looks = [LookOf("tea_house")];
        foreach (
            var change in new Action[]
            {
                () => mill.ForceImmediateBuildingUpgrade(1),
                mill.Block,
                mill.Unblock,
                () => mill.StartUpgrade(forceUpgrade: true),
            }
        )
        {
            change();
            looks.Add(LookOf("tea_house"));
        }
        Game.Sleep(TimeSpan.FromMinutes(10));
        Game.Wait(5);
        Assert.Equal(["tea_house-ruined", "tea_house", "blocked", "tea_house", "construction_site_3x3"], looks);
        Assert.Equal(("tea_house-2", false, false), (LookOf("tea_house"), HasRibbon("tea_house"), kept.IsDestroyed));

        Game.PutOnMap("sun_lounger", Game.FreeLand(2, 2), isFlipped: true);
        var lounger = Game.ViewOf("sun_lounger");
        Assert.True(lounger.IsFlipped && lounger.Picture!.GetPoint("seat").X < lounger.Node.Position.X);

        view.BuildingViewAnimationController.Animate();
        Game.Step();
        view.BuildingViewAnimationController.AnimateClick();
        Game.Wait(1);
        Assert.True(view.Picture!.IsWorking);
        view.BuildingViewAnimationController.LockBuildingViewAnimations();
        Assert.Equal(
            0,
            view.BuildingViewAnimationController.DoAnimation(
                BuildingViewAnimationController.DROPING_FROM_SKY_ANIMATION_KEY
            )
        );
    }

    [Fact]
    public void APinnedTimerTakesTheRibbonWithItAndRaisesNoDust()
    {
        var view = Game.ViewOf("trading_post");
        var pin = new Node { LocalPosition = new(1, 5) }.With(new OverrideUpgradeTimerPosition());
        view.Node.Add(pin);
        view.Building!.StartUpgrade(forceUpgrade: true);
        Assert.Equal(pin.Position.X, view.UpgradeTimer!.Node.Position.X, 3);
        Assert.Null(view.Node.FindChild("Dust"));
        Game.Wait(14);
        Assert.Equal(pin.Position.Y, view.Node.FindInChildren<BuildingScissor>()!.m_rect.Position.Y, 3);
    }

    [Fact]
    public void AShipSailsEachWayOnceAndEndsHiddenOrAtItsPier()
    {
        var ship = Game.Resolve<CargoShipService>().ShipViews[0];
        ship.SetIdle();
        ship.PlayAnimation(isGoing: true);
        Game.Wait(4);
        ship.PlayAnimation(isGoing: true);
        Game.Wait(2.5);
        Assert.False(ship.Node.IsActive);

        ship.SetAnimationTime(isGoing: false, 75);
        Game.Wait(2);
        Assert.Equal(("Idle", Vector2.Zero), (ship.m_animator.CurrentState, ship.m_renderer.Node.LocalPosition));
    }

    [Fact]
    public void LinkedNodesComeBackOnlyIfTheyWereShown()
    {
        var (shown, hidden) = (new Node(), new Node().Hidden());
        var owner = new Node().With(new CopyRuntimeVisibilityToLinkedObjects(shown, hidden));
        Game.Runtime.Scenes.Active.Add(shown, hidden, owner);
        owner.SetActive(false);
        Assert.False(shown.IsActive);
        owner.SetActive(true);
        Assert.Equal((true, false), (shown.IsActive, hidden.IsActive));
    }
}
