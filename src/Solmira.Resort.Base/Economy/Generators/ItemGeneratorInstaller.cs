using Solmira.Resort.Loading;

namespace Solmira.Resort.Economy.Generators;

internal sealed class ItemGeneratorInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<ItemGeneratorPersistence>();
        container.Bind<ItemGeneratorManager>();
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class ItemGeneratorLoadingOperation(ItemGeneratorManager generators) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load itemgenerator file";
    public override string FailDescription => "There was an error getting itemgenerator file." + TRY_AGAIN;

    protected override void LoadTables() => generators.Load([.. Table<ItemGenerator>("itemgenerator")]);
}
