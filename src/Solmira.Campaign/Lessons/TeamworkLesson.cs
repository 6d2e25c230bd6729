using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Campaign.Lessons.Steps.Shop;
using Solmira.Common.Tutorial;
using static Solmira.Campaign.Lessons.Passages;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The second stage, with two heroes: place each well, sell one, and choose whom to merge.</summary>
internal static class TeamworkLesson
{
    public const string NAME = "teamwork";

    /// <summary>The column nearest the enemies.</summary>
    private const int FRONT = 3;
    private static readonly Int2 s_archersCell = new(1, 2);

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: CampLesson.NAME,
            [
                Say("fenna"),
                .. EnterStage("stage_fp_02"),
                .. Buy("buy_fenna", "fenna", s_archersCell),
                .. OnlyIf<BattleGridService>(
                    grid => grid.AllNodes.Any(cell => cell.Index.X == FRONT && cell.NodeUnit is not null),
                    [
                        SayOnTheShelf("move"),
                        new MoveBattleUnitTutorialStep(
                            "fenna",
                            s_archersCell,
                            [.. Cells(column: 0), .. Cells(column: 1)]
                        ),
                    ]
                ),
                .. Buy("buy_guard", "glof", new Int2(FRONT, 2)),
                .. WinRound("formation"),
                NextPreparation(),
                .. SuggestStar("merge", "fenna"),
                .. WinRound("merged"),
                NextPreparation(),
                .. SellAndBuyBack("glof"),
                .. WinRound("spend"),
                .. CollectPrizes(),
            ]
        );

    private static IEnumerable<Int2> Cells(int column) => Enumerable.Range(0, 5).Select(row => new Int2(column, row));

    private static TutorialBaseStep[] SellAndBuyBack(string hero) =>
        OnlyIf<BattleUnitManager>(
            units => units.IsUnitOnTeam(hero, BattleUnitType.Ally),
            [
                SayOnTheShelf("sell", x: -12),
                new SetStartRoundButtonActiveTutorialStep(false), // The hand glides to where it lies.
                new SellBattleUnitTutorialStep(hero),
                new SetStartRoundButtonActiveTutorialStep(true),
                SayOnTheShelf("sold"),
                new SuggestHeroTutorialStep(hero),
            ]
        );
}
