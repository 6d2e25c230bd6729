using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Buildings.Upgrading;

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
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    /// <summary>Never negative.</summary>
    public TimeSpan Remaining(IBuilding building) =>
        building.UpgradeTime > m_timeManager.UtcNow ? building.UpgradeTime - m_timeManager.UtcNow : TimeSpan.Zero;

    /// <summary>From 0 to 1.</summary>
    public float Progress(IBuilding building) =>
        building.Model.HasBuildingUpgrade(building.Level + 1)
        && building.Model.GetBuildingUpgrade(building.Level + 1).DurationInSeconds is > 0 and var duration
            ? MathX.Clamp01(1 - (float)Remaining(building).TotalSeconds / duration)
            : 1;

    public int Cost(IBuilding building) =>
        m_speedUpManager.Cost(SpeedUpType.BUILDING, new Duration(seconds: Math.Floor(Remaining(building).TotalSeconds)));

    /// <summary>Tells the player if the gems do not suffice.</summary>
    public bool CheckPurse(int cost)
    {
        if (m_storageManager.GetItemAmount((int)ItemID.Hard_Currency) >= cost)
            return true;
        m_floatingTexts.Create(new FloatingText.Data(m_i18N.Get("floating_text.speed_up_too_dear")));
        return false;
    }

    /// <summary>Ends the countdown for a price, unless it is over already. Finishing the upgrade still takes a tap.</summary>
    public bool TryPay(IBuilding building, int cost, string detail, Node button)
    {
        if (building is not { IsUpgrading: true, IsUpgradeComplete: false } || !CheckPurse(cost))
            return false;
        m_storageManager.RemoveHardCurrency(cost, ActionType.SpeedUp, AnalyticsOrigin.Building, detail);
        building.ChangeUpgradeTimeTo(DateTime.MinValue);
        return true;
    }
}
