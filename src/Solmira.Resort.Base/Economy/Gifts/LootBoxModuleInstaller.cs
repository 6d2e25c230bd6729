using Solmira.Resort.Loading;

namespace Solmira.Resort.Economy.Gifts;

internal sealed class LootBoxModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        LootBoxAssets.Register(AssetCatalogue.Current);
        container.Bind<LootBoxManager>();
        container.Bind<LootBoxInfo.Factory>();
        container.Bind<LootBoxService>();
        container.BindScreen<LootBoxScreen>(LootBoxScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class LootBoxLoadingOperation(ILootBoxManager lootBoxManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load lootboxdata file";
    public override string FailDescription => "There was an error loading lootboxdata." + TRY_AGAIN;

    protected override void LoadTables() => lootBoxManager.LoadLootBoxesData(TableOrEmpty<LootBoxData>("lootboxdata"));
}
