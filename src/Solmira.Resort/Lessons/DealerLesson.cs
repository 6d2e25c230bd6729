using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Trade.Dealer;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The merchant's first errand is free, for as long as the player stays at her wagon.</summary>
internal static class DealerLesson
{
    public const string NAME = "resort_dealer";

    private const string WAGON = DrugDealerService.DRUG_DEALER_KEY;
    private const string WAGON_SCREEN = "DrugDealer";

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
                        WAGON_SCREEN,
                        [Say("resort.dealer_errand"), new WaitScreenCloseTutorialStep(WAGON_SCREEN)]
                    ),
                ]
            )
        );
}
