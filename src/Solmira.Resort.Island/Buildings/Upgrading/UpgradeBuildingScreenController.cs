using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Buildings.Upgrading;

/// <param name="startUpgradeAutomatically">False when the callback does all that the button is for.</param>
/// <param name="isUpgradeMode">For a storage; any other building is shown as a restoration in stages.</param>
internal sealed class UpgradeBuildingScreenController(
    IBuilding building,
    Action? onUpgradeSuccessCallback,
    bool startUpgradeAutomatically,
    bool isUpgradeMode
) : IScreenController
{
    public IBuilding Building { get; set; } = building;
    public Action? OnUpgradeSuccessCallback => onUpgradeSuccessCallback;
    public bool StartUpgradeAutomatically => startUpgradeAutomatically;
    public bool IsUpgradeMode { get; set; } = isUpgradeMode;

    public string BuildingKey => Building.ModelKey;
    public int BuildingLevel => Building.Level;
    public bool CanUpgrade => Building.CanUpgrade();
    public BuildingType BuildingType => Building.Model.Type;
    public int BuildingModelId => Building.Model.Id;
    public List<Requirement> BuildingRequirements => Building.CurrentUpgradeRequirements ?? [];

    /// <summary>The items that the next level brings.</summary>
    public IEnumerable<ItemReward> Gifts => Rewards.OfType<ItemReward>();

    /// <summary>The experience that the next level brings, beside that for opening a building.</summary>
    public int Experience => Rewards.OfType<ExperienceReward>().Sum(static reward => reward.Quantity);

    private IEnumerable<Reward> Rewards =>
        Building.HasUpgrade() ? Building.Model.GetBuildingUpgrade(BuildingLevel + 1).Rewards : [];

    public List<ItemRequirement> GetItemRequirements() => [.. BuildingRequirements.OfType<ItemRequirement>()];

    public void Upgrade()
    {
        if (StartUpgradeAutomatically)
            Building.StartUpgrade();
        OnUpgradeSuccessCallback?.Invoke();
    }
}
