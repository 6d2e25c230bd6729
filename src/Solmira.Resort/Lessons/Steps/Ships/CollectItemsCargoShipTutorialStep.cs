using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>Opens the harbour's screen, and has all that the first ship has brought swept up.</summary>
internal sealed class CollectItemsCargoShipTutorialStep : CargoShipTutorialStep
{
    protected override void OnStart()
    {
        CompleteOn<OnAllRewardsCollectedOnCargoShipSignal>(_ => true);
        OpenHarbour();
        Node[] crates = [.. FirstLane?.CargoShipRewardItemScreens.Select(crate => crate.Node) ?? []];
        if (crates is [var first, .., var last])
            Point(TutorialPointer.Data.Drag(first, last), crates);
        else if (crates is [var only])
            Point(new(only, PointerDirection.Left, PointerType.HAND), crates);
        else
            GiveUp("The first ship has nothing on deck");
    }

    protected override void OnComplete() => Harbour.Hide();
}
