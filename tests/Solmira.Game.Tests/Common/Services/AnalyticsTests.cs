using Solmira.Common.Platform.Analytics;
using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.Memory;

namespace Solmira.Game.Tests.Common.Services;

public sealed class AnalyticsTests
{
    [Fact]
    public void EachLoadingStepIsReportedOnceAsItStartsAndOnceAsItEnds()
    {
        using var game = GameDriver.Loaded();

        foreach (
            var (scene, group) in new[]
            {
                (SceneNames.LOADING, GroupNames.LOADING),
                (SceneNames.BATTLE, GroupNames.BATTLE),
            }
        )
        {
            var expected = game.Resolve<LoadingSettings>()
                .GetLoadOrder(group)!
                .SelectMany(
                    (step, number) => new[] { $"Start {number} {step.Name}", $"Completed {number} {step.Name}" }
                );
            var reported =
                from step in game.AnalyticsEvents("loadingStep")
                where (string?)step["gameScene"] == scene
                select $"{step["actionName"]} {step["loadingStepNumber"]} {step["loadingStep"]}";
            Assert.Equal(expected, reported);
        }
        var ends = game.AnalyticsEvents("loadingComplete");
        Assert.Equal([SceneNames.LOADING, SceneNames.BATTLE], ends.Select(end => (string?)end["gameScene"]));
        Assert.All(ends, end => Assert.True((float)end["duration"]! > 0));

        game.Quit();
        var session = Assert.Single(game.ReadJournal(LocalSessionRecorder.FILE_NAME));
        Assert.Equal(2, (int)session["events"]!["loadingComplete"]!);
    }

    [Fact]
    public void AFailedStepIsReportedAsStartedOnly()
    {
        using var game = new GameDriver { ToleratesErrors = true };
        game.Server.Options.Maintenance = new("Closed", "Back soon");
        game.PlayOnUntil(() => game.Sees("Back soon"));

        var last = game.AnalyticsEvents("loadingStep")[^1];
        Assert.Equal("Start CorvaneMaintenanceLoadingOperation", $"{last["actionName"]} {last["loadingStep"]}");
        Assert.Empty(game.AnalyticsEvents("loadingComplete"));
    }

    [Fact]
    public void AnEventCarriesTheDefaultsAndNothingOfItsLastUse()
    {
        using var game = new GameDriver();
        game.Server.Options.RemoteSettings["ab_group_firebase"] = "B";
        game.Load();
        var manager = game.Resolve<AnalyticsManager>();

        manager.SendLowMemoryEvent(level: 4, 1, 2, 3);
        manager.SendLowMemoryEvent(level: -1, 1, 2, 3);
        manager.SendEvent(AnalyticsExtensions.UseDeltaDNAEvent("lowMemoryEvent"));

        const string DEFAULTS = "clientVersion platform sdkVersion firebaseABGroup";
        Assert.Equal(
            [
                $"{DEFAULTS} userLevel usedMemory freeMemory totalMemory",
                $"{DEFAULTS} usedMemory freeMemory totalMemory",
            ],
            game.AnalyticsEvents("lowMemoryEvent")
                .Select(sent => string.Join(' ', sent.Properties().Select(each => each.Name)))
        );
    }

    [Fact]
    public void TheUsageServiceGetsWidenedValuesEvenAfterItFailedToStart()
    {
        using var game = new GameDriver(stage: _ => { }) { ToleratesErrors = true };
        var service = new UsageServiceThatFailsToStart();
        var manager = new AnalyticsManager(new FirebaseAnalyticsAdapter("id", service, game.Resolve<ICrashlytics>()));

        manager.SendEvent<BaseEvent>(
            "test",
            [
                new("flag", true),
                new("unset", null),
                new("share", 0.5f),
                new("other", Vector2.One),
                new("count", 3),
                new("text", "a"),
            ]
        );

        Assert.EndsWith("adapter on index 0.", Assert.Single(game.Errors).Message);
        Assert.Equal([new("flag", 1L), new("share", 0.5), new("count", 3L), new("text", "a")], service.Received);
    }

    [Fact]
    public void AdvertisersGetTheValueToSumApart()
    {
        using var game = new GameDriver(stage: _ => { });
        var adapter = game.Runtime.Scenes.Active.Container.Create<FacebookAnalyticsAdapter>();
        adapter.SetUserID("me");
        adapter.OnTrackingAuthorizationChanged(true);

        adapter.SendEvent("level", [new("valueToSum", 7f), new("place", "a")]);
        ((IAnalyticsAdapter)adapter).SendEvent("plain");

        Assert.Equal(
            ["level me True 7 {\"place\":\"a\"}", "plain me True  {}"],
            game.ReadJournal(LocalAdvertiserLog.FILE_NAME)
                .Select(line =>
                    $"{line["name"]} {line["userId"]} {line["isTracking"]} {line["value"]} "
                    + line["parameters"]!.ToString(Newtonsoft.Json.Formatting.None)
                )
        );
    }

    [Fact]
    public void DeletingThePlayerErasesTheEventsAndRecordsAgainFromTheNextStart()
    {
        using var game = GameDriver.Loaded();
        var manager = game.Resolve<AnalyticsManager>();
        manager.DeletePlayerData();
        manager.SendIDFAInfoEvent("late");
        Assert.Empty(game.ReadJournal(LocalEventRecorder.FILE_NAME));

        for (var start = 1; start <= 2; start++)
        {
            game.Restart();
            game.Load();
            Assert.Equal(2 * start, game.AnalyticsEvents("loadingComplete").Count);
        }
    }

    [Fact]
    public void AFileThatCannotBeWrittenDoesNotStopTheGame()
    {
        using var game = new GameDriver();
        Directory.CreateDirectory(Path.Combine(game.DataDir, LocalEventRecorder.FILE_NAME));
        game.Load();

        Assert.Single(game.Log, entry => entry.Message.Contains(LocalEventRecorder.FILE_NAME));
    }

    [Fact]
    public void LowMemoryReachesTheActiveSceneWithTheDevicesFigures()
    {
        using var game = GameDriver.Loaded();
        List<OnMemorySignal> heard = [];
        game.Resolve<SignalBus>().Subscribe<OnMemorySignal>(heard.Add);
        game.Runtime.ReportLowMemory();

        Assert.InRange(Assert.Single(heard).UsedMemory, 1, heard[0].TotalMemory);
    }

    private sealed class UsageServiceThatFailsToStart : IFirebaseAnalytics
    {
        public IReadOnlyList<KeyValuePair<string, object>> Received { get; private set; } = [];

        public void SetUserId(string userId) => throw new InvalidOperationException();

        public void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters) =>
            Received = parameters;

        public void ResetAnalyticsData() => Received = [];
    }
}
