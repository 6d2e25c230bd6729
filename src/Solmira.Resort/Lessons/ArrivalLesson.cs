using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.World.Cameras;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Resort.Lessons;

/// <summary>A title card, a flight over the grounds, and what has happened here.</summary>
internal static class ArrivalLesson
{
    public const string NAME = "resort_arrival";

    /// <summary>The last episode of the battle mode's story.</summary>
    private const string ENDING = "story_hammock";

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: "",
            [
                new WaitLoadingScreenFadeTutorialStep(0.02f),
                new PlayCinematicTutorialStep("act_resort"),
                new MoveCameraTutorialStep(new Vector2(-6, 6), CameraTweenSpeed.Slow, CameraZoom.Far),
                new MoveCameraTutorialStep(new Vector2(0, 2), CameraTweenSpeed.Slow, CameraZoom.Medium),
                .. Either<TutorialManager>(
                    lessons => lessons.IsAlreadyDone(ENDING),
                    [Say("resort.arrival_after_the_ending")],
                    [Say("resort.arrival")]
                ),
            ]
        );
}
