using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Factories;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.FirstLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The Tea House is opened, and its first cup takes two tries.</summary>
internal static class MakingLesson
{
    public const string NAME = "resort_making";

    private const string TEA_HOUSE = "tea_house";
    private const int MINT_TEA = 20;
    private const int MINT_PER_CUP = 2;

    public static Tutorial Create() =>
        ForBeginners(
            NAME,
            next: QuestsLesson.NAME,
            [
                new MoveCameraToBuildingTutorialStep(TEA_HOUSE),
                new MendBuildingTutorialStep(TEA_HOUSE),
                new DelayTutorialStep(1),
                Say("resort.making"),
                Say("resort.make_open"),
                new ClickOnBuildingTutorialStep(TEA_HOUSE),
                new WaitOpenScreenTutorialStep("Factory"),
                .. Either<StorageManager>(
                    storage => storage.GetItemAmount(MINT) < MINT_PER_CUP,
                    RunOutOfMint(),
                    [Say("resort.make_tea")]
                ),
                new DragNDropFactoryProductTutorialStep(MINT_TEA),
                Say("resort.make_hurry"),
                new ForceSpeedUpProductTutorialStep(),
                new DelayTutorialStep(0.5f),
                Say("resort.make_take"),
                new CollectItemInShelveTutorialStep(),
                new CloseDialogTutorialStep(),
                new DelayTutorialStep(1),
                new CloseFactoryScreenTutorialStep(),
                Say("resort.made"),
            ]
        );

    private static TutorialBaseStep[] RunOutOfMint() =>
        [
            Say("resort.make_without"),
            // Of what a lesson holds back, only conversations: the offer of what is missing must open.
            new LockScreenShowTutorialStep(LockShowScreenTypes.ForcedDialog),
            new FailToAddItemInProductionTutorialStep(MINT_TEA),
            new LockScreenShowTutorialStep(LockShowScreenTypes.Helper),
            new DelayTutorialStep(0.5f),
            Say("resort.make_gems"),
            Say("resort.make_mint"),
        ];
}
