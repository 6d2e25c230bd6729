using Solmira.Resort.Buildings.Looks;
using Solmira.Resort.Buildings.Notifications;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Buildings;

internal sealed class BuildingModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BuildingManager>();
        container.Bind<BuildingFactory>();
        container.Bind<BuildingPersistence>();
        container.Bind<BuildingService>();
        container.Bind<Signpost>();
        container.Bind<BuildingSpeedUp>();
        container.Bind<GrandOpening>();
        container.Bind<BuildingBalloons>();
        container.Install(new StorageItemInstaller());
        container.Bind<LockedBuildingScreenController.Factory>();
        container.BindScreen<UpgradeBuildingScreen>(UpgradeBuildingScreen.Template);
        container.BindScreen<LockedBuildingScreen>(LockedBuildingScreen.Template);
        BuildingAssets.Register(AssetCatalogue.Current);
        BuildingLooks.Register(AssetCatalogue.Current);
        LockedBuildingAssets.Register(AssetCatalogue.Current);
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class BuildingsLoadingOperation(IBuildingManager buildingManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load buildings file";
    public override string FailDescription => "There was an error loading buildings." + TRY_AGAIN;

    protected override void LoadTables() => buildingManager.SetModels(Table<BuildingModel>("building"));
}
