using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Modules;

[StoredAs("BaseEventModulePersistence")]
internal abstract class BaseEventModulePersistence : IEventModulePersistence
{
    [Inject]
    private readonly IEventModulePersistenceStorage m_storage = null!;

    [JsonProperty("id")]
    public string Id { get; set; } = "";

    protected void MakeDirty() => m_storage.MakeDirty(this);
}

internal interface IEventModulePersistenceStorage
{
    BaseEventModulePersistence? Get(string id);

    /// <summary>Replaces only a record of another kind.</summary>
    void Add(BaseEventModulePersistence record);

    void MakeDirty(BaseEventModulePersistence record);
}

/// <summary>The records of all modules that there have ever been.</summary>
[StoredAs("Modules.Events.EventModulePersistenceStorage")]
internal sealed class EventModulePersistenceStorage
    : BasePersistable<EventModulePersistenceStorage>,
        IEventModulePersistenceStorage
{
    [JsonProperty("eventModulePersistences")]
    private readonly OrderedDictionary<string, BaseEventModulePersistence> m_records = [];

    public BaseEventModulePersistence? Get(string id) => m_records.GetValueOrDefault(id);

    public void Add(BaseEventModulePersistence record)
    {
        if (Get(record.Id)?.GetType() != record.GetType())
            (m_records[record.Id], IsDirty) = (record, true);
    }

    public void MakeDirty(BaseEventModulePersistence record) => IsDirty = true;
}
