using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Game.Tests.Campaign.BattleMeta.Campaign;

public sealed class CampaignScreenTests
{
    [Theory]
    [InlineData("Play")]
    [InlineData("Heroes")]
    public void WhoeverTurnsBackAtOnceFindsTheMapAgain(string button)
    {
        using var game = GameDriver.Loaded();
        game.Tap(button);
        game.Wait(0.1f);
        game.Tap("Back");
        game.Wait(1);
        Assert.True(game.Sees("StagePanel/Play"));
    }

    [Theory]
    [InlineData(2, 3)]
    [InlineData(3, 1)]
    public void AVictoryShowsTheHeroAndSpellThatItGivesAndOnlySilverTheNextTime(int cleared, int shown)
    {
        using var game = GameDriver.Loaded();
        game.ClearStages(cleared);
        game.StartStage("stage_fp_03");
        game.DecideStage(isWon: true);
        var cells = game.Find<FinishBattleScreen>().Node.FindAll<FinishScreenRewardSlot>();
        Assert.Equal(shown, cells.Count(cell => cell.Node.IsActiveSelf));
    }

    [Fact]
    public void TheBubbleOfTheLastRewardKeepsClearOfTheWindowsEdge()
    {
        using var game = GameDriver.Loaded();
        game.ClearStages(1);
        game.StartStage("stage_fp_02");
        game.DecideStage(isWon: true);
        game.Press(game.Find<FinishBattleScreen>().Node.FindAll<FinishScreenRewardSlot>().Last());
        game.Wait(1);

        var tip = game.Find<TooltipGenericScreen>();
        Assert.True(tip.m_bubble.WorldRect.Max.X < tip.Node.WorldRect.Max.X - 5);
    }

    [Theory]
    [InlineData(0, 1, "pay silver again")]
    [InlineData(5000, 1, "Put your silver into heroes")]
    [InlineData(5000, 5, "at their best")]
    public void TheLastDefeatSaysHowToGrowStronger(int silver, int level, string advice)
    {
        using var game = GameDriver.Loaded();
        game.GiveCoins(silver);
        foreach (var hero in game.Resolve<DeckService>().GetPlayerDeckAsUnitData())
            game.Resolve<BattleUnitLevel>().SaveCharacterLevel(hero.Key, level);
        game.StartStage("stage_fp_01");
        game.DecideStage(isWon: false);
        for (var heart = 0; heart < 2; heart++)
        {
            game.Tap("FinishBattleScreen/Retry");
            game.DecideStage(isWon: false);
        }
        Assert.False(game.Sees("FinishBattleScreen/Retry"));
        Assert.Contains(advice, game.Find<FinishBattleScreen>().m_defeatText.Text);
    }

    [Theory]
    [InlineData("stage_fp_01", "glof", 5, 45, 20, "5 mana left to spend.")]
    [InlineData("stage_fp_01", "fenna", 0, 45, 20, "nobody stood in front of your shooters.")]
    [InlineData("stage_fp_01", "glof", 0, 45, 20, "Hardest on you: Grunt.")]
    [InlineData("stage_fp_03", "glof", 0, 45, 20, "Round 1 is lost.")] // Its hint warns of slingers.
    [InlineData("stage_fp_01", "glof", 0, 2, 0, "time ran out.")]
    public void ADefeatSaysWhatItCameFrom(
        string stage,
        string hero,
        int mana,
        float seconds,
        float attack,
        string cause
    )
    {
        using var game = GameDriver.Loaded();
        game.SetUpFight(
            new([new(hero, 2, 2)], [new("grunt", 5, 2), new("slinger", 7, 0)])
            {
                StageKey = stage,
                Mana = mana,
                Duration = seconds,
                EnemyHealth = 100,
                EnemyAttack = attack,
            }
        );
        game.Ready();
        game.FinishRound();
        game.Until("Retry");
        Assert.EndsWith(cause, game.Find<FinishBattleScreen>().m_defeatCause.Text);
    }

    [Fact]
    public void EachTryLostToABossGetsAdviceOfItsOwn()
    {
        using var game = GameDriver.Loaded();
        Assert.Equal(3, Advice("stage_fp_05", 4).Distinct().Count());
        Assert.Single(Advice("stage_fp_01", 1).Distinct());

        string[] Advice(string stage, int round) =>
            [
                .. Enumerable
                    .Range(0, 3)
                    .Select(retry => new BattleInfo
                    {
                        StageLevel = stage,
                        RetryCount = retry,
                        RoundSettings = game.Resolve<StageManager>().GetStage(stage)!.BattleRounds[round - 1],
                    })
                    .Select(info => BattleTooltipService.AdviceAfter(info, game.Resolve<I18N>())),
            ];
    }

    [Fact]
    public void ADefeatPrintsItsTipAndWarnsOfWhatQuittingLoses()
    {
        using var game = GameDriver.Loaded();
        game.StartStage("stage_fp_04");
        game.DecideStage(isWon: false);
        game.Tap(game.See().Find("A bomb hurts everyone next to it")!.Point);
        game.Wait(1);
        Assert.False(game.Resolve<ScreenManager>().IsShown<TooltipGenericScreen>());
        Assert.Equal("battle.quit_warning", game.Resolve<IUnsavedPlay>().QuitWarning);
    }
}
