using Solmira.Resort.Loading;

namespace Solmira.Resort.World.CleanUp;

/// <summary>The fixables and their panel. The island brings their tiles, and whoever lays them.</summary>
internal sealed class FixableInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        FixableAssets.Register(AssetCatalogue.Current);
        container.Bind<FixableDatasource>();
        container.Bind<FixableService>();
        container.Bind<FixableBehaviourFactory>();
        container.Bind<FixableScreenCotrollerFactory>();
        container.Bind<FixablePersistence>();
        container.Bind<FixableRespawner>();
        container.BindInstance(new Look { OutlineWidth = 6 }).WithId(FixableScreen.OUTLINE_MATERIAL);
        container.BindScreen<FixableScreen>(FixableScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class FixableLoadingOperation(IFixableRespawner respawner, IOstrelSettings settings)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to load fixables file";
    public override string FailDescription => "There was an error loading fixables." + TRY_AGAIN;

    protected override void LoadTables()
    {
        // The map has read it already, but only a step can offer to try again if it is malformed.
        TableOrEmpty<FixableModel>(FixableDatasource.TABLE);
        respawner.Init(settings.Get("Fixable", "delay_between_respawn_seconds", new Duration(seconds: 120)));
    }
}
