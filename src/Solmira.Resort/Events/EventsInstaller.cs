using Solmira.Resort.Events.Modules;

namespace Solmira.Resort.Events;

internal sealed class EventsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<EventManager>();
        container.Bind<EventFactory>();
        container.Bind<EventModuleFactory>();
        container.Bind<EventDataStorage>();
        container.Bind<EventSystemStateProvider>();
        container.Bind<EventPersistence>();
        container.Bind<EventModulePersistenceStorage>();
    }
}
