/*
 * Chooses the saver behind ILocalDataSaver by friend mode, which counts as off when no IFriendMode
 * resolves, and binds the backend manager and the two notices.
 */
namespace Solmira.Common.Startup.Persistence;

public sealed class PersistenceModuleInstaller : ModuleInstaller<PersistenceModuleInstaller>
{
    protected override void InstallBindings(Container container)
    {
        if (container.TryResolve<IFriendMode>() is { IsFriendMode: true })
            container.Bind<ILocalDataSaver, MemoryDataSaver>();
        else
            container.Bind<ILocalDataSaver, LocalDataSaver>();
        // Bound in both modes, so this id leads to LocalDataSaver even in friend mode.
        container.Bind<ILocalDataSaver, LocalDataSaver>().WithId("PlayerLocalDataSaver");
        container.Bind<PlayerPersistenceManager>();
        container.Bind<LossNotice>();
        container.Bind<UnsavedNotice>();
    }
}
