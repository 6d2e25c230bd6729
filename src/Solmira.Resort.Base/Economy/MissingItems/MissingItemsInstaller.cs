namespace Solmira.Resort.Economy.MissingItems;

internal sealed class MissingItemsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BuyMissingItemScreenController.Factory>();
        container.BindScreen<BuyMissingItemScreen>(BuyMissingItemScreen.Template);
        container.BindScreen<BuyExpiredRewardsScreen>(BuyExpiredRewardsScreen.Template);
    }
}
