using Solmira.Resort.Loading;
using Solmira.Resort.World.Neighborhoods.Unlocking;

namespace Solmira.Resort.World.Neighborhoods;

internal sealed class NeighborhoodInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        NeighborhoodAssets.Register(AssetCatalogue.Current);
        container.Bind<NeighborhoodPersistence>();
        container.Bind<NeighborhoodDatasource>();
        container.Bind<NeighborhoodManager>();
        container.Bind<NeighborhoodService>();
        container.Bind<NeighborhoodEffectsManager>();
        container.BindScreen<NeighborhoodScreen>(NeighborhoodScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class NeighborhoodLoadingOperation(INeighborhoodDatasource datasource, NeighborhoodService service)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to load neighborhood file";
    public override string FailDescription => "There was an error loading neighborhood." + TRY_AGAIN;

    protected override void LoadTables()
    {
        datasource.Init(Table<NeighborhoodModel>("neighborhood"));
        service.Init();
    }
}
