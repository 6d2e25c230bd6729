using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Trade;

/// <summary>A part of a deal that is handed over by itself.</summary>
[StoredAs("IDealRequirement")]
internal interface IDealRequirement
{
    int ItemId { get; }
    int Quantity { get; }
    bool IsDone { get; }
    bool CanDeliver { get; }

    /// <summary>Checks nothing: offer it only for a part that can be delivered and is not done.</summary>
    void Deliver();

    void FreeDelivery();
}

internal static class DealRequirements
{
    /// <summary>How many can be delivered one after the other: several may ask for the same goods.</summary>
    public static int CountDeliverable(this IEnumerable<IDealRequirement> requirements, StorageManager storage) =>
        requirements
            .Where(requirement => !requirement.IsDone)
            .GroupBy(requirement => requirement.ItemId, requirement => requirement.Quantity)
            .Sum(quantities =>
            {
                var stock = storage.GetItemAmount(quantities.Key);
                return quantities.Order().TakeWhile(quantity => (stock -= quantity) >= 0).Count();
            });
}

/// <summary>One of a ship's boxes.</summary>
[StoredAs("ICargoShipDealRequirement")]
internal interface ICargoShipDealRequirement : IDealRequirement;

/// <summary>A ship's box, or a party's crate.</summary>
[StoredAs("DealItemRequirement")]
[JsonObject(MemberSerialization.OptIn)]
internal sealed class DealItemRequirement : ICargoShipDealRequirement
{
    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [JsonProperty("requirementAnalyticsItemId")]
    private AnalyticsOrigin m_requirementAnalyticsItemId;

    [JsonProperty("item_requirement")]
    public ItemRequirement ItemRequirement { get; private set; } = new();

    [JsonProperty("is_done")]
    public bool IsDone { get; private set; }

    public int ItemId => ItemRequirement.ItemId;
    public int Quantity => ItemRequirement.Quantity;
    public bool CanDeliver => m_requirementService.CanConsume(ItemRequirement);

    public void Deliver()
    {
        var info = new RequirementAnalyticsInfo(ActionType.Produce, m_requirementAnalyticsItemId);
        m_requirementService.Consume(ItemRequirement, info);
        IsDone = true;
    }

    public void FreeDelivery() => IsDone = true;

    internal sealed class Factory : FactoryBase
    {
        public DealItemRequirement Create(Data data)
        {
            var part = Container.Create<DealItemRequirement>();
            (part.ItemRequirement, part.m_requirementAnalyticsItemId) = data;
            return part;
        }

        internal sealed record Data(ItemRequirement ItemRequirement, AnalyticsOrigin RequirementAnalyticsItemId);
    }
}
