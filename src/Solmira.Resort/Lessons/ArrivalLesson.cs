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
            next: ClearingLesson.NAME,
            [
                new WaitLoadingScreenFadeTutorialStep(),
                new WaitAllScreensCloseTutorialStep(), // An older resort may be getting a delivery.
                new SaveBeforehandTutorialStep(),
                new PlayCinematicTutorialStep("act_resort"),
                FlyOver("cargo_ship_1", CameraZoom.Far),
                FlyOver("resort_reception", CameraZoom.Medium),
                .. Either<TutorialManager>(
                    lessons => lessons.IsAlreadyDone(ENDING),
                    [Say("resort.arrival_after_the_ending")],
                    [Say("resort.arrival")]
                ),
            ]
        );

    private static MoveCameraTutorialStep FlyOver(string building, CameraZoom zoom) =>
        new(Vector2.Zero, CameraTweenSpeed.Slow, zoom) { GameObjectName = building };
}
