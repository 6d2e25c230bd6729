/*
 * Registers the crate factory and binds the storage screen and the sale pop-up to the static
 * templates that build them.
 */
namespace Solmira.Resort.Buildings.Storages;

internal sealed class StorageItemInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<StorageItem.Factory>();
        container.BindScreen<StorageScreen>(StorageScreen.Template);
        container.BindScreen<StorageItemPopUpScreen>(StorageItemPopUpScreen.Template);
    }
}
