using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Factories;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.FirstLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The Tea House is opened, and the first cup since the frost is made.</summary>
internal static class MakingLesson
{
    public const string NAME = "resort_making";

    private const string TEA_HOUSE = "tea_house";
    private const int MINT_TEA = 20;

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
                Say("resort.make_tea"),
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
}
