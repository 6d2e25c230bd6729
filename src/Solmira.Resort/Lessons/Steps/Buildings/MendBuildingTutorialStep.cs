using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Has a ruin restored by somebody else. One that the player has begun to restore is finished.</summary>
internal sealed class MendBuildingTutorialStep(string buildingKey) : InstantTutorialStep
{
    [Inject]
    private readonly BuildingService m_buildingService = null!;

    protected override void Execute()
    {
        if (m_buildingService.GetBuildingView(buildingKey) is not { Building: { IsLocked: true } ruin } view)
            return;
        ruin.ForceImmediateBuildingUpgrade(1);
        view.BuildingViewAnimationController.DoHeroAnimation(
            BuildingViewAnimationController.AnimationStates.PlacedAtGround
        );
    }
}
