using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Events;

/// <inheritdoc cref="IEventManager"/>
internal sealed partial class EventManager : IEventManager, IInitializable, IDisposable
{
    private const float LoopThreshold = 0.5f;

    [Inject]
    private readonly IEventFactory m_eventFactory = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IEventSystemStateProvider m_eventSystemStateProvider = null!;

    [Inject]
    private readonly EventPersistence m_eventPersistence = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly ILoadingManager m_loadingManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly List<IEvent> m_events = [];

    // Those whose finish is still to be told.
    private readonly List<IEvent> m_activeEvents = [];
    private Routine? m_loop;

    public event Action<IEvent>? OnEventStarted;
    public event Action<IEvent>? OnEventFinished;
    public event Action<IEventModule>? OnEventModuleActivated;
    public event Action<IEventModule>? OnEventModuleDeactivated;

    public List<string> UncollectedEvents => m_eventPersistence.UncollectedEvents;

    private DateTime Now => m_timeManager.UtcNow;

    public void Initialize()
    {
        m_signalBus.Subscribe<OnEndLoadingSignal>(OnEndLoading);
        m_signalBus.Subscribe<OnStorageAddItemSignal>(OnStorageAddItem);
    }

    public void Dispose() => m_loop?.Stop();

    public void RemoveCollectedEvent(string instanceId) => m_eventPersistence.RemoveEvent(instanceId);

    public bool WasClosed(string instanceId) => m_eventPersistence.WasClosed(instanceId);

    public void RegisterEvent(string eventInstanceId, string eventDataId, DateRange dateRange, bool isOnline)
    {
        if (IsRegistered(eventInstanceId))
        {
            Log.Exception(
                new ArgumentException(
                    $"Event with instance id of '{eventInstanceId}' is already registered.",
                    nameof(eventInstanceId)
                )
            );
            return;
        }
        var made = m_eventFactory.Create(eventInstanceId, eventDataId, dateRange, isOnline);
        m_events.Add(made);

        // One that has ended meanwhile gets its finish without a start.
        if (dateRange.End <= Now && !IsOnFirstEvent(made))
            m_activeEvents.Add(made);
    }

    public void UnregisterEvent(string instanceId) => m_events.RemoveAll(one => one.InstanceId == instanceId);

    private static void DispatchSafely<T>(Action<T>? subscribers, T subject)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers))
            Log.Guard(subject, subscriber);
    }

    private void OnEndLoading()
    {
        if (m_loadingManager.IsLoaded)
            m_loop ??= Coroutiner.DoCoroutine(UpdateEvents());
    }

    private IEnumerator<Wait> UpdateEvents()
    {
        while (true)
        {
            yield return Wait.Seconds(LoopThreshold);
            m_events.FindAll(ShouldStart).ForEach(Start);
            m_activeEvents.FindAll(ShouldFinish).ForEach(Finish);
        }
    }

    private bool ShouldStart(IEvent one) =>
        one.DateRange.IsTimeInBetween(Now) && !m_activeEvents.Contains(one) && CanShowEvent(one);

    private bool ShouldFinish(IEvent one) => !m_events.Contains(one) || one.DateRange.End <= Now || IsOnFirstEvent(one);

    private void Start(IEvent started)
    {
        m_activeEvents.Add(started);
        DispatchSafely(OnEventStarted, started);
        foreach (var module in started.Modules)
        {
            Log.Guard(module.OnActivated);
            DispatchSafely(OnEventModuleActivated, module);
        }
    }

    private void Finish(IEvent finished)
    {
        m_activeEvents.Remove(finished);
        foreach (var module in finished.Modules)
        {
            Log.Guard(module.OnDeactivated);
            DispatchSafely(OnEventModuleDeactivated, module);
        }
        DispatchSafely(OnEventFinished, finished);
    }

    private bool CanShowEvent(IEvent one) =>
        (!one.IsOnline || m_eventSystemStateProvider.IsEventSystemUnlocked()) && !IsOnFirstEvent(one);

    /// <summary>While the starter event runs, it keeps all others away.</summary>
    private bool IsOnFirstEvent(IEvent one)
    {
        var starter = m_settings.Get("Event", "starter_event", "");
        return one.Data.Id != starter
            && m_events.Exists(other => other.Data.Id == starter && other.DateRange.IsTimeInBetween(Now));
    }

    private void OnStorageAddItem(OnStorageAddItemSignal signal)
    {
        if (
            signal.Item.EventId is { Length: > 0 } id
            && m_activeEvents.Find(one => one.Data.Id.Contains(id)) is { } source
        )
            m_eventPersistence.AddEvent(source.InstanceId);
    }
}
