/*
 * Binds the storage manager and the persistence that saves its amounts.
 */
namespace Solmira.Resort.Economy.Storages;

internal sealed class StorageModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<StorageManager>();
        container.Bind<StoragePersistence>();
    }
}
