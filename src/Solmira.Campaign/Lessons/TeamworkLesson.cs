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

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: CampLesson.NAME,
            [
                Say("fenna"),
                .. EnterStage("stage_fp_02"),
                .. Buy("buy_fenna", "fenna", new Int2(3, 2)),
                SayOnTheShelf("move"),
                new MoveBattleUnitTutorialStep("fenna", new Int2(1, 2)),
                .. Buy("buy_guard", "glof", new Int2(3, 2)),
                .. WinRound("formation"),
                NextPreparation(),
                .. Enhance("merge", "fenna"),
                .. WinRound("merged"),
                NextPreparation(),
                .. SellAndBuyBack("glof", new Int2(3, 2)),
                .. WinRound("spend"),
                .. CollectPrizes(),
            ]
        );

    private static TutorialBaseStep[] SellAndBuyBack(string hero, Int2 cell) =>
        OnlyIf<BattleUnitManager>(
            units => units.IsUnitOnTeam(hero, BattleUnitType.Ally),
            [
                SayOnTheShelf("sell", x: -12),
                new SetStartRoundButtonActiveTutorialStep(false), // The hand glides to where it lies.
                new SellBattleUnitTutorialStep(hero),
                new SetStartRoundButtonActiveTutorialStep(true),
                .. OnlyIf<BattleGridService>(grid => grid.FindNode(cell) is { IsEmpty: true }, Buy("sold", hero, cell)),
            ]
        );
}
