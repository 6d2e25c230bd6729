using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Lessons.Steps.Workshops;
using Solmira.Resort.Production.Workshops;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>Every press is filled, one is hurried, and its oil is taken.</summary>
internal static class WorkshopLesson
{
    public const string NAME = "resort_workshop";

    private const string MILL = WorkshopAssets.MILL_KEY;
    private const int MINT_OIL = 50;

    public static Tutorial Create() =>
        AfterQuest(
            NAME,
            OnlyIf<BuildingService>(
                buildings => buildings.IsInUse(MILL),
                [
                    Say("resort.workshop"),
                    .. Enter(
                        MILL,
                        "resort.workshop_open",
                        "Workshop",
                        [
                            new ValidateWorkshopJobRequirementsTutorialStep(MINT_OIL),
                            SayBelow("resort.workshop_fill"),
                            new DragNDropFactoryProductInWorkshopTutorialStep(MINT_OIL),
                            SayAt(66, -408, "resort.workshop_hurry"),
                            new ForceSpeedUpProductInWorkshopTutorialStep(slotIndex: 1),
                            Say("resort.workshop_take"),
                            new CollectItemInSlotTutorialStep(),
                        ]
                    ),
                    Say("resort.workshop_done"),
                ]
            )
        );
}
