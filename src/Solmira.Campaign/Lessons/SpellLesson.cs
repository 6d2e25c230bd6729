using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Campaign.Lessons.Steps.Rounds;
using Solmira.Campaign.Lessons.Steps.Screens;
using Solmira.Campaign.Lessons.Steps.Spells;
using Solmira.Common.Tutorial;
using static Solmira.Campaign.Lessons.Passages;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The first round of the third stage, as far as the first cast. From there the player is on their own.</summary>
internal static class SpellLesson
{
    public const string NAME = "spells";

    private const string SPELL = "fireball";
    private const float BESIDE_THREE_CARDS = 150;

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: "",
            [
                new HideAllScreensTutorialStep(screenException: TEAM_SCREEN),
                new OpenCharacterSelectionScreenTutorialStep(),
                SayAt(x: 135, y: -140, "team"),
                new ClickOnStartBattleTutorialStep { PointerDirection = PointerDirection.Right },
                new CloseDialogTutorialStep(),
                NextPreparation(),
                SayOnTheShelf("own_team", x: BESIDE_THREE_CARDS),
                new ClickOnStartRoundTutorialStep(unlockPlayer: true),
                new CloseDialogTutorialStep(),
                new DelayTutorialStep(2),
                new ForcePlayerSpellCooldownTutorialStep(SPELL),
                new ActivateVignetteOnObjectWithPathTutorialStep(
                    $"BattleCanvas/{BattleStageManager.BATTLE_SCREEN}/Spell bar/Spells/Spell {SPELL}",
                    VignetteLocation.Battle,
                    OverlayType.Circular
                )
                {
                    ExpandVignette = new Vector2(170),
                    Darkness = OverlayDarkness.Normal,
                },
                SayOnTheShelf("cast", x: BESIDE_THREE_CARDS),
                new UsePlayerSkillTutorialStep(SPELL, nodeIndex: null, canUseInAnyNode: true),
                new HideVignetteTutorialStep(),
                new CloseDialogTutorialStep(),
                new DelayTutorialStep(2.2f),
                new PauseBattleTutorialStep(),
                Say("farewell"),
                new PauseBattleTutorialStep(TimeStatus.Play),
            ]
        );
}
