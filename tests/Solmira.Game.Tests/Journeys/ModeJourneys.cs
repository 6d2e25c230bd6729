using Solmira.Resort.Economy.Features;

namespace Solmira.Game.Tests.Journeys;

/// <summary>Two scenes and one save.</summary>
public sealed class ModeJourneys
{
    [Fact]
    public void EachModeKeepsItsOwnPurseAndTheResortKnowsTheCampaignsRecord()
    {
        using var game = GameDriver.InResort();
        var coins = game.ResortCoins + 70;
        game.Give("soft_currency", 70);
        game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.GUILD);

        game.LeaveResort();
        game.RestartInResort();

        Assert.Equal(coins, game.ResortCoins);
        Assert.True(game.Resolve<FeatureManager>().IsFeatureUnlocked(FeatureKeys.GUILD));
    }

    [Fact]
    public void TheBattleButtonIsAwayWhileItsScreenIsOpen()
    {
        using var game = GameDriver.InResort();

        game.Tap("Battle");
        game.Until("Matches Played: 0");
        Assert.Null(game.Runtime.Scenes.FindByName("Battle"));

        game.Tap("Close");
        game.Until("Battle");
    }
}
