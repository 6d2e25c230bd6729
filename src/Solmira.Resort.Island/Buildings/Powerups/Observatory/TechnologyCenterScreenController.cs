using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

/// <summary>Says what the observatory lists, and leads from it to a building.</summary>
internal sealed class TechnologyCenterScreenController(
    BuildingPowerupManager powerupManager,
    BuildingPowerupUpgradeService upgradeService,
    IBuildingManager buildingManager,
    ScreenManager screenManager,
    CameraManager cameraManager,
    Announcer announcer
) : IScreenController
{
    /// <summary>One for each model that the player has or could have, in the table's order; for the harbour, one a lane.</summary>
    public IEnumerable<TechnologyCenterUpgradeBuildViewInfo> GetRows()
    {
        var (owned, unbought) = (
            upgradeService.GetBuildingsAvailableToPowerUp(),
            upgradeService.GetUnBoughtBuildings()
        );
        foreach (var model in powerupManager.GetUpgradableBuildingOrder())
            if (BuildingPowerupUpgradeService.IsBuildWithLanes(model))
                foreach (var lane in upgradeService.Lanes)
                    yield return new(model, lane.Index, IsUnbought: !lane.IsUnlocked);
            else if (owned.ContainsKey(model.Key) || unbought.ContainsKey(model.Key))
                yield return new(model, BuildingPowerupManager.NO_LANE, IsUnbought: !owned.ContainsKey(model.Key));
    }

    public void InspectBuilding(IBuildingModel model)
    {
        screenManager.CloseAllScreens();
        if (buildingManager.GetBuildings(model.Key).Find(copy => copy.View is not null) is { View: { } view } building)
            cameraManager.MoveAndZoom(
                view.CenterBuildingView(),
                CameraZoom.Near,
                () => OpenScreen(building),
                CameraTweenSpeed.Slow
            );
        else
            announcer.Refuse("floating_text.place_building_on_map");
    }

    private static void OpenScreen(IBuilding building) => building.Behaviour.OnViewClick(Vector2.Zero);

    /// <summary>The ways into the observatory.</summary>
    public sealed class Factory(ScreenManager screenManager, Container container)
    {
        private TechnologyCenterScreen Screen => screenManager.GetScreen<TechnologyCenterScreen>();

        public void Open() => Screen.Show(container.Create<TechnologyCenterScreenController>());

        /// <summary>Opens it with the list sliding to a building or lane, unless it is open.</summary>
        public void OpenAt(IBuildingModel model, int lane = BuildingPowerupManager.NO_LANE, string? laneKey = null)
        {
            if (Screen.IsShown())
                return;
            Open();
            Screen.OpenWithScrollSlide(model, lane, laneKey);
        }
    }
}
