using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Behaviours;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class BuildingRulesTests : BuildingTestBase
{
    private BuildingService Service => Game.Resolve<BuildingService>();

    [Fact]
    public void ABuildingStartsAtTheLevelOfItsOriginAndBehavesByStateBeforeType()
    {
        Assert.Equal(
            [1, 0, -1],
            new[] { New("greenhouse", byShop: true), New(RECEPTION, byShop: true), New(RECEPTION) }.Select(made =>
                made.Level
            )
        );

        var tent = New("party_room");
        Assert.IsType<LockedPartyRoomBuildingBehaviour>(tent.Behaviour);
        tent.Block();
        Assert.IsType<BlockedBuildingBehaviour>(tent.Behaviour);
        tent.StartUpgrade(forceUpgrade: true);
        Assert.IsType<UpgradingBuildingBehaviour>(tent.Behaviour);
        tent.ChangeUpgradeTimeTo(DateTime.MinValue);
        tent.Behaviour.OnViewClick(default);
        Assert.Equal(0, tent.Level);

        tent.Unblock();
        tent.Reset();
        Assert.Equal(-1, tent.Level);

        // One that stands in no neighborhood counts as on open land.
        New("oil_press").Behaviour.OnViewClick(default);
        Assert.Equal(1, OpenScreens);
    }

    [Fact]
    public void FinishingAndJumpingAnnounceThemselvesInOrder()
    {
        List<string> heard = [];
        var bus = Game.Resolve<SignalBus>();
        bus.Subscribe<OnBuildingConstructionFinishSignal>(signal => heard.Add(signal.IsBuying ? "bought" : "built"));
        bus.Subscribe<OnBuildingUnlockedSignal>(() => heard.Add("unlocked"));
        bus.Subscribe<OnBuildingUpgradeCompleteSignal>(signal => heard.Add($"level {signal.Building.Level}"));

        var kitchen = New("sweet_kitchen", byShop: true);
        kitchen.StartUpgrade(forceUpgrade: true, isBuying: true);
        Game.Sleep(TimeSpan.FromSeconds(59));
        kitchen.FinishUpgrade();
        Assert.Empty(heard);
        Game.Sleep(TimeSpan.FromSeconds(1.1));
        kitchen.FinishUpgrade();

        var orchard = New("orchard");
        Array.ForEach([-1, 0, 5, 4, 1], orchard.ForceImmediateBuildingUpgrade);
        Assert.Equal(["bought", "unlocked", "level 1", "built", "level 4"], heard);
        Assert.Equal((null, false), (orchard.CurrentUpgradeRequirements, orchard.CanUpgrade()));
    }

    [Fact]
    public void ASavedBuildingIsRevivedAndNeverRecordedTwice()
    {
        var kitchen = Service.FetchFirstBuildingByModelKey("sweet_kitchen");
        kitchen.ForceImmediateBuildingUpgrade(2);
        var records = Game.Resolve<BuildingPersistence>().Buildings.Count;

        Game.RestartInResort();
        var saved = Game.Resolve<BuildingPersistence>();
        var revived = Service.FetchFirstBuildingByModelKey("sweet_kitchen");
        Assert.Equal((kitchen.Id, 2, records), (revived.Id, revived.Level, saved.Buildings.Count));
        Assert.Same(revived, saved.GetBuildingWithModelKeyAndNullView("sweet_kitchen"));
        Assert.Null(saved.GetBuildingWithModelKeyAndNullView(RECEPTION));
        Assert.Null(Service.GetBuildingView(RECEPTION, isOnlyUnlockedBuilding: true));

        var manager = Game.Resolve<IBuildingManager>();
        Assert.Same(revived, manager.GetFirstBuildingInactiveByModelId(revived.Model.Id));
        var ruin = Game.BuildingOf(RECEPTION).Model.Id;
        Assert.Equal(
            (1, 0),
            (manager.GetBuildingsCountOnUnlockedNeighborhoods(ruin), manager.GetUnlockedBuildingsCountOnMap(ruin))
        );
    }

    private IBuilding New(string key, bool byShop = false) => Service.FetchBuilding(InstanceIds.New(), byShop, key);
}
