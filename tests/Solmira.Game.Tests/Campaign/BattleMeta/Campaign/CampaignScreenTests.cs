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
}
