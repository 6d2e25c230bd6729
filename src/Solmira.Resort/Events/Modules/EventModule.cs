using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Modules;

internal abstract class BaseEventModule<TEventModuleData, TEventModulePersistence>(
    string instanceId,
    TEventModuleData data,
    TEventModulePersistence persistence
) : IEventModule
    where TEventModuleData : IEventModuleData
    where TEventModulePersistence : IEventModulePersistence
{
    public string InstanceId => instanceId;
    public TEventModuleData Data => data;
    public TEventModulePersistence Persistence => persistence;
    public IEvent Event { get; private set; } = null!;
    public virtual IItem? EventItem => null;
    public virtual string? ViewTabName => null;
    public virtual string? Name => null;

    IEventModuleData IEventModule.Data => data;
    IEventModulePersistence IEventModule.Persistence => persistence;

    public void SetEvent(IEvent evt) => Event = evt;

    public virtual void OnActivated() { }

    public virtual void OnDeactivated() { }

    public virtual void OnHUDInteraction() { }

    public virtual bool HasRewardToCollect() => false;

    public virtual Reward[] CalculateRewards() => [];

    public virtual void CollectAllRemainingRewards() { }

    public virtual Reward[] GetAlreadyCollectedRewards() => [];

    public virtual void OnEventFinished() { }
}
