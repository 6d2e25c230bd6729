using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production;

namespace Solmira.Resort.Lessons.Steps.Workshops;

/// <summary>Has all that is ready taken off the machines, as far as there is room for it.</summary>
internal sealed class CollectItemInSlotTutorialStep : WorkshopTutorialStep
{
    protected override void ListenToWork()
    {
        Hall.IgnoreHUDUpdate = true;
        CompleteOn<OnAllProducedItemsWereCollectedSignal>(_ => true);
        CompleteOn<OnStorageFullSignal>(_ => true);
        Listen<OnCollectWorkshopJobSignal>(_ => ShowTarget());
    }

    protected override void ShowTarget()
    {
        Node[] ready =
        [
            .. Hall
                .WorkshopScreenItemList.Where(machine => machine.IsCompleted)
                .Select(machine => machine.m_machineState.Node),
        ];
        if (ready is [var first, ..])
            Point(new(first, PointerDirection.Left, PointerType.HAND), ready);
        else
            CompleteStep();
    }
}
