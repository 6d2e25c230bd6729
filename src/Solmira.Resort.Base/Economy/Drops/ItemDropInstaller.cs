namespace Solmira.Resort.Economy.Drops;

internal sealed class ItemDropInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<DropPersistence>();
        container.Bind<ItemDropManager>();
        container.Bind<LootBoxDropManager>();
        container.Bind<ItemDropService>();
        container.Bind<IItemDropFactory, ItemDrop.Factory>();
        container.Bind<ILootBoxDropFactory, LootBoxDrop.Factory>();

        var drops = new Node("Drops");
        container.BindInstance(drops).WithId(WorldDrop.CONTAINER);
        container.Resolve<Scene>().Add(drops);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class ItemDropLoadingOperation(ItemDropManager itemDrops, LootBoxDropManager lootBoxDrops)
    : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to init items";
    public override string FailDescription => "There was an error initializing items." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        itemDrops.Init();
        lootBoxDrops.Init();
        Succeed();
    }
}
