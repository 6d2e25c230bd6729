using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>Lets the player act freely until they have closed the harbour's screen. Nothing calls this yet.</summary>
internal sealed class WaitCargoShipScreensCloseTutorialStep : CargoShipTutorialStep
{
    protected override void OnStart()
    {
        LockManager.Unlock();
        CompleteOn<OnScreenAfterHideSignal>(signal => signal.Screen is CargoShipScreen);
        if (!Harbour.IsShown())
            GiveUp(CLOSED_ERROR);
    }

    protected override void OnComplete() => LockManager.Lock();
}
