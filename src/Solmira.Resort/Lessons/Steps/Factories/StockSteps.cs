using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Lessons.Steps.Factories;

/// <summary>
/// Gives the player what a product of the open factory takes, if they lack it. Nothing calls this yet.
/// </summary>
internal sealed class ValidateFactoryJobRequirementsTutorialStep(int productId) : InstantTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    protected override void Execute()
    {
        var screen = m_screenManager.GetScreen<FactoryScreen>();
        if (!screen.IsShown())
            Log.Error("Factory screen should being shown");
        else if (screen.FindCard(productId) is { } card)
            m_storageManager.Provide(
                card.Job.Requirements,
                AnalyticsOrigin.Factory,
                $"Factory Key: {screen.BuildingModelKey}"
            );
    }
}

/// <summary>Puts a finished product on a factory's shelves. Nothing calls this yet.</summary>
internal sealed class AddProductInShelvesTutorialStep(int productId, string factoryModelKey) : InstantTutorialStep
{
    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    protected override void Execute()
    {
        if (
            m_buildingManager.GetBuilding(factoryModelKey) is not { } building
            || m_factoryManager.GetPlayerFactory(building.Id) is not { } factory
        )
            Log.Warning($"Player factory {factoryModelKey} not found. Skipping this step.");
        else if (m_factoryManager.GetJobByProductId(factory, productId)?.Product is { } product)
            m_factoryManager.AddItemProduced(factory, product);
        else
            Log.Warning(
                $"Job for the product id {productId} and factory {factoryModelKey} not found. Skipping this step."
            );
    }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class CloseFactoryScreenTutorialStep : InstantTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void Execute() => m_screenManager.GetScreen<FactoryScreen>().Hide();
}
