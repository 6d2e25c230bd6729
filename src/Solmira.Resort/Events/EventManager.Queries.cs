using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events;

internal sealed partial class EventManager
{
    private const string BUILDING_ICON = "building_key.";

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly IEventDataStorage m_eventDataStorage = null!;

    public IEvent? GetEvent(string instanceId) => m_events.Find(one => one.InstanceId == instanceId);

    public bool IsRegistered(string instanceId) => GetEvent(instanceId) is not null;

    public IEvent[] GetAllEvents() => [.. m_events];

    public IEvent[] GetOnlineEvents() => [.. m_events.Where(one => one.IsOnline)];

    public IEvent[] GetOfflineEvents() => [.. m_events.Where(one => !one.IsOnline)];

    public IEvent[] GetNextEvents(DateTime? time = null) => Showable(dates => dates.Start > (time ?? Now));

    public IEvent[] GetCurrentEvents(DateTime? time = null) => Showable(dates => dates.IsTimeInBetween(time ?? Now));

    public IEvent[] GetPreviousEvents(DateTime? time = null) => Showable(dates => dates.End <= (time ?? Now));

    public bool IsCurrentEvent(string? eventDataId) =>
        !string.IsNullOrEmpty(eventDataId) && Array.Exists(GetCurrentEvents(), one => one.Data.Id == eventDataId);

    public bool HasActiveEventModule<T>(DateTime? time = null) => GetActiveEventModules<T>(time) is not [];

    public T[] GetActiveEventModules<T>(DateTime? time = null) =>
        [.. GetCurrentEvents(time).SelectMany(one => one.GetModules<T>())];

    public bool IsEventExclusiveItemAndTheEventIsRunning(IItem? item) =>
        item is { ItemType: not ItemType.CURRENCY } && IsCurrentEvent(item.EventId);

    public bool IsEventShopItemAndTheEventIsRunning(IShopItem? shopItem) => IsCurrentEvent(shopItem?.EventID);

    public Color GetEventOutlineColor(IItem item) =>
        DataOf(item.EventId)?.GetOutlineColor() ?? EventData.DefaultOutline;

    public Color GetEventOutlineColor(IShopItem shopItem) =>
        DataOf(shopItem.EventID)?.GetOutlineColor() ?? EventData.DefaultOutline;

    public Color GetEventCategoryTextColor(IShopItem shopItem) =>
        DataOf(shopItem.EventID)?.GetShopCategoryTextColor() ?? EventData.DefaultCategoryText;

    public Sprite? GetEventCategoryIcon(IShopItem shopItem)
    {
        var icon = DataOf(shopItem.EventID)?.ShopCategoryIcon ?? "";
        var namesBuilding = icon.Contains(BUILDING_ICON);
        var key = icon.Replace(BUILDING_ICON, "");
        if (!namesBuilding || !m_buildingManager.ModelExists(key))
            key = m_buildingManager.GetBuildingModel(shopItem.BuildingId).Key;
        return m_assetService.GetShopEventCategorySprite(icon, key, namesBuilding);
    }

    private IEventData? DataOf(string? eventDataId) => m_eventDataStorage.GetEventData(eventDataId ?? "");

    private IEvent[] Showable(Func<DateRange, bool> when) =>
        [.. m_events.Where(one => when(one.DateRange) && CanShowEvent(one))];
}
