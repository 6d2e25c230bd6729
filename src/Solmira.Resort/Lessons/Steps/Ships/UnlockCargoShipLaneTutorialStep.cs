using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>Has a pier opened on the harbour's screen. It must be one that the player can pay for.</summary>
internal sealed class UnlockCargoShipLaneTutorialStep(int cargoShipLaneIndex) : CargoShipTutorialStep
{
    protected override void OnStart()
    {
        CompleteOn<OnCargoShipUnlockedSignal>(_ => true);
        if (!Harbour.IsShown())
            GiveUp(CLOSED_ERROR);
        else if (
            Harbour.CargoShipItemScreen.ElementAtOrDefault(cargoShipLaneIndex) is { ButtonUnlock.Node: var button }
            && button.IsActive
        )
            Point(new(button, PointerDirection.Left, PointerType.CURVE_ARROW), [button]);
        else
            GiveUp($"Pier {cargoShipLaneIndex + 1} has no button that opens it");
    }
}
