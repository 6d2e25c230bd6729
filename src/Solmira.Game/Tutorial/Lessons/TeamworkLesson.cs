using static Solmira.Game.Tutorial.Lessons.Passages;

namespace Solmira.Game.Tutorial.Lessons;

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
                Say("buy_fenna"),
                new BuyBattleUnitTutorialStep("fenna", new Int2(3, 2)),
                Say("move"),
                new MoveBattleUnitTutorialStep("fenna", new Int2(1, 2)),
                Say("buy_guard"),
                new BuyBattleUnitTutorialStep("glof", new Int2(3, 2)),
                .. WinRound("formation"),
                NextPreparation(),
                Say("merge"),
                new ClickOnBattleUnitUpgradeHUDTutorialStep("fenna"),
                new ClickOnUpgradeBattleUnitTutorialStep { PointerDirection = PointerDirection.Left },
                .. WinRound("merged"),
                NextPreparation(),
                Say("sell"),
                new SetStartRoundButtonActiveTutorialStep(false), // The hand glides to where it lies.
                new SellBattleUnitTutorialStep("glof"),
                new SetStartRoundButtonActiveTutorialStep(true),
                Say("sold"),
                new BuyBattleUnitTutorialStep("glof", new Int2(3, 2)),
                .. WinRound("spend"),
                .. CollectPrizes(),
            ]
        );
}
