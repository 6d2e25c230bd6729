using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production;

namespace Solmira.Resort.Lessons.Steps.Workshops;

/// <summary>Has one job started on every machine, with what the player still lacks for that.</summary>
internal sealed class DragNDropFactoryProductInWorkshopTutorialStep(int productId) : WorkshopTutorialStep
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    protected override string ClosedError => "Workshop screen must being shown";

    protected override void ListenToWork()
    {
        CompleteOn<OnFullProductionInWorkshopSignal>(_ => true);
        Listen<OnAddFactoryJobSignal>(_ => ShowTarget());
        Listen<OnJobDoneAutomaticallySignal>(_ => ShowTarget());
    }

    protected override void ShowTarget()
    {
        var card = FindCard(productId);
        Node[] free =
        [
            .. Hall
                .WorkshopScreenItemList.Where(machine => machine.IsEmptySlot)
                .Select(machine => machine.m_machineState.Node),
        ];
        if (card is null)
            GiveUp($"The hall has no card for the product {productId}");
        else if (free is not [var next, ..])
            CompleteStep();
        else
        {
            ProvideFor(free.Length, card.Job.Requirements);
            Point(TutorialPointer.Data.Drag(card.m_itemView.Icon.Node, next), [card.Node, .. free]);
        }
    }

    private void ProvideFor(int jobs, IEnumerable<Requirement> cost) =>
        m_storageManager.Guarantee(
            cost.OfType<ItemRequirement>().Select(item => new ItemRequirement(item.ItemId, item.Quantity * jobs)),
            AnalyticsOrigin.Workshop,
            "ValidateWorkshopJobTutorial"
        );
}
