using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>
/// Has a ruin restored by somebody else, who leaves its appeal. One that the player has begun to restore is finished.
/// </summary>
internal sealed class MendBuildingTutorialStep(string buildingKey) : InstantTutorialStep
{
    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    protected override void Execute()
    {
        if (m_buildingService.GetBuildingView(buildingKey) is not { Building: { IsLocked: true } ruin } view)
            return;
        ruin.ForceImmediateBuildingUpgrade(1);
        if (m_shopItemManager.GetShopItemByBuildingId(ruin.Model.Id)?.AppealReward is { } appeal)
            m_rewardService.Claim(
                appeal,
                new RewardClaimerInfo(default, ActionType.RestoreBuilding, AnalyticsOrigin.Building, ruin.ModelKey)
            );
        view.BuildingViewAnimationController.DoHeroAnimation(
            BuildingViewAnimationController.AnimationStates.PlacedAtGround
        );
    }
}
