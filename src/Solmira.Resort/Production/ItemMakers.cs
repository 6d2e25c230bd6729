using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Production;

/// <inheritdoc cref="IItemMakers"/>
internal sealed class ItemMakers(
    GameFactoryManager factories,
    GameFactoryService production,
    BuildingService buildings,
    Signpost signpost,
    ScreenManager screens,
    I18N i18N
) : IItemMakers
{
    public string? MakerOf(IItem item) =>
        factories.FindProducer(job => job.GetItemRewardList().Exists(reward => reward.ItemId == item.Id))
            is { } producer
        && buildings.GetBuildingModel(producer.Id) is { } model
            ? WithWay(
                model,
                CountReady(item, producer) is > 0 and var ready
                    ? i18N.Get("screen.tooltip.maker.ready", $"{ready:N0}", model.Name)
                    : i18N.Get("screen.tooltip.maker.source", model.Name)
            )
            : null;

    private int CountReady(IItem item, IGameFactoryData producer) =>
        factories
            .GetGameFactories()
            .FindAll(factory => factory.GameFactoryData == producer)
            .Select(factory => factories.GetPlayerFactory(factory.BuildingId))
            .OfType<IPlayerFactory>()
            .SelectMany(factory => production.GetWaitingProducts(factory, factories.IsWorkShopData(producer)))
            .Where(product => product.ItemId == item.Id)
            .Sum(product => product.Quantity);

    private string WithWay(IBuildingModel model, string name)
    {
        // Arrows lead from room to room, and the map stays behind.
        var place = screens.ScreensStack.OfType<IBuildingScreen>().LastOrDefault()?.BuildingModelKey;
        return place == model.Key
            ? i18N.Get("screen.tooltip.maker.here", name)
            : signpost.WithWay(name, model.Key, place);
    }
}
