using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Buildings.Behaviours;

internal class StorageBuildingBehaviour : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => ShowStorage(Building);

    protected StorageScreen ShowStorage(IBuilding storage)
    {
        var barn = m_screenManager.GetScreen<StorageScreen>();
        barn.Show(new StorageScreenController(storage));
        return barn;
    }
}

/// <summary>Stands on the map for the two storages, which have no tiles, and finishes their upgrades.</summary>
internal sealed class StoragePlaceboBuilidingBehaviour : StorageBuildingBehaviour
{
    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    /// <summary>Whether a tap now finishes an upgrade.</summary>
    public bool IsStorageReady => IsReady(FindStorage());

    public override void ShowScreen()
    {
        var storage = FindStorage();
        var isEnlarged = IsReady(storage);
        if (isEnlarged)
        {
            storage.FinishUpgrade();
            m_rewardService.TryClaim(
                new ExperienceReward((int)storage.Model.XpFromBuying),
                new RewardClaimerInfo(Vector2.Zero, ActionType.Upgrade, AnalyticsOrigin.Storage)
            );
            m_announcer.Say(
                $"screen.storage.{storage.ModelKey}.room",
                m_storageManager.GetStorageCapacity(StorageKeys.Kinds[storage.ModelKey][0])
            );
        }
        var barn = ShowStorage(storage);
        if (isEnlarged && storage.ModelKey == StorageKeys.SHED)
            barn.SetActiveTab(StorageItemCategory.Shed);
    }

    private static bool IsReady(IBuilding storage) => storage is { IsUpgradeComplete: true, IsBlocked: false };

    /// <summary>The one that is being upgraded, and the shed before the warehouse.</summary>
    private IBuilding FindStorage()
    {
        var shed = m_buildingService.FetchFirstBuildingByModelKey(StorageKeys.SHED);
        var warehouse = m_buildingService.FetchFirstBuildingByModelKey(StorageKeys.WAREHOUSE);
        return !shed.IsUpgrading && warehouse.IsUpgrading ? warehouse : shed;
    }
}
