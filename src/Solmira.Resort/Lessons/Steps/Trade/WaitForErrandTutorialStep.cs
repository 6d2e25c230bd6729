using Solmira.Resort.Trade.Dealer;

namespace Solmira.Resort.Lessons.Steps.Trade;

/// <summary>Leaves the player at the merchant's wagon until they close it, or have had the one errand that is free.</summary>
internal sealed class WaitForErrandTutorialStep() : WaitScreenCloseTutorialStep(WAGON_SCREEN)
{
    public const string WAGON_SCREEN = "DrugDealer";

    protected override void OnStart()
    {
        CompleteOn<OnPlayerbuyItemFromDealerContractSignal>(_ => true);
        base.OnStart();
    }
}
