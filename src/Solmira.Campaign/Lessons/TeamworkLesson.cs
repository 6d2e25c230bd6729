using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Campaign.Lessons.Steps.Shop;
using Solmira.Common.Tutorial;
using static Solmira.Campaign.Lessons.Passages;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The second stage, with two heroes: move one, sell one, and choose whom to merge.</summary>
internal static class TeamworkLesson
{
    public const string NAME = "teamwork";

    /// <summary>The column nearest the enemies.</summary>
    private const int FRONT = 3;

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: CampLesson.NAME,
            [
                Say("fenna"),
                .. EnterStage("stage_fp_02"),
                .. Buy("buy_fenna", "fenna", new Int2(FRONT, 2), static cell => cell.X == FRONT),
                SayOnTheShelf("move"),
                new MoveBattleUnitTutorialStep("fenna", new Int2(1, 2), [.. Cells(column: 0), .. Cells(column: 1)]),
                .. Buy("buy_guard", "glof", new Int2(FRONT, 2), static cell => cell.X >= FRONT - 1),
                .. WinRound("formation"),
                NextPreparation(),
                .. Enhance("merge", "fenna"),
                .. WinRound("merged"),
                NextPreparation(),
                .. SellAndBuyBack("glof", new Int2(FRONT, 2)),
                .. WinRound("spend"),
                .. CollectPrizes(),
            ]
        );

    private static IEnumerable<Int2> Cells(int column) => Enumerable.Range(0, 5).Select(row => new Int2(column, row));

    private static TutorialBaseStep[] SellAndBuyBack(string hero, Int2 cell) =>
        OnlyIf<BattleUnitManager>(
            units => units.IsUnitOnTeam(hero, BattleUnitType.Ally),
            [
                SayOnTheShelf("sell", x: -12),
                new SetStartRoundButtonActiveTutorialStep(false), // The hand glides to where it lies.
                new SellBattleUnitTutorialStep(hero),
                new SetStartRoundButtonActiveTutorialStep(true),
                .. BuyBack(hero, cell),
                .. BuyBack(hero, cell + new Int2(0, 1)), // The other hero may stand on the first cell.
            ]
        );

    private static TutorialBaseStep[] BuyBack(string hero, Int2 cell) =>
        OnlyIf<BattleUnitManager>(
            units => !units.IsUnitOnTeam(hero, BattleUnitType.Ally),
            OnlyIf<BattleGridService>(grid => grid.FindNode(cell) is { IsEmpty: true }, Buy("sold", hero, cell))
        );
}
