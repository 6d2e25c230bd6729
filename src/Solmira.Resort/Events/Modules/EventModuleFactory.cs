using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Modules;

internal interface IEventModuleFactory
{
    IEventModule Create(string eventInstanceId, IEventModuleData data);
}

/// <summary>Makes a module around its saved record, so that an event goes on from where it was after a restart.</summary>
internal sealed class EventModuleFactory(TavishInstantiator instantiator, IEventModulePersistenceStorage records)
    : IEventModuleFactory
{
    public IEventModule Create(string eventInstanceId, IEventModuleData data)
    {
        var id = $"{eventInstanceId}.{data.Id}";
        if (records.Get(id) is not { } record || record.GetType() != data.PersistenceType)
        {
            record = (BaseEventModulePersistence)instantiator.Create(data.PersistenceType);
            record.Id = id;
            records.Add(record);
        }
        return (IEventModule)instantiator.Create(data.EntityType, id, data, record);
    }
}
