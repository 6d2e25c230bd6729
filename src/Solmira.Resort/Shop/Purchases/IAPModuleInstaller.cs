using Solmira.Common.Platform.Billing;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.Store;

namespace Solmira.Resort.Shop.Purchases;

internal sealed class IAPModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<PocketMoney>();
        container.Bind<LocalStoreBilling>();
        container.BindScreen<PretendStoreScreen>(PretendStoreScreen.Template);
        container.Bind<IAPManager>();
        container.Bind<IAPPersistence>();
        container.Bind<IAPService>();
        container.Bind<InAppShop>();
        container.Bind<RequirementCheckerFactory<IAPRequirement, IAPRequirementChecker>>();
        StoreAssets.Register(AssetCatalogue.Current);
        container.Bind<IAPScreenItemFactory>();
        container.BindScreen<IAPScreen>(IAPScreen.Template);
    }
}
