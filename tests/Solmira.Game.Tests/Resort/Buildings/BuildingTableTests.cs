using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Hosting;
using Solmira.Resort.Buildings;

namespace Solmira.Game.Tests.Resort.Buildings;

/// <summary>The game with a table of buildings that differs from the one it ships with.</summary>
public sealed class BuildingTableTests : BuildingTestBase
{
    private readonly OwnServer m_server = new();
    private readonly JArray m_table = JArray.Parse(
        File.ReadAllText(Path.Combine(ContentFolder.Find(), "data", "building.json"))
    );

    protected override LaunchOptions Launch => m_server.Launch;

    public override void Dispose()
    {
        base.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void ARowPaysItsRewardsAndRefusesWhatCannotBeBought()
    {
        const int JADE_FROG = 80;
        Row("trading_post")["levels"]!["1"] = JObject.Parse(
            $$"""
            { "duration": 1, "requirements": [{ "$type": "ItemRequirement", "p1": {{JADE_FROG}}, "quantity": 1 }],
              "rewards": [{ "$type": "ItemReward", "p1": 14, "quantity": 3 }] }
            """
        );
        Row("tea_house")["levels"]!["1"]!["requirements"] = JArray.Parse(
            """[{ "$type": "ResortLevelRequirement", "quantity": 5 }]"""
        );
        Publish();
        ReachLevel();
        Own("jade_frog", 0);
        Own("lemon", 0);

        foreach (
            var (key, refusal) in new[]
            {
                ("trading_post", "What is missing cannot be bought"),
                ("tea_house", "Your level is too low for this"),
            }
        )
        {
            Restore(key);
            Assert.Equal((false, true, false), (IsButtonGreen, Game.Sees(refusal), Game.BuildingOf(key).IsUpgrading));
            CloseScreens();
        }

        // Nothing of this needs the server.
        m_server.Stop();
        Game.ToleratesErrors = true;
        Own("jade_frog", 1);
        Restore("trading_post");
        Game.Wait(5);
        Game.TapBuilding("trading_post");
        Assert.Equal((0, 3), (Game.Amount("jade_frog"), Game.Amount("lemon")));
        Game.Quit();
        m_server.Start();
        Game.RestartInResort();
        Assert.Equal(1, Game.BuildingOf("trading_post").Level);
    }

    [Theory]
    [InlineData("""[{ "id": 1, "key": "shed" }, { "id": 1, "key": "warehouse" }]""")]
    [InlineData("""[{ "id": 1, "key": "shed", "levels": { "first": {} } }]""")]
    [InlineData("""[{ "id": 1, "key": "sh""")]
    public void ARepeatedIdOrAMalformedTableAsksForARetry(string table)
    {
        Publish(table);
        using var game = GameDriver.Loaded(Launch);
        game.ToleratesErrors = true;
        game.Tap("Resort");
        game.Until("Failed to load buildings file");
        Assert.False(game.IsLoaded);
    }

    [Fact]
    public void ASavedBuildingWhoseModelHasGoneStaysInTheSave()
    {
        var id = Game.StartBuilding("stilt_hut").Id;
        Game.Quit();
        Row("stilt_hut").Remove();
        Publish();
        Game.ToleratesErrors = true;
        Game.RestartInResort();
        Game.Wait(1);
        Assert.True(Game.Resolve<BuildingPersistence>().ContainsBuilding(id));
        CloseScreens();
        Game.TapBuilding(RECEPTION);
        Assert.True(Game.Sees(UPGRADE));
    }

    private JToken Row(string key) => m_table.Single(row => (string?)row["key"] == key);

    private void Publish(string? table = null)
    {
        m_server.Stop();
        m_server.Write("data/building.json", table ?? m_table.ToString());
        m_server.Start();
    }
}
