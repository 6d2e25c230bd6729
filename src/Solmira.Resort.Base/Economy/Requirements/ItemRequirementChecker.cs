using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Economy.Requirements;

/// <summary>Takes items from storage. An item of an event that is not running counts as met, and is never taken.</summary>
internal sealed class ItemRequirementChecker(
    ItemRequirement requirement,
    StorageManager storage,
    IItemManager items,
    IEventManager events
) : RequirementChecker<ItemRequirement>(requirement)
{
    private IRequirementAnalyticsInfo m_info = RequirementAnalyticsInfo.None;

    public void SetRequirementAnalyticsInfo(IRequirementAnalyticsInfo? info) =>
        m_info = info ?? RequirementAnalyticsInfo.None;

    public override bool CanConsume() =>
        IsOutOfSeason("IsComplete") || storage.GetItemAmount(Requirement.ItemId) >= Requirement.Quantity;

    public override void Consume(Action? callback)
    {
        if (!CanConsume())
        {
            Log.Error("[ItemRequirementChecker] {Complete} You do not have sufficient items");
            return;
        }
        if (IsOutOfSeason("Complete"))
            return;
        storage.RemoveItem(
            Requirement.ItemId,
            Requirement.Quantity,
            m_info.RequirementAnalyticsItemType,
            m_info.RequirementAnalyticsItemId,
            m_info.DetailedOrigin
        );
        callback?.Invoke();
    }

    private bool IsOutOfSeason(string operation)
    {
        if (
            items.FindItem(Requirement.ItemId) is not { EventId: { Length: > 0 } eventId }
            || events.IsCurrentEvent(eventId)
        )
            return false;
        Log.Warning($"[ItemRequirementChecker][{operation}] The item {Requirement.ItemId} belongs to event {eventId}");
        return true;
    }
}
