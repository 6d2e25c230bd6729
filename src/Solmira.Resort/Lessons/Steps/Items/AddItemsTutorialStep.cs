using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Lessons.Steps.Items;

/// <summary>Gives the player items.</summary>
internal sealed class AddItemsTutorialStep(params AddItemsTutorialStep.AddItemsTutorialStepItems[] items)
    : InstantTutorialStep
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    /// <param name="SumWithPlayerAmount">Adds only what the player lacks of the quantity.</param>
    internal sealed record AddItemsTutorialStepItems(int ItemId, int Quantity, bool SumWithPlayerAmount = true);

    protected override void Execute()
    {
        foreach (var (id, quantity, isTopUp) in items)
            if (quantity - (isTopUp ? m_storageManager.GetItemAmount(id) : 0) is > 0 and var amount)
                m_storageManager.AddItem(
                    id,
                    amount,
                    ActionType.Tutorial,
                    AnalyticsOrigin.Storage,
                    detailedOrigin: "AddItemOnTutorial"
                );
    }
}
