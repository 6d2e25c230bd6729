using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Events.Offline;

namespace Solmira.Driving;

public sealed partial class GameDriver
{
    /// <summary>
    /// Unless this is set before the resort is entered, the own backend's calendar is empty and no reward starts an
    /// event, so that nothing that is played depends on its date.
    /// </summary>
    public bool HasEvents { get; set; }

    /// <summary>While false, contests start without their conversation and lesson.</summary>
    public bool SeesInterludes { get; set; }

    private void HushEvents(Scene scene)
    {
        Game.Host.LocalServer?.Options.HasEvents = HasEvents;
        if (scene.Container.TryResolve<IEventManager>() is not { } events)
            return;
        events.OnEventStarted += started =>
        {
            foreach (var interlude in SeesInterludes ? [] : started.GetModules<InterludeEventModule>())
                interlude.Persistence.SetAsShown();
        };
        scene
            .Container.Resolve<SignalBus>()
            .Subscribe<RewardClaimedSignal>(signal =>
            {
                if (signal.Reward is EventReward && !HasEvents)
                    scene.Container.Resolve<IOfflineEventManager>().Clear();
            });
    }
}
