namespace Solmira.Resort.Economy.Events;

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

/// <summary>A row of a module table. It names the classes of its module and of that module's saved record.</summary>
internal interface IEventModuleData
{
    string Id { get; }
    Type EntityType { get; }
    Type PersistenceType { get; }
}

/// <summary>One module's progress in one run of an event.</summary>
internal interface IEventModulePersistence
{
    string Id { get; }
}
