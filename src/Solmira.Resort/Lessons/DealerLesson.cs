using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Lessons.Steps.Trade;
using Solmira.Resort.Trade.Dealer;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The merchant's first errand is free, if the player asks for it before they leave her wagon.</summary>
internal static class DealerLesson
{
    public const string NAME = "resort_dealer";

    private const string WAGON = DrugDealerService.DRUG_DEALER_KEY;

    public static Tutorial Create() =>
        AfterQuest(
            NAME,
            OnlyIf<BuildingService>(
                buildings => buildings.IsInUse(WAGON),
                [
                    Say("resort.dealer"),
                    .. Enter(
                        WAGON,
                        "resort.dealer_open",
                        WaitForErrandTutorialStep.WAGON_SCREEN,
                        [Say("resort.dealer_errand"), new WaitForErrandTutorialStep()]
                    ),
                ]
            )
        );
}
