using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Lessons.Steps.Workshops;

/// <summary>Gives the player what a product's job takes, if they lack it.</summary>
internal sealed class ValidateWorkshopJobRequirementsTutorialStep(int productId) : WorkshopTutorialStep
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    protected override string ClosedError => "Worskshop screen should being shown";

    protected override void ShowTarget()
    {
        if (FindCard(productId) is { Job.Requirements: var cost })
            m_storageManager.Provide(cost, AnalyticsOrigin.Workshop, "ValidateWorkshopJobTutorial");
        CompleteStep();
    }
}
