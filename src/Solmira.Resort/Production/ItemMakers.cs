using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Production;

/// <inheritdoc cref="IItemMakers"/>
internal sealed class ItemMakers(
    GameFactoryManager factories,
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
            ? NameAndWay(model)
            : null;

    private string NameAndWay(IBuildingModel model)
    {
        if (screens.ScreensStack.Any(screen => screen is IProducerRoom room && room.BuildingModelKey == model.Key))
            return i18N.Get("screen.tooltip.maker.here", model.Name);
        if (buildings.GetBuildingView(model.Key) is not { } view)
            return model.Name;
        var map = cameras.MainCamera.View;
        var offset = view.Node.Position - map.Center;
        var eighth = (int)MathF.Round(MathF.Atan2(offset.Y, offset.X) / MathF.Tau * s_ways.Length);
        var isNear = Rect.Around(default, map.Size / 2).Contains(offset);
        var way = isNear ? "near" : s_ways[(eighth + s_ways.Length) % s_ways.Length];
        return i18N.Get($"screen.tooltip.maker.{way}", model.Name);
    }
}
