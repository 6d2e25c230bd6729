using Solmira.Common.Startup.Content;
using Solmira.Common.UI.Dialogs;
using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Journeys;

public sealed class StartUpJourneys
{
    private const string NO_SERVER = "Connecting to the server failed";

    [Fact]
    public void TheBarOnlyGrowsNoRawKeyShowsAndTheSecondStartFindsTheSamePlayer()
    {
        using var game = new GameDriver();
        game.PlayOnUntil(() => game.Runtime.Scenes.Active.Name == SceneNames.LOADING);
        List<float> levels = [];
        while (game.Runtime.Scenes.Active.Name == SceneNames.LOADING && levels.Count < 40)
        {
            levels.Add(game.Find<ProgressBar>().Value);
            Assert.DoesNotContain("loading_operation", game.See().ToString());
            game.Step();
        }
        Assert.Equal(levels.Order(), levels);
        Assert.True(levels[^1] > levels[0] + 0.2f);
        game.Load();
        var player = game.PlayerId;

        game.Restart();
        game.Load();

        Assert.Equal(player, game.PlayerId);
    }

    [Fact]
    public void WithoutAServerTheDialogShowsAndRetryResumesAtTheFailedStep()
    {
        using var server = new OwnServer();
        server.Stop();
        using var game = new GameDriver(server.Launch) { ToleratesErrors = true };
        game.LoadUntil(NO_SERVER);
        game.Tap("Retry");
        game.Until(NO_SERVER);
        Assert.False(game.Sees("Cancel"));

        server.Start();
        using var settings = new Detour(game, "remote-settings.json");
        game.Tap("Retry");
        game.Load();

        Assert.Equal(0, settings.Count);
        Assert.Equal(2, game.Errors.Count(error => error.Exception is LoadingException));
    }

    [Fact]
    public void EscapeAsksWhetherToQuitOnlyOnceTheGameHasLoaded()
    {
        const string QUESTION = "Leaving so soon?";
        using var game = new GameDriver();
        game.PlayOnUntil(() => game.Runtime.Scenes.Active.Name == SceneNames.BATTLE);
        game.Key(Key.Escape);
        game.Load();
        Assert.False(game.Resolve<ScreenManager>().IsShown<GenericScreen>());

        game.Key(Key.Escape);
        game.Until(QUESTION, 1);
        game.Key(Key.Escape);
        game.UntilGone(QUESTION);

        game.Key(Key.Escape);
        game.Tap("Confirm");
        Assert.False(game.IsRunning);
    }

    [Fact]
    public void MaintenanceShowsItsNoticeUntilItIsOver()
    {
        using var game = new GameDriver { ToleratesErrors = true };
        game.Server.Options.Maintenance = new("Back soon", "We are polishing the Sunstone.");
        game.LoadUntil("We are polishing the Sunstone.");
        Assert.True(game.Sees("Back soon"));

        game.Server.Options.Maintenance = null;
        game.Tap("Retry");
        game.Load();

        Assert.Equal(1, game.RequestsTo("apimatch"));
    }

    [Fact]
    public async Task AForcedUpdateLeadsToTheStoreAndNoFurther()
    {
        using var game = new GameDriver();
        game.Server.Options.UpdateRequired = true;
        game.LoadUntil("New version found!");
        game.Tap("Go to store");
        game.Wait(100);

        Assert.Equal(SceneNames.LOADING, game.Runtime.Scenes.Active.Name);
        Assert.Equal(0, game.RequestsTo("loginplayer"));
        using var browser = new HttpClient(new HttpClientHandler { UseProxy = false });
        Assert.Contains("Update Solmira", await browser.GetStringAsync(Assert.Single(game.OpenedUrls)));
    }

    [Fact]
    public void AChangedTextShowsAfterARestartAndOneVersionRemains()
    {
        using var server = new OwnServer();
        server.Write("text/english/greeting.json", """{ "greeting": "Hello" }""");
        using var game = GameDriver.Loaded(server.Launch);
        Assert.Equal("Hello", game.Resolve<I18N>().Get("greeting"));

        server.Write("text/english/greeting.json", """{ "greeting": "Ahoy" }""");
        game.Restart();
        game.Load();

        Assert.Equal("Ahoy", game.Resolve<I18N>().Get("greeting"));
        Assert.Single(Directory.GetDirectories(game.Resolve<ICacheManager>().MountFilePath("content/localization")));
    }

    [Fact]
    public void AGroupWithoutContentOfItsOwnGetsEverybodys()
    {
        using var game = new GameDriver { ToleratesErrors = true };
        game.Server.Options.RemoteSettings["ab_group_game_data"] = "Blue";
        game.Load();

        Assert.Contains("/solmira/blue/game_data.zip", Assert.Single(game.Errors).Message);
        Assert.Equal("solmira g:blue", BucketInfo.GetBucket());
    }

    [Fact]
    public void AMalformedBattleTableGivesTheDialogAndNotAnEndlessWait()
    {
        using var server = new OwnServer();
        server.Write("data/battlestages.json", """[{ "key": "stage_fp_01", "stage_nodes": [null] }]""");
        using var game = new GameDriver(server.Launch) { ToleratesErrors = true };

        game.LoadUntil("The fight could not be prepared");

        Assert.False(game.IsLoaded);
    }

    [Fact]
    public void AnEmptyItemTableGivesTheDialogAndLeavesTheSaveAlone()
    {
        using var server = new OwnServer();
        using var game = GameDriver.Loaded(server.Launch);
        game.FindShells(4);
        game.SaveOnServer();
        server.Write("data/item.json", "[]");

        game.ToleratesErrors = true;
        game.Restart();
        game.LoadUntil("Failed to load item file");
        game.Wait(70);
        game.SetFocus(false);

        Assert.Equal((4, 4), (game.ShellsOnDevice, game.ShellsOn(server.Running)));
    }
}
