using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Economy.Requirements;

/// <summary>A mixed list. Its items must all be in storage, those of an event that is over too.</summary>
internal sealed class GenericCollectionRequirementChecker(
    List<Requirement> requirements,
    IRequirementAnalyticsInfo analyticsInfo,
    StorageManager storage
) : CollectionRequirementChecker<Requirement>(requirements, analyticsInfo)
{
    protected override string Refusal =>
        "[GenericCollectionRequirementChecker] {Complete} You can't complete these requirements";

    public override bool IsComplete() =>
        IsCompleteItems()
        && Requirements.TrueForAll(one => one is ItemRequirement || m_checkers.Create(one).CanConsume());

    private bool IsCompleteItems() =>
        Requirements.SummedItems().All(item => storage.GetItemAmount(item.ItemId) >= item.Quantity);
}

/// <summary>A list of items alone, in which those of an event that is not running count as met.</summary>
internal sealed class ItemRequirementCollectionChecker(
    List<ItemRequirement> requirements,
    IRequirementAnalyticsInfo analyticsInfo
) : CollectionRequirementChecker<ItemRequirement>(requirements, analyticsInfo)
{
    protected override string Refusal =>
        "[ItemRequirementCollectionChecker] {Complete} You do not have sufficiente items";

    public override bool IsComplete() => Requirements.SummedItems().All(item => m_checkers.Create(item).CanConsume());
}
