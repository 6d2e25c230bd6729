using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Campaign.Lessons.Steps.Rounds;
using Solmira.Campaign.Lessons.Steps.Screens;
using Solmira.Campaign.Lessons.Steps.Spells;
using Solmira.Campaign.Lessons.Steps.Spotlighting;
using Solmira.Common.Tutorial;
using static Solmira.Campaign.Lessons.Passages;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The first cast, in the first fight that the player has prepared alone.</summary>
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
                .. OnlyIf<BattleStageManager>(battle => battle.RoundState is not BattleState, ReturnToFight()),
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

    /// <summary>An interrupted lesson begins again on the map.</summary>
    private static TutorialBaseStep[] ReturnToFight() =>
        [
            new HideAllScreensTutorialStep(screenException: TEAM_SCREEN),
            new OpenCharacterSelectionScreenTutorialStep(),
            new ClickOnStartBattleTutorialStep { PointerDirection = PointerDirection.Right },
            NextPreparation(),
            new ClickOnStartRoundTutorialStep(unlockPlayer: true),
        ];
}
