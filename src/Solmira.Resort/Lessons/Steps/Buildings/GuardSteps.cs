using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Ends the whole tutorial unless its condition holds.</summary>
internal abstract class GuardTutorialStep : TutorialStep
{
    [Inject]
    protected readonly BuildingService m_buildingService = null!;

    protected abstract bool CheckCondition();

    protected sealed override void OnStart()
    {
        if (CheckCondition())
            CompleteStep();
        else
            EndTutorial();
    }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class ValidateBuildingsOnSceneTutorialStep(params string[] requiredBuildingsOnScene) : GuardTutorialStep
{
    protected override bool CheckCondition() =>
        Array.TrueForAll(requiredBuildingsOnScene, key => m_buildingService.GetBuildingView(key) is not null);
}

/// <summary>Wants exactly that level. Nothing calls this yet.</summary>
internal sealed class ValidateBuildingLevelTutorialStep(string buildingModelKey, int buildingNeededLevel)
    : GuardTutorialStep
{
    protected override bool CheckCondition() =>
        m_buildingService.GetBuildingView(buildingModelKey)?.Building?.Level == buildingNeededLevel;
}

/// <summary>Whether the player has a building to place: a stored one, or one that may still be bought.</summary>
/// <param name="buildingKey">Empty for the one that the tutorial is about.</param>
internal sealed class CheckIfPlayerHasTheBuildingOnTheInventoryTutorialStep(
    string buildingKey = "",
    bool onlyStoredBuilding = false
) : GuardTutorialStep
{
    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    // A key without a model is logged where it is looked up.
    protected override bool CheckCondition() =>
        (buildingKey is "" ? TutorialManager.CurrentTutorialBuilding : buildingKey) is not "" and var key
        && m_buildingService.GetBuildingModel(key) is { Id: var id }
        && (m_storageBuilding.GetStoredBuildingAmountById(id) > 0 || (!onlyStoredBuilding && CanBuy(id)));

    private bool CanBuy(int id) =>
        m_shopItemManager.GetShopItemByBuildingId(id) is { } item
        && m_shopItemManager.GetBuildingQuantity(id)
            < m_shopItemManager.GetLimit(
                item,
                m_playerManager.CurrentLevel,
                m_resortLevelManager.CurrentLevel,
                considerSceneDesignedCount: true
            );
}
