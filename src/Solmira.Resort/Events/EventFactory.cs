using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Modules;

namespace Solmira.Resort.Events;

internal interface IEventFactory
{
    IEvent Create(string eventInstanceId, string eventDataId, DateRange dateRange, bool isOnline);
}

internal sealed class EventFactory(IEventDataStorage definitions, IEventModuleFactory moduleFactory) : IEventFactory
{
    /// <summary>Every event ends with this module.</summary>
    public const string ANALYTICS_MODULE_ID = "analyticsmodule";

    public IEvent Create(string eventInstanceId, string eventDataId, DateRange dateRange, bool isOnline)
    {
        var data = definitions.GetEventData(eventDataId) ?? DefaultFor(eventDataId);
        IEventModule[] modules =
        [
            .. data
                .ModuleIds.Select(FindModule)
                .Append(definitions.GetEventModuleData(ANALYTICS_MODULE_ID))
                .OfType<IEventModuleData>()
                .Select(module => moduleFactory.Create(eventInstanceId, module)),
        ];
        var made = new Event(eventInstanceId, dateRange, data, modules, isOnline);
        Array.ForEach(modules, module => module.SetEvent(made));
        return made;
    }

    private IEventData DefaultFor(string eventDataId)
    {
        Log.Exception(
            new ArgumentException(
                $"Could not found event with id '{eventDataId}' proceeding with default.",
                nameof(eventDataId)
            )
        );
        return definitions.GetEventData(EventData.DEFAULT_ID) ?? new EventData { Id = EventData.DEFAULT_ID };
    }

    private IEventModuleData? FindModule(string id)
    {
        if (!definitions.HasEventModuleData(id))
            Log.Exception(
                new ArgumentException(
                    $"Could not found event module with id '{id}' this module will be skipped.",
                    nameof(id)
                )
            );
        return definitions.GetEventModuleData(id);
    }
}
