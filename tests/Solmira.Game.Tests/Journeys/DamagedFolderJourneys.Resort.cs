using System.Text.RegularExpressions;
using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Backend;
using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Journeys;

// The resort is loaded only after the campaign has loaded and saved.
public sealed partial class DamagedFolderJourneys
{
    private const string LAYOUT = "BuildingsTilemapCellPersistable";
    private const string BUILDINGS = "BuildingPersistence";

    [Theory]
    [InlineData("every record cut")]
    [InlineData("a building's id garbled")]
    [InlineData("the layout missing and the answer lost")]
    [InlineData("the account lost, and then the device's save")]
    public void TheResortComesBack(string damage)
    {
        using var wire = new WireServer { Status = 500 };
        using var game = GameDriver.InResort();
        var (cell, palm, coins) = PlantPalm(game);
        var keys = game
            .Runtime.Scenes.Active.Container.ResolveAll<ILocalDataPersistable>()
            .Select(record => record.Key)
            .ToList();
        game.Quit();
        if (damage == "every record cut")
            EditSave(game.DataDir, save => keys.FindAll(save.ContainsKey).ForEach(key => save[key] = save[key][..^3]));
        else if (damage == "a building's id garbled")
            EditSave(game.DataDir, save => save[LAYOUT] = save[LAYOUT].Replace($"{palm}", $"?{palm}"));
        else if (damage == "the layout missing and the answer lost")
            EditSave(game.DataDir, save => save.Remove(LAYOUT));
        else
            s_damages["database deleted"](game.DataDir);

        game.Restart();
        game.Load();
        game.SaveOnServer();
        if (damage == "the account lost, and then the device's save")
        {
            game.RestartWithoutPreferences();
            game.Load();
        }
        if (damage == "the layout missing and the answer lost")
        {
            game.ToleratesErrors = true;
            using (new Detour(game, "/sync", wire.Address))
            {
                game.Tap("Resort");
                game.Until("Failed to load persistence");
                game.Wait(1);
            }
            game.Tap("Retry");
            game.Until("Build");
        }
        else
            game.EnterResort();

        Assert.Equal((palm, coins), (game.ViewAt(cell)?.Building?.Id, game.ResortCoins));
    }

    [Theory]
    [InlineData(LAYOUT)]
    [InlineData(BUILDINGS)]
    public void AResortRecordThatNobodyCanReadIsSetAsideAndTheResortOpens(string key)
    {
        using var game = GameDriver.InResort();
        var (_, palm, coins) = PlantPalm(game);
        game.Quit();
        s_damages["database deleted"](game.DataDir);
        EditSave(game.DataDir, save => save[key] = save[key].Replace($"{palm}", $"?{palm}"));

        game.ToleratesErrors = true;
        game.RestartInResort();

        Assert.Equal(coins, game.ResortCoins);
        Assert.Contains(SetAsideIn(game), text => text.Contains($"?{palm}"));
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(int.MinValue)]
    public void LevelsThatCannotBeLeaveTheResortOpen(int level)
    {
        using var game = GameDriver.InResort();
        var (cell, palm, coins) = PlantPalm(game);
        game.Quit();
        EditSave(
            game.DataDir,
            save =>
            {
                save[BUILDINGS] = Regex.Replace(save[BUILDINGS], """(?<="Level":)-?\d+""", $"{level}");
                save["PlayerPersistence"] = $$$"""{"m_playerDataPersisted":{"m_currentLevel":{{{level}}}}}""";
                save["ResortLevelPersistence"] = $$"""{"m_currentResortLevel":{{level}}}""";
            }
        );

        game.RestartInResort();

        Assert.Equal((palm, coins), (game.ViewAt(cell)?.Building?.Id, game.ResortCoins));
        Assert.InRange(game.Levels.CurrentLevel, 1, 1000);
        Assert.InRange(game.Ranks.CurrentLevel, 1, 1000);
    }

    [Fact]
    public void AGiftFromASaveThatOnlyTheServerGotBringsTheRestOfThatSave()
    {
        using var game = GameDriver.InResort();
        PlantPalm(game);
        game.RestartInResort();
        var file = Path.Combine(game.DataDir, Preferences.FILE_NAME);
        var earlier = File.ReadAllText(file);
        var (cell, palm, coins) = PlantPalm(game);
        game.QueueGift(new ItemReward((int)ItemID.Hard_Currency, 3));
        game.SaveOnServer();
        game.Quit();
        File.WriteAllText(file, earlier);

        game.Restart();
        game.Load();
        game.SaveOnServer();
        game.EnterResort();

        Assert.Equal((palm, coins), (game.ViewAt(cell)?.Building?.Id, game.ResortCoins));
        Assert.Contains(SetAsideIn(game), text => text.Contains($"{palm}"));
    }

    [Fact]
    public void AMarkSetInTheCampaignIsMetOnTheWayToTheResortAndOnlyOnce()
    {
        using var game = GameDriver.InResort();
        var (cell, palm, coins) = PlantPalm(game);
        game.LeaveResort();
        game.SaveOnServer();
        FennickPlayerPrefs.Set(LAYOUT, "{}");
        game.Server.MarkSaveOutdated(game.PlayerId);
        game.ToleratesErrors = true;

        game.EnterResort();
        game.Give("soft_currency", 1);
        game.LeaveResort();
        game.EnterResort();

        Assert.Equal((palm, coins + 1), (game.ViewAt(cell)?.Building?.Id, game.ResortCoins));
    }

    private static (Int2 Cell, Guid Id, int CoinsLeft) PlantPalm(GameDriver game)
    {
        var cell = game.FreeLand(1, 1);
        var palm = game.BuyBuilding("palm", cell).Id;
        game.SaveOnServer();
        return (cell, palm, game.ResortCoins);
    }
}
