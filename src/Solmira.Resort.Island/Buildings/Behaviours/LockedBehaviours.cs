using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Buildings.Behaviours;

/// <summary>A ruin: on the player's land it can be restored, and elsewhere it names the land that must be opened.</summary>
internal class LockedBuildingBehaviour : BuildingBehaviourBase
{
    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    /// <summary>Null on open land, and outside every neighborhood.</summary>
    protected Neighborhood? LockedLand =>
        m_neighborhoodService.GetNeighborhoodByBuildingId(Building.Id) is { } land
        && !m_neighborhoodService.IsUnlocked(land.NeighborhoodId)
            ? land
            : null;

    public override void OnViewClick(Vector2 position)
    {
        if (LockedLand is { } land)
            m_announcer.Refuse(
                "floating_text.neighborhood_locked",
                m_neighborhoodService.GetNameInSentence(land.NeighborhoodId)
            );
        else
            ShowScreen();
    }

    public override void ShowScreen() =>
        m_screenManager
            .GetScreen<UpgradeBuildingScreen>()
            .Show(
                new UpgradeBuildingScreenController(
                    Building,
                    null,
                    startUpgradeAutomatically: true,
                    isUpgradeMode: false
                )
            );
}

/// <summary>The ruin of a feature, which shows what is to come until the player may restore it.</summary>
internal abstract class LockedPreviewBuildingBehaviourBase(string featureKey) : LockedBuildingBehaviour
{
    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly LockedBuildingScreenController.Factory m_controllerFactory = null!;

    public override void OnViewClick(Vector2 position)
    {
        if (
            m_shopItemManager.LevelGateOf(Building) is { } level
            && !m_featureManager.IsFeatureUnlocked(featureKey)
            && !m_requirementService.CanConsume(level)
        )
            m_controllerFactory.Show(Building, level);
        else
            base.OnViewClick(position);
    }
}

internal sealed class LockedPartyRoomBuildingBehaviour() : LockedPreviewBuildingBehaviourBase(FeatureKeys.PARTY_ROOM);

internal sealed class LockedDrugDealerBuildingBehaviour() : LockedPreviewBuildingBehaviourBase(FeatureKeys.DRUG_DEALER);

internal sealed class LockedRuinBuildingBehaviour() : LockedPreviewBuildingBehaviourBase(FeatureKeys.RUIN);

internal static class LevelGates
{
    /// <summary>The player or resort level that a building's shop item asks for, if any.</summary>
    public static Requirement? LevelGateOf(this IShopItemManager shopItems, IBuilding building) =>
        shopItems
            .GetShopItemByBuildingId(building.Model.Id)
            ?.Requirements.Find(requirement => requirement is PlayerLevelRequirement or ResortLevelRequirement);
}
