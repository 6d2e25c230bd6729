using Solmira.Resort.Buildings;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Production;

/// <inheritdoc cref="IItemMakers"/>
internal sealed class ItemMakers(GameFactoryManager factories, BuildingService buildings) : IItemMakers
{
    public string? MakerOf(IItem item) =>
        factories.FindProducer(job => job.GetItemRewardList().Exists(reward => reward.ItemId == item.Id))
            is { } producer
            ? buildings.GetBuildingModel(producer.Id)?.Name
            : null;
}
