using Solmira.Campaign.Lessons.Steps.Shop;
using Solmira.Campaign.Lessons.Steps.Spotlighting;
using Solmira.Common.Tutorial;
using static Solmira.Campaign.Lessons.Passages;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The first stage: buy a hero, place him and press Ready; then give him a star.</summary>
internal static class FirstFightLesson
{
    public const string NAME = TutorialManager.GAME_INTRO;
    private const string STAGE = "stage_fp_01";

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: TeamworkLesson.NAME,
            [
                .. WinStage(
                    STAGE,
                    [
                        .. EnterStage(STAGE),
                        Say("welcome"),
                        new SetStatusInfoBoxEnableTutorialStep(ActivationEnum.Disable),
                        new ActivateVignetteOnManaTutorialStep(new Vector2(440, 340)),
                        SayBelow("mana"),
                        new HideVignetteTutorialStep(),
                        .. SuggestHero("buy", "glof", new Int2(3, 2)),
                        new SetStatusInfoBoxEnableTutorialStep(ActivationEnum.Enable),
                        .. WinRound("ready"),
                        NextPreparation(),
                        .. SuggestStar("enhance", "glof"),
                        .. WinRound("enhanced"),
                        NextPreparation(),
                        .. SuggestStar("enhance_again", "glof"),
                        .. WinRound("last_round"),
                    ]
                ),
                .. CollectPrizes(),
            ]
        );
}
