using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Production;

/// <inheritdoc cref="IItemMakers"/>
internal sealed class ItemMakers(
    GameFactoryManager factories,
    GameFactoryService production,
    BuildingService buildings,
    CameraManager cameras,
    ScreenManager screens,
    I18N i18N
) : IItemMakers
{
    /// <summary>From the right, against the clock.</summary>
    private static readonly string[] s_ways =
    [
        "east",
        "north_east",
        "north",
        "north_west",
        "west",
        "south_west",
        "south",
        "south_east",
    ];

    public string? MakerOf(IItem item) =>
        factories.FindProducer(job => job.GetItemRewardList().Exists(reward => reward.ItemId == item.Id))
            is { } producer
        && buildings.GetBuildingModel(producer.Id) is { } model
            ? WithWay(model, CountReady(item, producer) is > 0 and var ready ? Ready(ready, model) : model.Name)
            : null;

    private string Ready(int amount, IBuildingModel model) =>
        i18N.Get("screen.tooltip.maker.ready", $"{amount:N0}", model.Name);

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
        var room = screens.ScreensStack.OfType<IProducerRoom>().LastOrDefault();
        if (room?.BuildingModelKey == model.Key)
            return i18N.Get("screen.tooltip.maker.here", name);
        if (buildings.GetBuildingView(model.Key) is not { } view)
            return name;
        var map = cameras.MainCamera.View;
        // The arrows lead from room to room, and the map stays behind.
        var here = room is null ? null : buildings.GetBuildingView(room.BuildingModelKey);
        var offset = view.Node.Position - (here?.Node.Position ?? map.Center);
        var eighth = (int)MathF.Round(MathF.Atan2(offset.Y, offset.X) / MathF.Tau * s_ways.Length);
        var isNear = Rect.Around(default, map.Size / 2).Contains(offset);
        var way = isNear ? "near" : s_ways[(eighth + s_ways.Length) % s_ways.Length];
        return i18N.Get($"screen.tooltip.maker.{way}", name);
    }
}
