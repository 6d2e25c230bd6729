using Solmira.Common.Platform.Billing;

namespace Solmira.Resort.Shop.Purchases;

internal sealed class IAPModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LocalStoreBilling>();
        container.BindScreen<PretendStoreScreen>(PretendStoreScreen.Template);
        container.Bind<IAPManager>();
        container.Bind<IAPPersistence>();
        container.Bind<IAPService>();
    }
}
