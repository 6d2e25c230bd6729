using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.DailyRewards;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Game.Tests.Journeys;

public sealed partial class PanelJourneys
{
    [Fact]
    public void SavesAreForcedClearedAndDeleted()
    {
        using var game = GameDriver.Loaded(s_tester);
        game.GiveCoins(70);
        game.Use("CopyDeviceId");
        game.Seek("DeviceId");
        Assert.True(game.Sees(game.Clipboard.Text));
        Assert.DoesNotContain(File.ReadAllText(Path.Combine(game.DataDir, "device-id")), game.Clipboard.Text);
        game.Use("ForceSave");
        game.Until(() => game.IsSynced);

        game.UseAndLoad("Reload");
        Assert.Equal(70, game.Coins);
        game.UseAndLoad("ClearCache");
        Assert.Equal(70, game.Coins);

        var player = game.PlayerId;
        game.UseAndLoad("ClearServer");
        Assert.NotEqual(player, game.PlayerId);
        game.GiveCoins(70);
        player = game.PlayerId;
        game.UseAndLoad("Reset");
        Assert.Equal((false, 0), (game.PlayerId == player, game.Coins));
    }

    [Fact]
    public void ASnapshotBringsBothModesBack()
    {
        using var game = GameDriver.InResort(s_tester);
        var cell = game.FreeLand(1, 1);
        var coins = game.ResortCoins;
        game.Use("Create");
        game.Seek("Snapshot");
        game.Until("1");

        game.Key(Key.Escape);
        game.BuyBuilding("palm", cell);
        game.LeaveResort();
        game.EarnCoins();
        game.Wait(2);
        game.UseAndLoad("Load");

        Assert.Equal(0, game.Coins);
        game.EnterResort();
        Assert.Equal((null, coins), (game.ViewAt(cell)?.Building, game.ResortCoins));
    }

    [Fact]
    public void WithoutTheServerPlayAndSavingGoOn()
    {
        using var server = new OwnServer();
        server.Running.Options.DebuggerTime = 60;
        using var game = GameDriver.Loaded(server.Launch);
        game.ToleratesErrors = true;
        game.Use("Load");
        game.Wait(1);
        Assert.Contains(game.Errors, error => error.Message.StartsWith("[Request]: Error: "));
        server.Stop();

        foreach (var option in (string[])["Reset", "Create", "Load", "UploadLogs", "HealthCheckWithEngineRequest"])
        {
            var errors = game.Errors.Count;
            game.Use(option);
            game.Wait(2);
            Assert.True(game.Errors.Count > errors, option);
        }
        Assert.True(game.Saver.CanSave);
        game.GiveCoins(70);
        game.Restart();
        server.Start();
        game.Load();
        Assert.Equal(70, game.Coins);
    }

    [Fact]
    public void TheResortsPurseLevelsAndGiftsChangeAtOnceAndForGood()
    {
        using var game = GameDriver.InResort(s_tester);
        var (coins, gems) = (game.ResortCoins, game.Gems);
        game.Enter("Amount", "30");
        game.Use("AddHardCurrency");
        game.Use("AddHardCurrency");
        game.Use("RemoveHardCurrency");
        game.Enter("ItemsID", $"{(int)ItemID.Soft_Currency}");
        game.Enter("ItemsAmount", "700");
        game.Use("AddByID");
        game.Use("RemoveSoftCurrency");
        game.Key(Key.Escape);
        Assert.True(game.Sees($"{gems + 30}"));
        game.Until($"{coins + 670:N0}");

        game.Use("UnlockAllFeatures");
        game.Enter("PlayerLevel", "0");
        game.Enter("CurrentDailyReward", "99");
        game.Enter("SpecialOffersID", "1");
        game.Use("AddOffer");
        game.ToleratesErrors = true;
        game.Use("SetPlayerLevel");
        game.Use("SetDailyCurrentReward");
        Assert.Equal(2, game.Errors.Count);
        game.ToleratesErrors = false;
        game.Enter("CurrentDailyReward", "3");
        game.Use("SetDailyCurrentReward");
        game.Enter("PlayerLevel", "7");
        game.Use("SetPlayerLevel");
        game.Use("PlayerLevelUp");
        game.Use("ForceLocalSave");

        game.RestartInResort();
        Assert.Equal((coins + 670, gems + 30), (game.ResortCoins, game.Gems));
        Assert.Equal(8, game.Resolve<PlayerManager>().CurrentLevel);
        Assert.True(game.Resolve<FeatureManager>().IsFeatureUnlocked(FeatureKeys.REGATTA));
        Assert.Equal(3, game.Resolve<DailyRewardsPersistence>().CurrentReward);
        Assert.Single(game.Resolve<IAPPersistence>().RunningSpecialOffers);
    }
}
