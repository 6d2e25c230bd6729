using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>A step has been bought.</summary>
/// <param name="Multiplier">The value of that one step.</param>
/// <param name="Level">The overall level before it.</param>
/// <param name="BuildingKey">The model's key, or the lane's.</param>
/// <param name="CurrentBuildingStage">The overall level after it.</param>
internal sealed record OnBuildingPowerupUpgradeSignal(
    IBuildingModel Building,
    PowerupType PowerupType,
    float Multiplier,
    int Lane,
    int Level,
    string BuildingKey,
    int CurrentBuildingStage,
    int TotalStages,
    bool CouponUsed
)
{
    public string UpgradeType => PowerupType.ToString();
}

internal sealed record OnTechnologyCenterUpgradeSelectedSignal;

internal sealed record OnSelectedBuildingUpgradeViewClickedSignal;
