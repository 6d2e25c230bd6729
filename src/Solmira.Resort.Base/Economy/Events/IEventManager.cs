using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Economy.Events;

/// <summary>
/// Starts and finishes timed events, and tells what is running. Queries go by the dates alone, so they may be half a
/// second ahead of the callbacks; without a time they mean now.
/// </summary>
internal interface IEventManager
{
    event Action<IEvent> OnEventStarted;
    event Action<IEvent> OnEventFinished;
    event Action<IEventModule> OnEventModuleActivated;
    event Action<IEventModule> OnEventModuleDeactivated;

    List<string> UncollectedEvents { get; }

    /// <summary>The player has closed it, for good.</summary>
    void RemoveCollectedEvent(string instanceId);

    bool WasClosed(string instanceId);

    IEvent? GetEvent(string instanceId);

    IEvent[] GetAllEvents();

    IEvent[] GetOnlineEvents();

    IEvent[] GetOfflineEvents();

    IEvent[] GetNextEvents(DateTime? time = null);

    IEvent[] GetCurrentEvents(DateTime? time = null);

    IEvent[] GetPreviousEvents(DateTime? time = null);

    /// <param name="eventDataId">The id of a definition, not of an instance.</param>
    bool IsCurrentEvent(string? eventDataId);

    bool HasActiveEventModule<T>(DateTime? time = null);

    T[] GetActiveEventModules<T>(DateTime? time = null);

    bool IsRegistered(string instanceId);

    void RegisterEvent(string eventInstanceId, string eventDataId, DateRange dateRange, bool isOnline);

    /// <summary>If it is running, the next check finishes it.</summary>
    void UnregisterEvent(string instanceId);

    /// <summary>An event's currency does not count.</summary>
    bool IsEventExclusiveItemAndTheEventIsRunning(IItem? item);

    bool IsEventShopItemAndTheEventIsRunning(IShopItem? shopItem);

    Color GetEventOutlineColor(IItem item);

    Color GetEventOutlineColor(IShopItem shopItem);

    Color GetEventCategoryTextColor(IShopItem shopItem);

    /// <summary>What the event's definition names, or else the item's own building.</summary>
    Sprite? GetEventCategoryIcon(IShopItem shopItem);
}
