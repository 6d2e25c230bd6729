using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Shop.Construction;

internal sealed class ShopItemModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<ShopItemPersistence>();
        container.Bind<ShopItemManager>();
        container.Bind<ShopItemService>();
        container.BindClaimer<ShopItemReward, ShopItemRewardClaimer>();
        container.BindClaimer<ShopItemAndAddLimitReward, ShopItemAndAddLimitRewardClaimer>();
        container.BindClaimer<AddShopItemLimitReward, AddShopItemLimitRewardClaimer>();
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class ShopItemLoadingOperation(IShopItemManager shopItemManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load shopitem file";
    public override string FailDescription => "There was an error loading shopitem." + TRY_AGAIN;

    protected override void LoadTables() => shopItemManager.LoadShopItems([.. Table<ShopItem>("shopitem")]);
}
