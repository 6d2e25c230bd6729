using Corvane.Models.Entities;
using Corvane.SDK;
using Solmira.Common.Platform.Analytics;
using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.Logging;

namespace Solmira.Game.Tests.Common.Services;

public sealed class LoggingTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: _ => { }) { ToleratesErrors = true };

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void EachRunReadsExactlyTheErrorsOfTheRunBefore()
    {
        string[] before = [];
        foreach (var errors in new string[][] { ["a", "b", "c"], ["d"], [], [], ["e"], [] })
        {
            var saver = m_game.Resolve<LogSaveHandler>();
            CorvaneSDK.ApiMatchController.ApiVersion = new ApiMatch { DebuggerBuild = true };
            Log.Warning("not kept");
            foreach (var error in errors)
            {
                Log.Error(error);
                saver.Init();
            }
            Assert.Equal(before, saver.GetSavedLogsFromPreviousSession().Select(entry => entry.Log));

            before = errors;
            FennickPlayerPrefs.DeleteAll();
            m_game.Restart();
        }
    }

    [Fact]
    public void AFaultInEveryFrameFillsTheSlotOnlyToItsBound()
    {
        for (var i = 0; i < LogSaveHandler.MAX_ENTRIES + 50; i++)
            m_game.Resolve<LogSaveHandler>().AddLog("again", "");
        m_game.Restart();

        Assert.Equal(
            LogSaveHandler.MAX_ENTRIES,
            m_game.Resolve<LogSaveHandler>().GetSavedLogsFromPreviousSession().Count
        );
    }

    [Fact]
    public void ErrorsAreReportedWithTheirScene()
    {
        m_game.Step();
        Log.Error(new string('x', 600));
        Log.Exception(new FormatException("bad"));
        Log.Exception(LoadingException.Create("own", "Elsewhere", "id", typeof(LogSaverLoadingOperation)));

        var reports = m_game.AnalyticsEvents("error");
        Assert.Equal(["Stage", "Stage", "Elsewhere"], reports.Select(report => (string?)report["gameScene"]));
        Assert.Equal(new string('x', 512), reports[0]["message"]);
        Assert.StartsWith("FormatException - bad", (string?)reports[1]["message"]);
        Assert.Contains(nameof(LogSaverLoadingOperation), (string?)reports[2]["errorType"]);
        Assert.Equal(3, m_game.ReadJournal(LocalCrashReporter.FILE_NAME).Count);
    }

    [Fact]
    public void HiddenLogsLeaveOnlyErrorsAndAFailingReportDoesNotLoop()
    {
        List<string> shown = [];
        m_game.Runtime.LogHandler = entry => shown.Add(entry.Message);
        FennickPlayerPrefs.Set("HideLogs", true);
        var analytics = new FirebaseAnalyticsAdapter("id", m_game.Resolve<IFirebaseAnalytics>(), new BrokenReporter());
        _ = new TavishLogHandler(new AnalyticsManager(analytics), new LogSaveHandler());

        Log.Warning("chatter");
        Log.Error("first");

        Assert.Equal(
            ["first", "reporter is down", "Exception was thrown"],
            shown.Select(line => line.Split(" while")[0])
        );
    }

    private sealed class BrokenReporter : ICrashlytics
    {
        public void SetUserId(string userId) { }

        public void LogException(Exception exception)
        {
            Log.Error("reporter is down");
            throw new IOException();
        }
    }
}
