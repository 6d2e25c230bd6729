using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Screens;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Resort.Lessons;

/// <summary>
/// The lessons that introduce a feature when it opens. The player has been free until then, so whatever a step needs may
/// be gone, moved or done.
/// </summary>
internal static class LaterLessons
{
    /// <summary>For a screen to open, or for a click's effects to show.</summary>
    private const float SETTLE_SECONDS = 0.5f;

    public static Tutorial[] Create() =>
        [
            RestoringLesson.Create(),
            TradingLesson.Create(),
            CargoLesson.Create(),
            NicknameLesson.Create(),
            WorkshopLesson.Create(),
            DealerLesson.Create(),
            VisitLesson.Create(),
        ];

    /// <summary>Begins on the bare map, once the quest's thanks, its gift and any new level have had their turn.</summary>
    public static Tutorial AfterQuest(string name, TutorialBaseStep[] steps) =>
        Lesson(
            name,
            next: "",
            [
                new WaitLoadingScreenFadeTutorialStep(),
                new UnlockScreensTutorialStep(),
                new WaitAllScreensCloseTutorialStep(),
                new SaveBeforehandTutorialStep(),
                new LockScreenShowTutorialStep(LockShowScreenTypes.Everything),
                .. steps,
            ]
        );

    public static TutorialBaseStep Settle() => new DelayTutorialStep(SETTLE_SECONDS);

    /// <summary>Has a building clicked, and goes on inside if that has opened its screen.</summary>
    public static TutorialBaseStep[] Enter(
        string buildingKey,
        string hint,
        string screenKey,
        TutorialBaseStep[] inside
    ) =>
        [
            new MoveCameraToBuildingTutorialStep(buildingKey),
            Say(hint),
            new ClickOnBuildingTutorialStep(buildingKey),
            Settle(),
            .. OnlyIf<ScreenManager>(screens => screens.IsStaying(screenKey), inside),
        ];

    extension(BuildingService buildings)
    {
        /// <summary>Whether a building is on the map in that state.</summary>
        public bool Has(string key, Predicate<IBuilding> state) =>
            buildings.GetBuildingView(key)?.Building is { } building && state(building);

        public bool IsInUse(string key) =>
            buildings.Has(
                key,
                static building => building is { IsLocked: false, IsUpgrading: false, IsBlocked: false }
            );
    }
}
