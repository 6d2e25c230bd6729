using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Levels;
using Solmira.Resort.Lessons.Steps.Quests;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Quests;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.FirstLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The second level brings the first quest. Its lens leads to the greenhouse, and from there on the player is free.</summary>
internal static class QuestsLesson
{
    public const string NAME = "resort_quests";

    /// <summary>The second quest is about what it makes.</summary>
    private const string TEA_HOUSE = "tea_house";

    /// <summary>For the building to drop into place, and for a look at it.</summary>
    private const float MENDED_SECONDS = 1.5f;

    public static Tutorial Create() =>
        ForBeginners(
            NAME,
            next: "",
            [
                .. OnlyIf<BuildingService>(
                    buildings => buildings.Has(TEA_HOUSE, static ruin => ruin.IsLocked),
                    [
                        new MoveCameraToBuildingTutorialStep(TEA_HOUSE),
                        new MendBuildingTutorialStep(TEA_HOUSE),
                        new DelayTutorialStep(MENDED_SECONDS),
                        Say("resort.mended"),
                    ]
                ),
                // The quest's greeting is held back; its level and its gift are not.
                new LockScreenShowTutorialStep(LockShowScreenTypes.ForcedDialog),
                new AddRemainingXpToLevelUpTutorialStep(2),
                new CloseLevelUpScreenTutorialStep(),
                new WaitAllScreensCloseTutorialStep(),
                new LockScreenShowTutorialStep(LockShowScreenTypes.Everything),
                .. IfFirstQuest(static quest => !quest.IsReadyToComplete, Follow()),
            ]
        );

    private static TutorialBaseStep[] Follow() =>
        [
            Say("resort.quest_entry"),
            .. OpenQuest(),
            new DialogTutorialStep("lesson.resort.quest_lens", AnchorPoint.Center, new Vector2(270, -172)),
            .. IfFirstQuest(IsToSow, [new GoToQuestScreenTutorialStep(0)]),
            .. IfFirstQuest(static quest => !IsToSow(quest), [new GoToQuestScreenTutorialStep(1)]),
            new WaitForGoToTutorialStep(),
            new WaitOpenScreenTutorialStep("Factory"),
            .. IfFirstQuest(IsToSow, [Say("resort.quest_grow")]),
        ];

    private static bool IsToSow(Quest quest) => !quest.Goals[0].IsCompleted;

    /// <summary>Those who came before there were lessons may have begun it, or been paid.</summary>
    private static TutorialBaseStep[] IfFirstQuest(Predicate<Quest> state, TutorialBaseStep[] steps) =>
        OnlyIf<QuestService>(
            quests => quests.ActiveQuests.Any(quest => quest.Key == FIRST_QUEST && state(quest)),
            steps
        );

    /// <summary>Its giver may have something to say first. A player who shuts the quest is shown the way back.</summary>
    private static TutorialBaseStep[] OpenQuest()
    {
        const string QUEST_SCREEN = "Quest";
        var entry = new ClickOnQuestHudTutorialStep(FIRST_QUEST);
        return
        [
            entry,
            new WaitAllExceptOneScreenCloseTutorialStep(QUEST_SCREEN),
            .. IfFirstQuest(
                static _ => true, // They may have claimed it already.
                [new JumpIfTutorialStep<ScreenManager>(screens => !screens.IsStaying(QUEST_SCREEN), goTo: entry)]
            ),
        ];
    }
}
