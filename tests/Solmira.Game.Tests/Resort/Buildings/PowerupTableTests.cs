using Solmira.Game.Tests.Common.Startup;
using Solmira.Hosting;
using Solmira.Resort.Buildings.Powerups;

namespace Solmira.Game.Tests.Resort.Buildings;

/// <summary>The game with tables of power-ups that differ from those it ships with.</summary>
public sealed class PowerupTableTests : BuildingTestBase
{
    private readonly OwnServer m_server = new();

    protected override LaunchOptions Launch => m_server.Launch;

    public override void Dispose()
    {
        base.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void AMalformedTableAsksForARetry()
    {
        Publish("buildingpowerup", """[{ "key": "factory", "upgrade_type": "Sparkle" }]""");
        using var game = GameDriver.Loaded(Launch);
        game.ToleratesErrors = true;
        game.Tap("Resort");
        game.Until("Failed to load buildings powerup file");
    }

    [Fact]
    public void AnUnknownKeyIsSkippedAndAStepThatHasGoneStaysInTheSave()
    {
        Game.RestoreObservatory();
        Game.GrantPowerups("greenhouse", PowerupType.IncreaseShelves);
        Game.Quit();
        Publish(
            "buildingpowerup",
            """
            [{ "key": "windmill", "upgrade_type": "IncreaseXP", "multiplier_increase_per_level": 2, "max_level": 1 },
             { "key": "FACTORY", "upgrade_type": "DecreaseTime", "multiplier_increase_per_level": 0.9, "max_level": 2 }]
            """
        );
        Game.ToleratesErrors = true;
        Game.RestartInResort();
        Assert.Equal(
            "This key (windmill) doesnt match with a building or a building type",
            Assert.Single(Game.Errors).Message
        );

        CloseScreens();
        Own("blueprint_1", 2);
        Game.OpenObservatory();
        Game.Tap("DecreaseTime");
        Game.Tap("Upgrade");
        var greenhouse = Game.ModelOf("greenhouse");
        Assert.Equal(
            (3, 1),
            (Game.Powerups.GetOverallLevel(greenhouse), Game.Powerups.GetSteps(greenhouse, PowerupType.IncreaseShelves))
        );
        Assert.Equal(0, Game.Powerups.GetActivePowerupMultiplier(greenhouse, PowerupType.IncreaseShelves));
        Assert.Single(Game.Errors);
    }

    [Theory]
    [InlineData("[]")]
    [InlineData(
        """
            [{ "key": "greenhouse", "level": 2, "requirements": [
              { "$type": "ItemRequirement", "p1": 226, "quantity": 1 }, { "$type": "PlayerLevelRequirement", "quantity": 25 }] }]
            """
    )]
    public void AStepThatCannotBePaidIsNotTaken(string costs)
    {
        Publish("powerupbuildinglevel", costs);
        Game.RestoreObservatory();
        CloseScreens();
        Game.OpenObservatory();
        Game.Tap("DecreaseTime");
        Game.Tap("Upgrade");
        if (costs != "[]")
            Game.Tap("Buy");
        Game.Until("First raise the power level with other power-ups");
        Assert.Equal(1, Game.Powerups.GetOverallLevel(Game.ModelOf("greenhouse")));
        Game.Tap("IncreaseShelves");
        Assert.True(Game.Sees("Room for 1 more"));
    }

    private void Publish(string table, string rows)
    {
        m_server.Stop();
        m_server.Write($"data/{table}.json", rows);
        m_server.Start();
    }
}
