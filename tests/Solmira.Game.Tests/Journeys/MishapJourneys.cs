using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Backend;
using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Journeys;

public sealed class MishapJourneys
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void PlayGoesOnWithAFlakyBackendAndTheServerEndsUpWithTheDevicesSave(int seed)
    {
        using var server = new OwnServer();
        using var proxy = new FlakyProxy(server.Running.Address, seed) { Flakiness = 0.5 };
        using var game = new GameDriver(new() { Server = proxy.Address }) { ToleratesErrors = true };
        for (var session = 1; session <= 3; session++)
        {
            game.Restart();
            LoadWithRetries(game);
            for (var turn = 0; turn < 10; turn++)
            {
                game.EarnCoins();
                game.BuyALevel();
                // A window's frames do not wait for the backend, so here answers come late and overlap other saves.
                for (var frame = 0; frame < turn * 20; frame++)
                    game.Runtime.Step(1 / 60.0);
                game.Wait(turn % 2);
            }
            Assert.Equal((session * 10, null), (Ledger.Of(game).Wins, Ledger.Of(game).Fault));
        }

        game.FramesPerSecond = 5;
        game.Until(() => game.IsSynced, 3600);
        Assert.Equal(Ledger.Of(game), Ledger.Of(game, server.Running.ReadSave(game.PlayerId)));
        Assert.Equal(Enum.GetValues<FlakyProxy.Fault>(), proxy.Happened.Order());
        Assert.DoesNotContain(game.Errors, error => error.Exception is not (null or LoadingException));
    }

    [Fact]
    public void AFirstSessionThatTheServerNeverHeardOfIsKeptButAResetStillWipes()
    {
        using var wire = new WireServer { Status = 500 };
        using var game = new GameDriver { ToleratesErrors = true };
        game.PlayOnUntil(() => game.Runtime.Scenes.Active.Name == SceneNames.BATTLE);
        using (new Detour(game, "", wire.Address))
        {
            game.Load();
            game.FindShells(4);
            game.Saver.TrySaveLocalAndServer();
            game.Wait(1);
            game.Saver.LockSave();
        }

        game.Restart();
        game.Load();
        Assert.Equal(4, game.Shells);

        game.Saver.LockSave();
        var isReset = false;
        Corvane.SDK.CorvaneSDK.Player.ResetPlayer(_ => isReset = true, null);
        game.Until(() => isReset, 5);
        game.Restart();
        game.Load();
        Assert.Equal(0, game.Shells);
    }

    [Fact]
    public void WhatOnlyTheServerGotBeforeACrashDoesNotStayMixedIntoItsSave()
    {
        using var game = GameDriver.Loaded();
        game.EarnCoins();
        game.SaveOnServer();
        game.Restart();
        var file = Path.Combine(game.DataDir, Preferences.FILE_NAME);
        var written = File.ReadAllText(file);
        game.Load();
        game.BuyALevel();
        game.SaveOnServer();
        game.Quit();
        File.WriteAllText(file, written);

        game.Restart();
        game.Load();
        game.EarnCoins();
        game.SaveOnServer();

        Assert.Equal(0, Ledger.Of(game).LevelsBought);
        Assert.Equal(Ledger.Of(game), Ledger.Of(game, game.Server.ReadSave(game.PlayerId)));
    }

    [Fact]
    public void WhatTheMapSavedAsThePlayerLeftItIsSentFromTheResort()
    {
        using var game = GameDriver.Loaded();
        game.EarnCoins();
        game.SaveOnServer();
        game.BuyALevel();
        var ledger = Ledger.Of(game);

        game.EnterResort();
        game.Until(() => game.IsSynced);
        var sent = game.Server.ReadSave(game.PlayerId);
        game.Restart();
        game.Load();
        Assert.Equal((1, ledger), (ledger.LevelsBought, Ledger.Of(game, sent)));
    }

    [Fact]
    public void ABattleSceneThatBreaksWhenAFightIsLeftGivesTheDialog()
    {
        using var game = GameDriver.Loaded();
        game.StartStage("stage_fp_01");
        game.UntilPreparation();
        game.ToleratesErrors = true;
        game.Runtime.Scenes.Register(SceneNames.BATTLE, _ => throw new InvalidOperationException("Broken."));

        game.Tap("Pause");
        game.Tap("Exit");

        game.Until("Failed to load game scene");
    }

    private static void LoadWithRetries(GameDriver game)
    {
        while (true)
        {
            game.PlayOnUntil(() => game.IsLoaded || game.Sees("Retry"));
            if (game.IsLoaded)
                return;
            game.Tap("Retry");
        }
    }
}
