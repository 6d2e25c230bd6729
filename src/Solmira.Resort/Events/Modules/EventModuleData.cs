using Newtonsoft.Json;

namespace Solmira.Resort.Events.Modules;

/// <summary>A row of a module table. It names the classes of its module and of that module's saved record.</summary>
internal interface IEventModuleData
{
    string Id { get; }
    Type EntityType { get; }
    Type PersistenceType { get; }
}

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
