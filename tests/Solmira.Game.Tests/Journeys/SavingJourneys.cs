using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Backend;
using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Journeys;

public sealed class SavingJourneys
{
    private const string OUTDATED = "Your progress has changed";

    [Fact]
    public void AChangeReachesTheDeviceAndThenTheServerOnSchedule()
    {
        using var game = GameDriver.Loaded();
        game.Wait(4);
        game.FindShells(3);

        // The schedule runs from the save that opens the first stage, as loading ends.
        game.Wait(39);
        Assert.Equal(0, game.ShellsOnDevice);
        game.Wait(3);
        Assert.Equal((3, 0), (game.ShellsOnDevice, game.ShellsOn(game.Server)));

        // The attribute check after 50 seconds brings the server's turn forward.
        game.Wait(5);
        Assert.Equal(3, game.ShellsOn(game.Server));
        Assert.Empty(game.Saver.PersistenceKeysToDirtyForServer);
    }

    [Fact]
    public void ClosingSavesOnTheDeviceTheNextStartSendsItOnAndAWipedDeviceGetsItBack()
    {
        using var game = GameDriver.Loaded();
        game.Wait(4);
        game.FindShells(5);

        game.Restart();
        game.Load();
        Assert.Equal((5, 0), (game.Shells, game.ShellsOn(game.Server)));
        game.Wait(4);
        Assert.Equal(5, game.ShellsOn(game.Server));

        game.RestartWithoutPreferences();
        game.Load();
        Assert.Equal(5, game.Shells);
    }

    [Fact]
    public void ADiskThatTakesNoSaveIsReportedAtOnceAndTriedUntilItDoes()
    {
        using var game = GameDriver.Loaded();
        var preferences = game.Runtime.Get<Preferences>();
        Assert.True(preferences.TryWriteNow()); // A write under way has a file where the obstacle goes.
        var obstacle = Path.Combine(game.DataDir, Preferences.FILE_NAME + ".tmp");
        Directory.CreateDirectory(obstacle);
        game.ToleratesErrors = true;
        game.FindShells(3);
        game.Resolve<SignalBus>().Fire(new OnSavePlayerSignal());
        Assert.False(preferences.TryWriteNow());
        game.Until("Your progress cannot be saved");
        game.Tap("Confirm");

        Directory.Delete(obstacle);
        game.Wait(6); // The disk works in real time.
        Assert.True(SpinWait.SpinUntil(() => !preferences.IsFailing, TimeSpan.FromSeconds(30)));
        Assert.Contains("seashell", File.ReadAllText(Path.Combine(game.DataDir, Preferences.FILE_NAME)));
        Assert.False(game.Sees("Your progress cannot be saved"));
    }

    [Fact]
    public void NothingIsLostWhileTheServerIsAway()
    {
        using var server = new OwnServer();
        using var game = GameDriver.Loaded(server.Launch);
        game.Wait(4);

        server.Stop();
        game.ToleratesErrors = true;
        game.FindShells(2);
        game.Wait(65);
        game.FindShells(5);
        game.Quit();
        server.Start();
        game.Restart();
        game.Load();
        game.Wait(4);

        Assert.Equal((7, 7), (game.Shells, game.ShellsOn(server.Running)));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 11)]
    public void ARefusedSaveStopsSavingAndLeadsThroughLoading(bool serverCopyWins, int shellsAfterwards)
    {
        using var game = GameDriver.Loaded();
        game.FindShells(1);
        game.SaveOnServer();
        if (serverCopyWins)
            game.Server.MarkSaveOutdated(game.PlayerId);
        else
            game.Server.InvalidateDeviceCaches(game.PlayerId);

        game.ToleratesErrors = true;
        game.FindShells(10);
        game.Saver.TrySaveLocalAndServer();
        game.Until(OUTDATED);
        game.ToleratesErrors = false;
        game.FindShells(100);
        game.Wait(70);
        game.Tap("Confirm");
        game.Until(() => !game.IsLoaded);
        game.Load();
        game.SaveOnServer();

        Assert.Equal((shellsAfterwards, shellsAfterwards), (game.Shells, game.ShellsOn(game.Server)));
    }

    [Fact]
    public void ARequestDuringARunningSaveIsStoredAtOnceAndSentAfterwards()
    {
        using var game = GameDriver.Loaded();
        game.Wait(4);
        using var sync = new Detour(game, "/sync") { IsHolding = true };
        game.FindShells(1);
        game.Saver.TrySaveLocalAndServer();

        var callbacks = 0;
        for (var i = 0; i < 2; i++)
        {
            game.FindShells(1);
            game.Resolve<SignalBus>().Fire(new OnSavePlayerSignal(ShouldSaveOnServer: true, () => callbacks++));
        }
        game.Wait(1);
        Assert.Equal((3, 1, 0), (game.ShellsOnDevice, game.ShellsOn(game.Server), callbacks));

        sync.IsHolding = false;
        game.Wait(1);
        Assert.Equal((3, 2, 2), (game.ShellsOn(game.Server), callbacks, sync.Count));
    }

    [Fact]
    public void LeavingTheWindowOrTheSceneSavesOnTheDeviceUnlessSavingIsLocked()
    {
        using var game = GameDriver.Loaded();
        game.Wait(4);
        var sent = game.RequestsTo("forceSave");

        game.FindShells(1);
        game.SetMinimised(true);
        game.SetMinimised(false);
        Assert.Equal(1, game.ShellsOnDevice);

        game.FindShells(1);
        game.Runtime.Scenes.Load(SceneNames.BATTLE);
        game.Step();
        game.Load();
        Assert.Equal((2, sent), (game.Shells, game.RequestsTo("forceSave")));

        game.FindShells(1);
        game.Resolve<SignalBus>().Fire<OnLockSaveSignal>();
        game.SetFocus(false);
        Assert.Equal(2, game.ShellsOnDevice);
        game.Saver.TrySaveLocalAndServer(force: true);
        game.Wait(1);
        Assert.Equal(3, game.ShellsOn(game.Server));
    }

    [Fact]
    public void AVisitNeverSaves()
    {
        using var game = GameDriver.Loaded();
        game.Wait(4);
        game.Runtime.Scenes.Persistent.Container.Unbind<IFriendMode>();
        game.Runtime.Scenes.Persistent.Container.BindInstance<IFriendMode>(new Visit());
        game.Runtime.Scenes.Load(SceneNames.BATTLE);
        game.Step();
        game.Load();

        game.FindShells(9);
        game.Saver.TrySaveLocalAndServer(force: true);
        game.Wait(70);

        Assert.Equal((0, 0), (game.ShellsOnDevice, game.ShellsOn(game.Server)));
    }

    [Theory]
    [InlineData("<html>Not JSON</html>")]
    [InlineData("""{ "data": null }""")]
    public void ABadSyncAnswerFallsBackOnTheDeviceCopyAndWithoutOneOnTheDialog(string answer)
    {
        using var wire = new WireServer { Status = 200, Body = answer };
        using var game = GameDriver.Loaded();
        game.FindShells(6);
        game.SaveOnServer();
        game.ToleratesErrors = true;

        game.Restart();
        using (new Detour(game, "/sync", wire.Address))
            game.Load();
        Assert.Equal(6, game.Shells);

        game.RestartWithoutPreferences();
        using (new Detour(game, "/sync", wire.Address))
            game.LoadUntil("Failed to load persistence");
        game.Tap("Retry");
        game.Load();
        Assert.Equal(6, game.Shells);
    }

    [Fact]
    public void ASyncAnswerAfterTheTimeOutPopulatesNothingAndTheRetryStillTakesTheServersCopy()
    {
        using var game = GameDriver.Loaded();
        game.FindShells(6);
        game.SaveOnServer();
        game.FindShells(10);
        game.Server.MarkSaveOutdated(game.PlayerId);
        game.ToleratesErrors = true;

        game.Restart();
        using (new Detour(game, "/sync") { IsHolding = true })
            game.LoadUntil("Failed to load persistence");
        game.Wait(1);
        Assert.Equal(0, game.Shells);

        game.Tap("Retry");
        game.Load();
        Assert.Equal(6, game.Shells);
    }

    [Fact]
    public void ARecordOfAForeignTypeIsNotMadeAndIsKeptWhenTheRecordChanges()
    {
        const string FOREIGN = """{ "m_items": { "$type": "System.IO.FileInfo, System.Runtime" } }""";
        using var game = GameDriver.Loaded();
        game.SaveOnServer();
        FennickPlayerPrefs.Set(SaveProbe.KEY, FOREIGN);
        game.ToleratesErrors = true;

        game.Restart();
        game.Load();
        game.FindShells(1);
        game.SaveOnServer();

        Assert.Contains(
            game.Errors,
            error => error.Message.StartsWith($"Error populating persistence: {SaveProbe.KEY}")
        );
        Assert.Equal(
            FOREIGN,
            File.ReadAllText(Directory.GetFiles(Path.Combine(game.DataDir, SetAside.FOLDER)).Single())
        );
    }

    [Fact]
    public void AttributesGoWithTheSaveAndOneThatTheServerLacksIsSentAgain()
    {
        using var game = GameDriver.Loaded();
        game.FindShells(12);
        game.SaveOnServer();
        game.Resolve<CorvaneAttributeConfig>()
            .SetConfigurations([
                new()
                {
                    Name = "shells",
                    PersistenceKeyName = SaveProbe.KEY,
                    JsonPathExpression = "m_items.seashell",
                    Regex = @"\d+",
                },
                new()
                {
                    Name = "letters",
                    PersistenceKeyName = SaveProbe.KEY,
                    JsonPathExpression = "m_items.seashell",
                    Regex = "[a-z]+",
                },
            ]);

        game.Wait(52);

        Corvane.Models.Entities.AttributeItem[]? held = null;
        Corvane.SDK.CorvaneSDK.AttributesController.GetPlayerAttributes(response => held = response.Attributes, null);
        game.Until(() => held is not null);
        Assert.Equal(12, PlayerPersistenceManager.GetAttributeItem(held!, "shells")?.Value);
        Assert.Null(PlayerPersistenceManager.GetAttributeItem(held!, "letters"));
    }

    private sealed class Visit : IFriendMode
    {
        public bool IsFriendMode => true;

        public void LoadGameAsDefaultMode() { }
    }
}
