using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Has the ribbon round a building cut. One that is finished already needs no click.</summary>
internal sealed class FinishBuildingConstructionTutorialStep(string buildingKey) : SelectBuildingTutorialStep
{
    protected override void OnStart()
    {
        CompleteOn<OnBuildingClickedSignal>(static _ => true);
        if (m_buildingService.FindSite(buildingKey) is not { Building: { } building } view)
            GiveUp("Building on tutorial step was not found");
        else if (IsFinished(building))
            CompleteStep();
        else
            Select(view);
    }

    private bool IsFinished(IBuilding building) =>
        building.Model.Type switch
        {
            BuildingType.Factory => !building.IsUpgrading,
            BuildingType.Attraction => !building.IsUpgrading || m_screenManager.IsShown<UpgradeBuildingScreen>(),
            _ => false,
        };
}
