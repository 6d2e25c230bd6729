namespace Solmira.Resort.Events.Modules;

/// <summary>One thing that an event does.</summary>
internal interface IEventModule
{
    /// <summary>The event's instance id, a full stop and the module's own id.</summary>
    string InstanceId { get; }
    IEventModuleData Data { get; }
    IEventModulePersistence Persistence { get; }

    /// <summary>What the event's icon shows as its currency.</summary>
    IItem? EventItem { get; }
    string? ViewTabName { get; }
    string? Name { get; }
    IEvent Event { get; }

    void SetEvent(IEvent evt);

    void OnActivated();

    void OnDeactivated();

    void OnHUDInteraction();

    bool HasRewardToCollect();

    /// <summary>What is still to be collected.</summary>
    Reward[] CalculateRewards();

    void CollectAllRemainingRewards();

    Reward[] GetAlreadyCollectedRewards();

    /// <summary>The player has closed the event after its end.</summary>
    void OnEventFinished();
}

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
