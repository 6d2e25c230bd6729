using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Hud;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Events.Offline;
using Solmira.Resort.Events.Screens;
using Solmira.Resort.Events.Screens.Results;

namespace Solmira.Resort.Events;

internal sealed class EventsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        EventAssets.Register(AssetCatalogue.Current);
        container.Bind<EventManager>();
        container.Bind<EventFactory>();
        container.Bind<EventModuleFactory>();
        container.Bind<EventDataStorage>();
        container.Bind<EventSystemStateProvider>();
        container.Bind<EventPersistence>();
        container.Bind<EventModulePersistenceStorage>();
        container.Bind<OfflineEventManager>();
        container.Bind<OfflineEventPersistence>();
        container.Bind<EventFinishFlow>();
        container.BindScreen<EventScreen>(EventScreen.Template);
        container.BindScreen<EventHeroMomentScreen>(EventHeroMomentScreen.Template);
        container.BindClaimer<EventReward, EventRewardClaimer>();
        foreach (var lesson in InterludeLessons.All())
            container.BindTutorial(lesson);
        container.Resolve<Scene>().Add(FestiveDecoration.Template(container.Resolve<Grid>()));
    }
}
