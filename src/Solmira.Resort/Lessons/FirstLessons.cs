using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Levels;
using Solmira.Resort.Quests;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Resort.Lessons;

/// <summary>The lessons that start each other, from the first sight of the resort to the first quest.</summary>
internal static class FirstLessons
{
    public const string FIRST_QUEST = "first_mint";

    /// <summary>The level that they lead to. Those who came before there were lessons may reach it in the middle of them.</summary>
    private const int LAST_LEVEL = 2;

    public static Tutorial[] Create() =>
        [ArrivalLesson.Create(), ClearingLesson.Create(), BuildingLesson.Create(), QuestsLesson.Create()];

    /// <summary>A resort that was under way before there were lessons has done all this.</summary>
    public static Tutorial ForBeginners(string name, string next, TutorialBaseStep[] steps) =>
        Lesson(
            name,
            next,
            OnlyIf<PlayerManager>(
                player => player.CurrentLevel <= LAST_LEVEL,
                OnlyIf<QuestPersistence>(
                    quests => !quests.CompletedQuests.Contains(FIRST_QUEST),
                    [
                        new WaitLoadingScreenFadeTutorialStep(),
                        new WaitAllScreensCloseTutorialStep(),
                        new SaveBeforehandTutorialStep(),
                        .. steps,
                    ]
                )
            )
        );

    /// <summary>Lets the player read a conversation that a click has started.</summary>
    public static TutorialBaseStep HearOut() => new WaitScreenCloseTutorialStep(TutorialScreens.DIALOG);
}
