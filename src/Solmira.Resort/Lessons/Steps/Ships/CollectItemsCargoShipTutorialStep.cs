using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>Opens the harbour's screen, and has all that the first ship has brought swept up.</summary>
internal sealed class CollectItemsCargoShipTutorialStep : CargoShipTutorialStep
{
    /// <summary>The hand hangs from its fingertip, and would cover what the hull says.</summary>
    private static readonly Vector2 s_aboveTheGoods = new(0, 0.4f);

    protected override void OnStart()
    {
        CompleteOn<OnAllRewardsCollectedOnCargoShipSignal>(_ => true);

        // A quick sweep may leave some behind.
        Listen<CargoShipRewardClaimedSignal>(_ => Run(Coroutiner.WaitForFrames(1, PointAtCrates)));
        OpenHarbour();
        PointAtCrates();
    }

    protected override void OnComplete() => Harbour.Hide();

    private void PointAtCrates()
    {
        Node[] crates =
        [
            .. FirstLane
                ?.CargoShipRewardItemScreens.Where(crate => !crate.CargoShipDealReward.IsClaim)
                .Select(crate => crate.Node)
                ?? [],
        ];
        if (crates is [var first, .., var last])
            Point(TutorialPointer.Data.Drag(first, last, s_aboveTheGoods, s_aboveTheGoods), crates);
        else if (crates is [var only])
            Point(new(only, PointerDirection.Left, PointerType.HAND), crates);
        else
            GiveUp("The first ship has nothing on deck");
    }
}
