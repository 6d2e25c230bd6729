using Solmira.Resort.Loading;

namespace Solmira.Resort.Production;

internal sealed class FactoryModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<GameFactoryManager>();
        container.Bind<FactoryPersistence>();
        container.Bind<AdvertiseSpeedUpBase>();
        container.Bind<AdvertiseSpeedUpWaitItemFinish>();
        container.Bind<AdvertiseSpeedUpFactoryWaitItemFinish>();
        container.Bind<GameFactory.Factory>();
        container.Bind<GameFactoryService>();
        container.Bind<Workplaces>();
        container.Bind<ItemMakers>();
        container.Bind<ItemService>();
    }
}

/// <summary>Without the table the resort still opens, and its producers lie dormant.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class FactoryLoadingOperation(GameFactoryService factoryService) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load factory file";
    public override string FailDescription => "There was an error loading factory." + TRY_AGAIN;

    protected override void LoadTables()
    {
        var rows = TableOrEmpty<GameFactoryData>("factory");
        if (rows is [])
            Log.Error("The table \"factory\" is missing or empty.");
        factoryService.LoadFactories(rows);
    }
}
