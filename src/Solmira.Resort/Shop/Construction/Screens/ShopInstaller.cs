namespace Solmira.Resort.Shop.Construction.Screens;

internal sealed class ShopInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        ShopAssets.Register(AssetCatalogue.Current);
        container.Bind<ShopItemView.Factory>();
        container.Bind<ShopScreenController.Factory>();
        container.Bind<ShopPlacement>();
        container.BindScreen<ShopScreen>(ShopScreen.Template);
    }
}

/// <summary>A building has been chosen in the shop, and is about to be placed.</summary>
internal sealed class OnBuyShopItemSignal;

internal sealed class OnShopDecorationTabChangedSignal;

internal sealed class OnShopBackButtonClickedSignal;
