using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups.Observatory;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Neighborhoods.Unlocking;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>Chooses among the buildings of one model.</summary>
file static class Sites
{
    public static List<BuildingView> ViewsOf(this BuildingService buildings, string modelKey) =>
        [.. buildings.BuildingViews.Where(view => view.ModelKey == modelKey)];

    /// <summary>The first on which work towards a level can begin, or else the last.</summary>
    public static BuildingView? NextToRaise(this List<BuildingView> views, int level) =>
        views.Find(view => view.Building is { IsUpgrading: false } idle && idle.Level < level) ?? views.LastOrDefault();
}

internal sealed class UnlockBuildingGoTo : GoTo<UnlockBuildingGoal>
{
    public override void ExecuteGoTo() =>
        ApproachOrShop(m_buildingService.GetBuildingView(Goal.BuildingKey), Goal.BuildingModel);
}

internal sealed class RepairBuildingGoTo : GoTo<RepairBuildingGoal>
{
    public override void ExecuteGoTo() =>
        ApproachOrShop(m_buildingService.ViewsOf(Goal.BuildingKey).NextToRaise(Goal.P2AsInt), Goal.BuildingModel);
}

/// <summary>A storage is enlarged in the barn.</summary>
internal sealed class PutBuildingToRepairGoTo : GoTo<PutBuildingToRepairGoal>
{
    private bool IsStorage => Goal.BuildingModel.Type == BuildingType.Storage;

    public override void ExecuteGoTo()
    {
        var key = IsStorage ? FeatureBuildings.STORAGE_KEY : Goal.BuildingKey;
        if (m_buildingService.ViewsOf(key).NextToRaise(1) is { } view)
            Approach(view);
        else
            ShowFullDialog(HELP + "put_building_to_repair");
    }

    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        if (IsStorage)
            ShowMiniDialog(HELP + "enlarge_storage", HintPlaces.Storage);
    }
}

internal sealed class HaveBuildingModelGoTo : GoTo<HaveBuildingModelGoal>
{
    public override void ExecuteGoTo()
    {
        var unfinished = m_buildingService.ViewsOf(Goal.BuildingKey).FindAll(view => view.Building?.Level < 1);
        if (unfinished.NextToRaise(1) is { } site)
            MoveAndClickOnBuilding(site);
        else
            OpenShopOn(Goal.BuildingModel);
    }
}

/// <summary>Opens the building's own screen, and the upgrade over it. The barn stands for both storages.</summary>
internal sealed class UpgradeBuildingGoTo : GoTo<UpgradeBuildingGoal>
{
    private const float UPGRADE_SCREEN_DELAY = 0.5f;

    private bool IsStorage => Goal.BuildingModel.Type == BuildingType.Storage;

    public override void ExecuteGoTo()
    {
        var key = IsStorage ? FeatureBuildings.STORAGE_KEY : Goal.BuildingKey;
        if (m_buildingService.GetBuildingView(key) is { } view)
            Approach(view);
        else
            Log.Error($"Building not found: {Goal.Key}");
    }

    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        var building = IsStorage
            ? m_buildingService.FetchFirstBuildingByModelKey(Goal.BuildingKey)
            : buildingView.Building!;
        Tween.After(UPGRADE_SCREEN_DELAY, () => ShowUpgrade(building)).Unscaled();
    }

    private void ShowUpgrade(IBuilding building)
    {
        // The tap may have found the work under way, or have finished it.
        if (building.IsUpgrading || Goal.IsCompleted || !building.HasUpgrade())
            return;
        m_screenManager
            .GetScreen<UpgradeBuildingScreen>()
            .Show(new(building, IsStorage ? RefreshStorage : null, startUpgradeAutomatically: true, IsStorage));
    }

    private void RefreshStorage() => m_screenManager.GetScreen<StorageScreen>().Refresh();
}

/// <summary>Opens the observatory, at the goal's building or lane if the player has it.</summary>
internal abstract class PowerupGoTo<TGoal> : GoTo<TGoal>
    where TGoal : PowerupGoal
{
    [Inject]
    private readonly TechnologyCenterScreenController.Factory m_technologyCenter = null!;

    public override void ExecuteGoTo()
    {
        if (Goal.Place is not null && m_buildingService.GetBuilding(Goal.BuildingKey) is not null)
            m_technologyCenter.OpenAt(Goal.BuildingModel, laneKey: Goal.CargoShipLane);
        else if (!m_screenManager.IsShown<TechnologyCenterScreen>())
            m_technologyCenter.Open();
    }
}

internal sealed class DoAnyUpgradeGoTo : PowerupGoTo<DoAnyUpgradeGoal>;

internal sealed class DoAnyUpgradeInSpecificBuildingGoTo : PowerupGoTo<DoAnyUpgradeInSpecificBuildingGoal>;

internal sealed class DoSpecificUpgradeInAnyBuildingGoTo : PowerupGoTo<DoSpecificUpgradeInAnyBuildingGoal>;

internal sealed class DoSpecificUpgradeInSpecificBuildingGoTo : PowerupGoTo<DoSpecificUpgradeInSpecificBuildingGoal>;

internal sealed class HaveBuildingLevelGoTo : PowerupGoTo<HaveBuildingLevelGoal>;

internal sealed class UnlockNeighborhoodGoTo : GoTo<UnlockNeighborhoodGoal>
{
    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    public override void ExecuteGoTo()
    {
        if (Goal.NeighborhoodModel is { } land)
            m_cameraManager.MoveAndZoom(
                m_neighborhoodService.GetNeighborhoodCenter(land.Id),
                CameraZoom.Far,
                () => m_screenManager.GetScreen<NeighborhoodScreen>().Show(new NeighborhoodScreenController(land)),
                CameraTweenSpeed.Slow
            );
    }
}

internal sealed class BuyDecorationGoTo : GoTo<BuyDecorationGoal>
{
    public override void ExecuteGoTo() => OpenShop(ShopItemCategory.Decorations);
}
