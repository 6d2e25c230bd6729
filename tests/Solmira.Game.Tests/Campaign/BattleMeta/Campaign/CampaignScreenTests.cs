using Solmira.Campaign.BattleMeta.Campaign.Finish;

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
}
