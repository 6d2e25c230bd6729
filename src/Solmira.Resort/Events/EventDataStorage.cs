using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events;

/// <summary>The definitions of events and of their modules. Of two with one id, the first counts.</summary>
internal interface IEventDataStorage
{
    void AddEventData(IEventData data);

    IEventData? GetEventData(string id);

    bool HasEventData(string id);

    void AddEventModuleData(IEventModuleData data);

    IEventModuleData? GetEventModuleData(string id);

    bool HasEventModuleData(string id);
}

internal sealed class EventDataStorage : IEventDataStorage
{
    private readonly Dictionary<string, IEventData> m_events = [];
    private readonly Dictionary<string, IEventModuleData> m_modules = [];

    public void AddEventData(IEventData data) => m_events.TryAdd(data.Id, data);

    public IEventData? GetEventData(string id) => m_events.GetValueOrDefault(id);

    public bool HasEventData(string id) => m_events.ContainsKey(id);

    public void AddEventModuleData(IEventModuleData data) => m_modules.TryAdd(data.Id, data);

    public IEventModuleData? GetEventModuleData(string id) => m_modules.GetValueOrDefault(id);

    public bool HasEventModuleData(string id) => m_modules.ContainsKey(id);
}
