using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Items;
using Solmira.Resort.Lessons.Steps.Residents;
using Solmira.Resort.World.CleanUp;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.FirstLessons;

namespace Solmira.Resort.Lessons;

/// <summary>A fallen tree is cleared away, and Bruna is found behind it.</summary>
internal static class ClearingLesson
{
    public const string NAME = "resort_clearing";

    private const int AXE = 63;
    private const int BRUNA = 1;

    /// <summary>Where the map has the tree.</summary>
    private static readonly Int2 s_tree = new(-25, 9);

    public static Tutorial Create()
    {
        var cleared = new TutorialCommentTutorialStep("Cleared");
        return ForBeginners(
            NAME,
            next: BuildingLesson.NAME,
            [
                new AddItemsTutorialStep(new AddItemsTutorialStep.AddItemsTutorialStepItems(AXE, 1)),
                Say("resort.clear_tree"),
                new MoveCameraToFixableTutorialStep(s_tree, stepIfNotFound: cleared),
                SayBelow("resort.clear_price"),
                new ClickOnButtonTutorialStep<FixableScreen>(fixable => fixable.FixButton)
                {
                    PointerDirection = PointerDirection.Left,
                },
                Say("resort.clear_find"),
                new CollectItemFromGroundTutorialStep(),
                new CollectItemFromGroundTutorialStep(),
                new CloseDialogTutorialStep(),
                cleared,
                new RewardActorTutorialStep(BRUNA),
                new BringActorTutorialStep(BRUNA, s_tree, "resident.bruna"),
                new MoveCameraToActorTutorialStep(BRUNA),
                Say("resort.meet_bruna"),
                new ClickOnActorTutorialStep(BRUNA),
                HearOut(),
            ]
        );
    }
}
