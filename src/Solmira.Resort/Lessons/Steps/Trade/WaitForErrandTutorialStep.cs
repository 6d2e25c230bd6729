using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Dealer.Screens;

namespace Solmira.Resort.Lessons.Steps.Trade;

/// <summary>Leaves the player at the merchant's wagon until they close it, or have had the one errand that is free.</summary>
internal sealed class WaitForErrandTutorialStep() : WaitScreenCloseTutorialStep(WAGON_SCREEN)
{
    public const string WAGON_SCREEN = "DrugDealer";

    protected override void OnStart()
    {
        CompleteOn<OnPlayerbuyItemFromDealerContractSignal>(_ => true);
        base.OnStart();
        TutorialPointer.ShowPointer(new(m_screenManager.GetScreen<DrugDealerScreen>().WantHelp, PointerDirection.Left));
        Listen<OnScreenBeforeShowSignal>(signal =>
        {
            if (signal.Screen is DrugDealerHireScreen)
                TutorialPointer.HidePointer();
        });
    }
}
