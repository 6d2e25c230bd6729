using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.SpeedUps;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Has the player skip the rest of a building's construction, free of charge.</summary>
internal sealed class FactorySpeedUpTutorialStep(string buildingKey) : TutorialStep<OnBuildingConstructionEndedSignal>
{
    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    protected override void OnStart()
    {
        m_speedUpManager.SetSpeedUpFree();
        OnLeaving(m_speedUpManager.ResetSpeedUpCostAsDefault);
        var view = m_buildingService.FindSite(buildingKey);
        if (view is null)
            GiveUp("Building on tutorial step was not found");
        else if (view is { Building.IsCountingDown: true, UpgradeTimer: { } timer })
        {
            timer.ShowBalloon();
            Point(
                new(timer.m_speedUpButton.Node, PointerDirection.Left, PointerType.CURVE_ARROW),
                [timer.SpeedUpBaloon]
            );
        }
        else
            ForceComplete();
    }
}
