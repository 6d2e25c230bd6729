using Solmira.Campaign.Lessons.Steps.Shop;
using Solmira.Common.Tutorial;
using static Solmira.Campaign.Lessons.Passages;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The second stage, with two heroes: place each well, and choose whom to merge.</summary>
internal static class TeamworkLesson
{
    public const string NAME = "teamwork";
    private const string STAGE = "stage_fp_02";

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: CampLesson.NAME,
            [
                .. WinStage(
                    STAGE,
                    [
                        Say("fenna"),
                        .. EnterStage(STAGE),
                        .. SuggestHero("buy_fenna", "fenna", new Int2(1, 2)),
                        .. SuggestHero("buy_guard", "glof", new Int2(3, 2)),
                        .. WinRound("formation"),
                        NextPreparation(),
                        .. SuggestStar("merge", "fenna"),
                        .. WinRound("merged"),
                        NextPreparation(),
                        .. WinRound("spend", new SuggestHeroTutorialStep()),
                    ]
                ),
                .. CollectPrizes(),
            ]
        );
}
