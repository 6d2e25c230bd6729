using Corvane.Models;
using Corvane.SDK;
using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;
using BackendEvent = Corvane.Models.Entities.Event;

namespace Solmira.Resort.Events;

/// <summary>Brings the backend's calendar to the event manager.</summary>
internal static class EventExtension
{
    private const string LAST_LIST_KEY = "events.last_list";

    public static void RegisterEvents(
        this IEventManager eventManager,
        Action onSuccess,
        Action<CorvaneError> onFailure
    ) =>
        CorvaneSDK.EventController.GetStaticRangeEvents(
            answer =>
            {
                onSuccess();
                FennickPlayerPrefs.Set(LAST_LIST_KEY, Wire.Write(answer.Events));
                eventManager.Register(answer.Events);
            },
            onFailure
        );

    /// <summary>
    /// For when the backend cannot be asked: a contest that counted as over would take its tokens and goods with it.
    /// Those that have ended stay out, to be finished when their final ranks can be had.
    /// </summary>
    public static void RegisterLastKnownEvents(this IEventManager eventManager, DateTime now) =>
        eventManager.Register(LastList().Where(one => one.EndDate > now));

    private static void Register(this IEventManager eventManager, IEnumerable<BackendEvent> events)
    {
        foreach (var one in events.Where(one => !eventManager.IsRegistered($"{one.Id}")))
            eventManager.RegisterEvent($"{one.Id}", one.Content ?? "", new(one.StartDate, one.EndDate), isOnline: true);
    }

    private static BackendEvent[] LastList()
    {
        try
        {
            return Wire.Read<BackendEvent[]>(FennickPlayerPrefs.GetString(LAST_LIST_KEY, "[]")) ?? [];
        }
        catch (JsonException e)
        {
            Log.Exception(e);
            return [];
        }
    }
}
