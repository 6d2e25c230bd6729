using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>
/// Gives the player what the next level of a building costs, if they lack it. Nothing calls this yet.
/// </summary>
internal sealed class ValidateBuildingRequirementsTutorialStep(string buildingKey) : TutorialStep
{
    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    protected override void OnStart()
    {
        if (m_buildingService.GetBuildingView(buildingKey)?.Building is not { } building)
        {
            GiveUp($"The building \"{buildingKey}\" to pay for is not on the map");
            return;
        }
        m_storageManager.Provide(
            building.CurrentUpgradeRequirements ?? [],
            AnalyticsOrigin.Building,
            $"BuildingKey: {buildingKey}"
        );
        CompleteStep();
    }
}
