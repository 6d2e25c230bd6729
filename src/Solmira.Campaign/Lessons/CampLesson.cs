using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Common.Tutorial;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>Between two fights: level a hero up, and pick a stage on the map.</summary>
internal static class CampLesson
{
    public const string NAME = "camp";

    public static Tutorial Create()
    {
        var map = new TutorialCommentTutorialStep("The map");
        return Lesson(
            NAME,
            next: SpellLesson.NAME,
            [
                new JumpIfTutorialStep<BattleUnitUpgradeManager>(
                    upgrades => !upgrades.CanUnitLevelUp("glof"),
                    goTo: map
                ),
                new JumpIfTutorialStep<CharacterPersistence>(
                    heroes => heroes.GetCharacterLevel("glof") > 1, // Before an interruption.
                    goTo: map
                ),
                Say("coins"),
                new ClickOnMapScreenButtonTutorialStep(MapScreenButton.Heroes),
                SayBelow("pick_hero", x: -640),
                new ClickOnSelectionCharacterTutorialStep(0) { PointerDirection = PointerDirection.Up },
                Say("level_up", x: 180),
                new ClickOnButtonInDetailsScreen(DetailsScreenButtons.UpgradeCharacterLevel)
                {
                    PointerDirection = PointerDirection.Right,
                },
                new SaveBeforehandTutorialStep(), // The new level and what it cost, for good.
                new CloseDialogTutorialStep(),
                new ClickOnButtonInDetailsScreen(DetailsScreenButtons.UpgradeContinue)
                {
                    PointerDirection = PointerDirection.Right,
                },
                Say("home", x: 180),
                new ClickOnButtonInDetailsScreen(DetailsScreenButtons.HomeButton)
                {
                    PointerDirection = PointerDirection.Left,
                },
                map,
                Say("map"),
                new ClickOnStartStageTutorialStep { PointerDirection = PointerDirection.Right },
            ]
        );
    }
}
