using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Has the ribbon round a building cut. One that is finished already needs no click.</summary>
internal sealed class FinishBuildingConstructionTutorialStep(string buildingKey) : TutorialStep<OnBuildingClickedSignal>
{
    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        if (m_buildingService.FindSite(buildingKey) is not { Building: { } building } view)
            GiveUp("Building on tutorial step was not found");
        else if (IsFinished(building))
            ForceComplete();
        else
            Run(SelectWhenReady(view));
    }

    private bool IsFinished(IBuilding building) =>
        building.Model.Type switch
        {
            BuildingType.Factory => !building.IsUpgrading,
            BuildingType.Attraction => !building.IsUpgrading || m_screenManager.IsShown<UpgradeBuildingScreen>(),
            _ => false,
        };

    // A building that still falls into place takes no click.
    private IEnumerator<Wait> SelectWhenReady(BuildingView view)
    {
        yield return Wait.Until(view.CanViewClick);
        PointOut(MapPointing.DownTo(view.Node));
        OnLeaving(view.HoldStill());
    }
}
