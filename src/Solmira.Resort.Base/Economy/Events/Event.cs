namespace Solmira.Resort.Economy.Events;

internal readonly record struct DateRange(DateTime Start, DateTime End)
{
    public bool IsTimeInBetween(DateTime time) => Start <= time && time < End;
}

/// <summary>One run of an event: a definition, its dates and modules of its own.</summary>
internal interface IEvent
{
    /// <summary>Not the id of its definition, which items name.</summary>
    string InstanceId { get; }
    DateRange DateRange { get; }
    bool IsOnline { get; }
    IEventData Data { get; }
    IReadOnlyList<IEventModule> Modules { get; }

    bool HasModule<T>();

    T[] GetModules<T>();

    bool HasModule(Type? kind);

    IEventModule[] GetModules(Type? kind);

    /// <summary>The player has tapped its icon.</summary>
    void OnHUDInteraction();

    bool HasRewardToCollect();

    Reward[] CalculateRewards();

    IEventModule? GetFirstModuleWithRewards();

    /// <summary>The player has closed it after its end.</summary>
    void OnEventFinished();
}

internal sealed class Event(
    string instanceId,
    DateRange dateRange,
    IEventData data,
    IEventModule[] modules,
    bool isOnline
) : IEvent
{
    public string InstanceId => instanceId;
    public DateRange DateRange => dateRange;
    public bool IsOnline => isOnline;
    public IEventData Data => data;
    public IReadOnlyList<IEventModule> Modules => modules;

    public bool HasModule<T>() => Array.Exists(modules, module => module is T);

    public T[] GetModules<T>() => [.. modules.OfType<T>()];

    public bool HasModule(Type? kind) => GetModules(kind) is not [];

    public IEventModule[] GetModules(Type? kind) => kind is null ? [] : Array.FindAll(modules, kind.IsInstanceOfType);

    public void OnHUDInteraction() => Array.ForEach(modules, module => module.OnHUDInteraction());

    public bool HasRewardToCollect() => GetFirstModuleWithRewards() is not null;

    public Reward[] CalculateRewards() => [.. modules.SelectMany(module => module.CalculateRewards())];

    public IEventModule? GetFirstModuleWithRewards() => Array.Find(modules, module => module.HasRewardToCollect());

    public void OnEventFinished() => Array.ForEach(modules, module => module.OnEventFinished());
}
