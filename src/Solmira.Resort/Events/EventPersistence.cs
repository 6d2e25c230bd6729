using Newtonsoft.Json;

namespace Solmira.Resort.Events;

/// <summary>The runs of events in which the player got one of the event's items, and which they have not closed yet.</summary>
[StoredAs("EventPersistence")]
internal sealed class EventPersistence : BasePersistable<EventPersistence>
{
    [JsonProperty]
    private readonly HashSet<string> m_uncollectedEvents = [];

    public List<string> UncollectedEvents => [.. m_uncollectedEvents];

    public void AddEvent(string instanceId) => IsDirty |= m_uncollectedEvents.Add(instanceId);

    public void RemoveEvent(string instanceId) => IsDirty |= m_uncollectedEvents.Remove(instanceId);
}
