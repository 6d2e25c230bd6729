using Solmira.Common.Tutorial;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Lessons.Steps.Factories;

/// <summary>
/// Has products taken from the open factory's shelves, as far as there are any and the player has room. Nothing calls this yet.
/// </summary>
internal sealed class CollectItemInShelveTutorialStep(int amountToCollect = 1) : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly GameFactoryService m_factoryService = null!;

    private int m_left;

    private FactoryScreen Screen => m_screenManager.GetScreen<FactoryScreen>();

    protected override void OnStart()
    {
        if (!Screen.IsShown())
        {
            GiveUp("Factory screen should be open");
            return;
        }
        List<Node> filled =
        [
            .. Screen.ShelvesItemViews.TakeWhile(IsFull).Take(amountToCollect + 1).Select(shelf => shelf.Node),
        ];
        if (filled is [])
        {
            CompleteStep();
            return;
        }
        m_left = Math.Min(amountToCollect, filled.Count);
        Listen<OnRemoveFactoryProductSignal>(_ => Count());
        Point(new(filled[0], PointerDirection.Left, PointerType.HAND), filled);
    }

    private bool IsFull(ShelvesItemView shelf) =>
        shelf is { Node.IsActive: true, ItemReward: { } product } && m_factoryService.CanClaimProduced(product);

    // The signal comes while the shelf is being emptied.
    private void Count()
    {
        if (--m_left <= 0 || !Screen.FactoryScreenController.GetItemsProduced().Any(product => product is not null))
            CompleteStep();
    }
}
