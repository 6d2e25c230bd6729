using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings.Notifications;

/// <summary>The balloons of the buildings that have one. A house needs none once it is open.</summary>
internal sealed class BuildingBalloons : IBuildingExtras
{
    public Node? BalloonFor(IBuilding building) =>
        building.Model switch
        {
            { Key: FeatureBuildings.STORAGE_KEY } => new StorageNotification().Template(),
            { Key: FeatureBuildings.RECEPTION_KEY } => new FunctionalityRalatedNotification().Template(
                "resort/icons/calendar"
            ),
            { Key: FeatureBuildings.CARGO_SHIP_KEY } => new FunctionalityRalatedNotification().Template(
                "resort/icons/cargo"
            ),
            { Key: FeatureBuildings.TRADING_POST_KEY } => new FunctionalityRalatedNotification().Template(
                "resort/icons/trade"
            ),
            { Type: BuildingType.Technology_Center } => new TechnologyCenterUpgradeNotification().Template(),
            { Type: BuildingType.Attraction } or { IsProducer: true } => new AttractionBalloonNotification().Template(
                BuildingBalloon.HAMMER_ICON
            ),
            { Type: BuildingType.Housing } when building.IsLocked => new AttractionBalloonNotification().Template(
                BuildingBalloon.HAMMER_ICON
            ),
            _ => null,
        };
}
