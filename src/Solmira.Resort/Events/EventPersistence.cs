using Newtonsoft.Json;

namespace Solmira.Resort.Events;

[StoredAs("EventPersistence")]
internal sealed class EventPersistence : BasePersistable<EventPersistence>
{
    /// <summary>The runs in which the player got one of the event's items, and which they have not closed yet.</summary>
    [JsonProperty]
    private readonly HashSet<string> m_uncollectedEvents = [];

    [JsonProperty]
    private readonly HashSet<string> m_closedEvents = [];

    public List<string> UncollectedEvents => [.. m_uncollectedEvents];

    public void AddEvent(string instanceId) => IsDirty |= m_uncollectedEvents.Add(instanceId);

    public void RemoveEvent(string instanceId) =>
        IsDirty |= m_uncollectedEvents.Remove(instanceId) | m_closedEvents.Add(instanceId);

    public bool WasClosed(string instanceId) => m_closedEvents.Contains(instanceId);
}
