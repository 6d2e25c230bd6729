using Corvane.SDK.Internal;
using Solmira.Game.Tests.Common.Backend;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Events;

namespace Solmira.Game.Tests.Resort.Events;

/// <summary>Events on a separate backend, which is shared, stopped or given bad tables.</summary>
public sealed class EventBackendTests : IDisposable
{
    private readonly Clock m_clock = new();
    private readonly OwnServer m_server;

    public EventBackendTests() => m_server = new OwnServer(m_clock);

    public void Dispose() => m_server.Dispose();

    [Fact]
    public void TwoPlayersShareABoardThatNeitherALeaveNorALateScoreChanges()
    {
        using var winner = GameDriver.InContest(m_server.Launch);
        using var second = GameDriver.InContest(m_server.Launch);
        winner.EarnTokens(9000);
        second.EarnTokens(8000);
        Assert.Equal([(1, 9000L), (2, 8000L)], winner.ReadBoard().Take(2).Select(row => (row.Rank, row.Score)));
        Assert.Equal([false, true], second.ReadBoard().Take(2).Select(row => row.Nickname == "You"));

        var (won, lost) = (winner.Contest, second.Contest);
        m_clock.Now = won.DateRange.End;
        second.EarnTokens(5000);
        winner.SleepUntil(won.DateRange.End);
        Assert.Equal(1, won.Board.OwnRank);
        won.Board.CollectAllRemainingRewards();
        winner.Step(5);
        second.SleepUntil(lost.DateRange.End);
        Assert.Equal((2, true), (lost.Board.OwnRank, lost.Board.HasRewardToCollect()));
    }

    [Fact]
    public void WithoutTheBackendTheContestGoesOnAndTheNextGainSendsTheWholeScore()
    {
        using var game = GameDriver.InContest(m_server.Launch);
        game.EarnTokens(60);
        game.ReadBoard();
        game.ReadBoard();
        game.LeaveResort();
        game.ToleratesErrors = true;
        m_server.Stop();
        game.EnterResort();
        game.Wait(30);
        game.EarnTokens(15);
        game.Wait(30);
        Assert.Contains(game.Errors, error => error.Message.StartsWith("[EventsLoadingOperation]"));
        Assert.Equal(
            (75, 75, 20),
            (game.Amount("tea_token"), game.Contest.Milestones.Progress, game.Contest.Board.OldEventPlayerRanks!.Count)
        );

        m_server.Start();
        game.EarnTokens(5);
        Assert.Equal(80, game.ReadBoard().Single(row => row.Nickname == "You").Score);
    }

    [Fact]
    public void ALostConnectionCostsNeitherTheLastGainsNorThePrize()
    {
        using var game = GameDriver.InContest(m_server.Launch);
        game.EarnTokens(60);
        game.ToleratesErrors = true;
        m_server.Stop();
        game.EarnTokens(15);
        game.Wait(10);
        m_server.Start();
        game.RestartInResort();
        game.AwaitEvents();
        Assert.Equal(75, game.ReadBoard().Single(row => row.Nickname == "You").Score);

        var (contest, end) = (game.Contest, game.Contest.DateRange.End);
        m_server.Stop();
        game.SleepUntil(end);
        game.Wait(10);
        Assert.False(contest.Board.FinishedEvent);
        m_clock.Now = end;
        m_server.Start();
        game.Wait(30);
        Assert.Equal((true, true), (contest.Board.FinishedEvent, contest.Board.HasRewardToCollect()));
    }

    [Fact]
    public void TokensEarnedWithoutTheBackendReachTheBoardByThemselvesAndOnce()
    {
        using var game = GameDriver.InContest(m_server.Launch);
        game.ToleratesErrors = true;
        m_server.Stop();
        game.EarnTokens(10);
        game.EarnTokens(25);
        game.Wait(30);
        m_server.Start();
        game.Wait(22);
        Assert.Equal(35, OwnScore());

        m_server.Stop();
        game.EarnTokens(10);
        game.EarnTokens(15);
        game.Wait(5);
        m_server.Start();
        var sent = ScoresSent();
        game.Wait(60);
        Assert.Equal((60, sent + 1), (OwnScore(), ScoresSent()));

        // The campaign tries nothing again.
        m_server.Stop();
        game.EarnTokens(5);
        game.LeaveResort();
        sent = ScoresSent();
        game.Wait(60);
        Assert.Equal(sent, ScoresSent());

        long OwnScore() => game.ReadBoard().Single(row => row.Nickname == "You").Score;
        int ScoresSent() => CorvaneHttp.GetRequestHistory().Count(request => request.Body.Contains(".tea_token"));
    }

    [Fact]
    public void AContestThatEndsBehindABadGatewaySaysSoAndShowsTheFirstPlaceOnceThePlayerIsFree()
    {
        using var game = GameDriver.InContest(m_server.Launch);
        using var gateway = new WireServer { Status = 502, Body = "<html>Bad Gateway</html>" };
        game.EarnTokens(9000);
        game.ToleratesErrors = true;
        var contest = game.Contest;
        using (new Detour(game, "", gateway.Address))
        {
            m_clock.Now = contest.DateRange.End;
            game.SleepUntil(contest.DateRange.End);
            game.OpenEvent(contest);
            Assert.True(game.Sees("Connecting to the server failed"));

            // Next, the backend itself fails.
            (gateway.Status, gateway.Body) = (500, """{"data":{"message":"Oops"}}""");
            game.Wait(25);
            game.OpenEvent(contest);
            Assert.True(game.Sees("Connecting to the server failed"));
        }

        game.OpenStore();
        game.Until(() => contest.Board.FinishedEvent);
        game.Wait(5);
        Assert.Equal((true, 1), (game.IsInStore, game.Resolve<ScreenManager>().ScreenStackCount));
        game.LeaveStore();
        game.HearOut();
        Assert.True(game.Sees("First! Nobody did better."));
    }

    [Fact]
    public void AContestWhoseBackendKeepsFailingStillPaysItsMilestones()
    {
        using var game = GameDriver.InContest(m_server.Launch);
        using var failing = new WireServer { Status = 500, Body = """{"data":{"message":"Oops"}}""" };
        game.EarnTokens(9000);
        game.ToleratesErrors = true;
        var contest = game.Contest;
        using var detour = new Detour(game, "/leaderboards", failing.Address);
        m_clock.Now = contest.DateRange.End;
        game.SleepUntil(contest.DateRange.End);
        game.OpenEvent(contest);
        game.Wait(70);
        game.HearOut();
        Assert.True(game.Sees("Milestones"));
    }

    [Fact]
    public void UnknownIdsAreLoggedAndTheRestRunsButAMalformedTableStopsTheLoading()
    {
        m_server.EditTable("event", rows => rows.Single(row => (string?)row["id"] == "blossom_festival").Remove());
        m_server.RemoveTable("interludeeventmodule");
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;
        game.EnterResort();
        Assert.Contains(game.Errors, error => error.Message.Contains("event with id 'blossom_festival'"));
        Assert.Contains(game.Errors, error => error.Message.Contains("module with id 'tea_interlude'"));
        Assert.Equal(
            [(EventData.DEFAULT_ID, 1), ("sunny_weekend", 3), ("tea_fair", 6)],
            game.Events.GetAllEvents().Select(one => (one.Data.Id, one.Modules.Count)).Distinct().Order()
        );

        m_server.EditTable("milestoneseventmodule", rows => rows[0]["milestones_group"] = "soon");
        game.Restart();
        game.Load();
        game.Tap("Resort");
        game.Until(() => game.Sees("Events Loading Failed!"));
    }

    private sealed class Clock : TimeProvider
    {
        public DateTime Now { get; set; } = new ManualClock().UtcNow;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
