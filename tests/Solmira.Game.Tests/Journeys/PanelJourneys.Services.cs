using Corvane.Http;
using Corvane.SDK.Internal;
using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Journeys;

public sealed partial class PanelJourneys
{
    [Fact]
    public void AnEnvironmentAnABGroupAndALanguageTakeEffectAtTheNextStart()
    {
        using var server = new OwnServer();
        server.Running.Options.DebuggerTime = 60;
        server.Write("groups/beta/text/english/startup.json", """{"tester.title": "Beta panel"}""");
        server.Write("text/french/texts.json", """{"tester.title": "Panneau d'essai"}""");
        using var game = GameDriver.Loaded(server.Launch);
        game.Choose("OverrideEnvironment", "Staging");
        game.Enter("ABLocalization", "Beta");
        game.Use("OverrideABLocalization");
        game.Use("ApplyChanges");
        Assert.False(game.IsRunning);

        game.Restart();
        game.Load();
        game.OpenPanel();
        Assert.True(game.Sees("Beta panel"));
        Assert.Equal("staging", CorvaneHttp.RequestHistory[0].Headers["environment"][0]);

        game.Choose("OverrideEnvironment", "Auto");
        game.Use("OverrideABLocalization");
        game.Enter("LocalizationLanguage", "French");
        game.Restart();
        game.Load();
        game.OpenPanel();
        Assert.True(game.Sees("Panneau d'essai"));
        Assert.NotEqual("staging", CorvaneHttp.ApiEnviroment);
    }

    [Fact]
    public void ABucketThatDoesNotExistIsResetOverTheRetryDialog()
    {
        using var game = GameDriver.Loaded(s_tester);
        game.ToleratesErrors = true;
        game.Enter("ContentBucket", "nowhere");
        game.Restart();
        game.PlayOnUntil(() => game.Sees("Failed to download game data"));

        game.OpenPanel();
        game.Use("ResetContentBucket");
        game.ToleratesErrors = false;
        game.Use("Reload");
        game.Load();
    }

    [Fact]
    public void LogsAndRequestsAreCopiedAndUploadedWithoutTheDeviceId()
    {
        using var game = GameDriver.Loaded(s_tester);
        game.ToleratesErrors = true;
        Log.Error("One broken\nline");
        game.Use("Logs");
        game.Use("CopyLogs");
        Assert.Matches(@"Error Summary =+\n\n(#\d+ .*\n)*#\d+ One brokenline\n", game.Clipboard.Text);
        Assert.Matches(@"\n-{27}\n\n#\d+ - \[ERROR\]\n\nOne broken\nline\n\n +at ", game.Clipboard.Text);

        game.Restart();
        game.Load();
        game.Choose("FromSession", "Previous");
        game.Use("CopyLogs");
        Assert.Contains("#1 - [ERROR]\n\nOne broken\nline", game.Clipboard.Text);

        game.Use("UploadLogs");
        Assert.Equal("One broken\nline", (string?)JArray.Parse(Fetch(game))[0]["message"]);
        game.Use("SaveRequestHistory");
        var history = Fetch(game);
        Assert.Contains("apimatch", history);
        Assert.DoesNotContain(File.ReadAllText(Path.Combine(game.DataDir, "device-id")), history);
    }

    [Fact]
    public void BothTransportsCheckTheServersHealthAndAreLoggedFromTheNextStart()
    {
        using var game = GameDriver.Loaded(s_tester);
        game.Use("EnableHttpClientLogs");
        game.Use("HealthCheckWithHttpClient");
        game.Use("HealthCheckWithEngineRequest");
        game.Wait(1);
        Assert.Equal(2, game.Log.Count(entry => entry.Message.StartsWith("Status: 200\n")));
        Assert.DoesNotContain(game.Log, entry => entry.Message.StartsWith($"[{nameof(EngineWebRequest)}]"));

        game.Restart();
        game.Load();
        Assert.Contains(game.Log, entry => entry.Message.StartsWith($"[{nameof(EngineWebRequest)}] Get http"));
    }

    [Fact]
    public void TexturesFillTheMemoryUntilTheyAreReleasedAndACrashIsTheHosts()
    {
        using var game = GameDriver.Loaded(s_tester);
        game.Choose("CrashType", "Abort");
        game.Use("GenerateCrash");
        Assert.Equal([CrashCategory.Abort], game.Crashes);

        var (before, enough) = (Environment.WorkingSet, 64 << 20);
        // 16 MB each; meanwhile the system may take back pages of other things.
        for (var i = 0; i < 32 && Environment.WorkingSet - before < enough; i++)
            game.Use("CreateTexture");
        Assert.InRange(Environment.WorkingSet - before, enough, long.MaxValue);
        game.Use("ReleaseTexture");
    }

    [Fact]
    public void ACampaignPaysAndTheNextReminderShowsAtOnce()
    {
        using var game = GameDriver.InResort(s_tester);
        var (coins, goods) = (game.ResortCoins, game.Storage.GetItemAmount(10));
        game.Use("RequestCampaignEngagement");
        game.Until(() => game.ResortCoins > coins, 5);
        Assert.Equal((coins + 250, goods + 5), (game.ResortCoins, game.Storage.GetItemAmount(10)));

        game.ToleratesErrors = true;
        game.Use("ScheduleAllNotifications");
        game.Use("TriggerNextNotification");
        game.Key(Key.Escape);
        game.Until("The resort is open", 5);
    }

    private static string Fetch(GameDriver game)
    {
        game.Clipboard.Text = "";
        game.Until(() => game.Clipboard.Text != "");
        using var client = new HttpClient();
        return client.GetStringAsync(game.Clipboard.Text).Result;
    }
}
