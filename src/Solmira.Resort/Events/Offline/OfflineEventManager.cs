using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Offline;

/// <summary>Keeps the events that the device has started by itself, so that they go on after a restart.</summary>
internal interface IOfflineEventManager
{
    void LoadSavedEvents();

    void Add(string eventId, DateRange dateRange, bool isDebug);

    void Remove(string eventInstanceId);

    void Clear();

    void PrintAll();
}

internal sealed class OfflineEventManager(OfflineEventPersistence persistence) : IOfflineEventManager
{
    /// <summary>Shorter than any id of the backend's.</summary>
    private const int ID_LENGTH = 5;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    private List<OfflineEventData> Saved => persistence.Events;

    public void LoadSavedEvents()
    {
        foreach (var record in Saved)
            if (record.ReadDates() is { } dates)
                m_eventManager.RegisterEvent(record.InstanceId, record.EventId, dates, isOnline: false);
    }

    public void Add(string eventId, DateRange dateRange, bool isDebug)
    {
        var id = Guid.NewGuid().ToString()[..ID_LENGTH];
        m_eventManager.RegisterEvent(id, eventId, dateRange, isOnline: false);
        Saved.Add(
            new()
            {
                InstanceId = id,
                EventId = eventId,
                IsDebug = $"{isDebug}",
                StartDate = $"{dateRange.Start}",
                EndDate = $"{dateRange.End}",
            }
        );
        persistence.IsDirty = true;
    }

    public void Remove(string eventInstanceId)
    {
        var index = Saved.FindIndex(record => record.InstanceId == eventInstanceId);
        if (index < 0)
            return;
        Saved[index] = Saved[^1];
        Saved.RemoveAt(Saved.Count - 1);
        persistence.IsDirty = true;
        m_eventManager.UnregisterEvent(eventInstanceId);
    }

    public void Clear()
    {
        Saved.ForEach(record => m_eventManager.UnregisterEvent(record.InstanceId));
        Saved.Clear();
        persistence.IsDirty = true;
    }

    public void PrintAll() =>
        Log.Info(
            string.Join(
                '\n',
                [
                    "--------------- Events ---------------",
                    .. Saved.Select(record => $"*{record}"),
                    "--------------------------------------",
                ]
            )
        );
}
