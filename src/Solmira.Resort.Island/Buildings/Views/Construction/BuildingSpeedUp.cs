using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Buildings.Views.Construction;

/// <summary>How far a building's running upgrade has come, and the selling of the rest of the wait.</summary>
internal sealed class BuildingSpeedUp
{
    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    public static TimeSpan Total(IBuilding building) =>
        building.Model.HasBuildingUpgrade(building.Level + 1)
            ? TimeSpan.FromSeconds(building.Model.GetBuildingUpgrade(building.Level + 1).DurationInSeconds)
            : TimeSpan.Zero;

    /// <summary>Never negative.</summary>
    public TimeSpan Remaining(IBuilding building) =>
        building.UpgradeTime > m_timeManager.UtcNow ? building.UpgradeTime - m_timeManager.UtcNow : TimeSpan.Zero;

    /// <summary>From 0 to 1.</summary>
    public float Progress(IBuilding building) =>
        Remaining(building) < Total(building) ? 1 - (float)(Remaining(building) / Total(building)) : 0;

    public int Cost(IBuilding building) =>
        m_speedUpManager.Cost(
            SpeedUpType.BUILDING,
            new Duration(seconds: Math.Floor(Remaining(building).TotalSeconds))
        );

    /// <summary>Ends the countdown for a price, unless it is over already. Finishing the upgrade still takes a tap.</summary>
    public bool TryPay(IBuilding building, int cost, string detail, Node button)
    {
        const int GEMS = (int)ItemID.Hard_Currency;
        if (!building.IsCountingDown)
            return false;
        if (m_storageManager.GetItemAmount(GEMS) < cost)
        {
            m_inAppShop.Open();
            return false;
        }
        m_explosionService.DoItemSpentExplosion(new ItemRequirement(GEMS, cost), button);
        m_storageManager.RemoveHardCurrency(cost, ActionType.SpeedUp, AnalyticsOrigin.Building, detail);
        building.ChangeUpgradeTimeTo(DateTime.MinValue);
        return true;
    }
}
