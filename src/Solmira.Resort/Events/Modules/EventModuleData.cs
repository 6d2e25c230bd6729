using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Modules;

internal abstract class BaseEventModuleData : IEventModuleData
{
    [JsonProperty("id")]
    public string Id { get; init; } = "";

    public abstract Type EntityType { get; }
    public abstract Type PersistenceType { get; }
}

internal abstract class BaseEventModuleData<TModule, TPersistence> : BaseEventModuleData
    where TModule : IEventModule
    where TPersistence : BaseEventModulePersistence
{
    [JsonIgnore]
    public override Type EntityType => typeof(TModule);

    [JsonIgnore]
    public override Type PersistenceType => typeof(TPersistence);
}
