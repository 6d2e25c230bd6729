using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Backend;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Guilds.Regattas.Club;
using Solmira.Resort.Guilds.Regattas.Screens;
using Solmira.Resort.Guilds.Regattas.Screens.Standings;
using Solmira.Resort.Guilds.Regattas.Screens.Tasks;
using static Solmira.Resort.Guilds.Regattas.RegattaScreenTabType;

namespace Solmira.Game.Tests.Resort.Guilds;

public sealed class RegattaJourneys : IDisposable
{
    private const string COMPLETED = "Task completed!";
    private const string EXPIRED = "Task expired";
    private const string BLUEPRINT = "blueprint_2";

    private readonly GuildWorld m_world = new();

    // Every task is to start two jobs within an hour, for 400 points: enough for the second place.
    public RegattaJourneys() =>
        m_world.Server.EditTable(
            "regattatasks",
            rows =>
                rows.ReplaceAll(
                    JObject.Parse(
                        """
                        { "id": 1, "min_quantity": 2, "max_quantity": 2, "min_time_in_hours": 1, "max_time_in_hours": 1,
                          "min_points": 400, "max_points": 400, "goal": { "$type": "PutAnyProductInProductionGoal" } }
                        """
                    )
                )
        );

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void TheClubOpensByLevelAndTurnsAwayTheGuildlessAndTheLate()
    {
        var ada = m_world.Player("Ada");
        ada.CloseGuildHouse();
        ada.OpenLagoon();
        ada.OpenClub();
        Assert.True(ada.Resolve<ScreenManager>().IsShown<LockedBuildingScreen>());
        ada.Levels.DebugPlayerLevelUp(RegattaDriving.CLUB_LEVEL);
        ada.ClearTheView();
        ada.Give("soft_currency", 2000);
        ada.Give("planks", 4);
        ada.OpenClub();
        ada.TapInHouse("Column/Upgrade");
        m_world.Sleep(TimeSpan.FromMinutes(4));
        ada.Wait(6); // The club takes no taps while it is unveiled.
        ada.OpenClub();
        ada.Until("ResortLevelUpScreen/Ok");
        ada.ClearTheView();
        ada.OpenClub();
        Assert.Contains("Join a guild first!", ada.See().ToString());
        Assert.False(IsFestive(ada));

        ada.OpenGuildHouse();
        ada.FoundGuild("Seagulls");
        ada.CloseGuildHouse();
        ada.JoinRegatta();
        Assert.True(IsFestive(ada));

        var bert = m_world.Player("Bert");
        bert.JoinGuild("Seagulls");
        bert.CloseGuildHouse();
        bert.RestoreClub();
        bert.OpenClub();
        Assert.True(bert.Sees("Starts in"));
        Assert.False(bert.Sees("Invitation/Join"));

        SleepTo(bert, bert.Regatta.RegattaDTO!.Duration);
        Assert.False(IsFestive(bert));
        SleepTo(bert, bert.Regatta.RegattaDTO!.Cooldown);
        Assert.True(IsFestive(bert));
        bert.Until("A regatta is on! A blue flag marks the Sailing Club, close by");
        bert.LeaveResort();
        bert.EnterResort();
        bert.ClearTheView();
        bert.Wait(2);
        Assert.DoesNotContain("A regatta is on!", bert.See().ToString());
        bert.JoinRegatta();
        Assert.Equal(ada.RegattaRecord.LastPlayedRegattaID + 1, bert.RegattaRecord.LastPlayedRegattaID);
    }

    [Fact]
    public void TwoMembersShareABoardAndItsLogbook()
    {
        var (ada, bert) = m_world.Seagulls();
        SetOut(ada);
        SetOut(bert);
        Assert.Equal((9, true), (ada.FreeTasks.Count, ada.Sees("0/6")));
        ada.OpenRegattaTab(RACE);
        Assert.Contains("Finish a task to launch", ada.See().ToString());

        ada.StartRegattaTask();
        Assert.True(ada.Sees("1/6") && ada.Sees("Taken/Clock"));
        ada.TapInHouse(ada.FreeTasks.First(card => !card.InCooldown));
        Assert.False(ada.Sees("Details/Start"));
        var (speedUp, gems) = (ada.FreeTasks.Single(card => card.InCooldown).m_speedUpButton, ada.Gems);
        ada.TapInHouse(speedUp);
        Assert.Equal((3, gems), (speedUp.Price, ada.Gems));
        ada.TapInHouse(speedUp);
        Assert.Equal((gems - 3, false), (ada.Gems, ada.FreeTasks.Exists(card => card.InCooldown)));

        bert.OpenRegattaTab(TASKS);
        bert.Tap("Ada");
        Assert.False(bert.Sees("Details/Start") || bert.Sees("Details/Discard"));

        ada.DiscardRegattaTask();
        ada.StartRegattaTask();
        m_world.Sleep(TimeSpan.FromMinutes(61));
        ada.Until(EXPIRED);
        ada.StartRegattaTask();
        ada.StartJobs("mint");
        ada.RestartInResort();
        ada.ClearTheView();
        ada.StartJobs("mint");
        ada.Until("Regatta task done! +400 Pennants");
        ada.OpenClub();
        Assert.True(ada.Sees(COMPLETED));
        Assert.Equal("400", ada.Regatta.RegattaScreen.m_scoreText.Text);
        ada.CloseClub();
        ada.ClearTheView();
        ada.OpenClub();
        Assert.False(ada.Sees(COMPLETED));

        ada.OpenRegattaTab(RACE);
        var lanes = Rows<RegattaGuildView>(ada);
        Assert.Equal("Seagulls", lanes[0].m_guildName.Text);
        Assert.Equal([5, 3, 3, 2, 0, 0], lanes.Select(lane => lane.m_itemRewardViews.Shown.Count()));
        ada.OpenRegattaTab(STATISTICS);
        Assert.Equal(
            [("Ada", "400", "2/6"), ("Bert", "0", "0/6")],
            Rows<RegattaGuildStatisticsView>(ada)
                .Select(row => (row.m_playerNameText.Text, row.m_scoreText.Text, row.m_tasksProgressionText.Text))
        );
        Assert.Equal(
            ["In time", "Expired", "Discarded"],
            Rows<RegattaTaskStatisticView>(ada).Select(row => row.m_statusText.Text)
        );
    }

    [Fact]
    public void WhoeverIsSlowerThanACrewmatePaysNothingAndTheExpelledHearWhy()
    {
        var (ada, bert) = m_world.Seagulls();
        SetOut(ada);
        SetOut(bert);
        bert.ToleratesErrors = true; // The log has every refusal.
        ada.StartRegattaTask();
        bert.StartRegattaTask();
        Assert.True(bert.Sees("A crewmate has just taken that task") && bert.Sees("Ada"));
        Assert.False(bert.RegattaRecord.HasTask);

        var gems = bert.Gems;
        foreach (var game in (GameDriver[])[ada, bert])
        {
            var speedUp = game.FreeTasks.Single(card => card.InCooldown).m_speedUpButton;
            game.TapInHouse(speedUp);
            game.TapInHouse(speedUp);
            Assert.DoesNotContain(game.FreeTasks, card => card.InCooldown);
        }
        Assert.Equal(gems, bert.Gems);

        ada.FinishRegattaTask();
        bert.OpenRegattaTab(STATISTICS);
        Assert.Equal("400", bert.Regatta.RegattaScreen.m_scoreText.Text);

        ada.CloseClub();
        ada.OpenGuildHouse();
        ada.OpenGuildTab(GuildScreenTabType.GUILD_INFO);
        ada.TapInHouse("Expel");
        ada.TapInHouse("Confirm");
        bert.OpenRegattaTab(TASKS);
        Assert.True(bert.Sees("A boat needs a crew. Join a guild first!"));
        Assert.Equal((false, ""), (bert.Regatta.RegattaScreen.IsShown(), bert.Guilds.PlayerGuildId));
    }

    [Fact]
    public void ARaceThatEndsWithTheGameClosedPaysOnce()
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.FinishRegattaTask();
        ada.Quit();
        m_world.Sleep(TimeSpan.FromHours(7));
        ada.RestartInResort();
        ada.ClearTheView();
        ada.LookAtBuilding(RegattaDriving.CLUB);
        ada.Until("A regatta prize waits! A trophy hangs over the Sailing Club, close by");
        Assert.Equal((true, true), (ada.Find<RegattaBalloon>().IsShown, IsFestive(ada)));
        var before = ada.Amount(BLUEPRINT);

        ada.OpenClub();
        Assert.Contains("2nd", ada.See().ToString());
        ada.SetFocus(false);
        ada.SetFocus(true);
        ada.DoubleClick("RegattaRewardScreen/Claim");
        ada.Wait(1);
        Assert.Equal(before + 2, ada.Amount(BLUEPRINT));

        ada.RestartInResort();
        ada.ClearTheView();
        ada.LookAtBuilding(RegattaDriving.CLUB);
        Assert.False(ada.Find<RegattaBalloon>().IsShown);
        ada.JoinRegatta();
        Assert.Equal((9, true, before + 2), (ada.FreeTasks.Count, ada.Sees("0/6"), ada.Amount(BLUEPRINT)));
    }

    [Fact]
    public void TheStandingsOutlastTheServerAndTheWinnerSeesAllFivePrizes()
    {
        var ada = Sailor();
        for (var task = 0; task < 2; task++)
        {
            ada.StartRegattaTask();
            ada.FinishRegattaTask();
        }
        m_world.Sleep(TimeSpan.FromHours(2));
        var before = Standings();
        ada.ToleratesErrors = true; // The chat loses its connection.
        m_world.Server.Stop();
        m_world.Server.Start();
        Assert.Equal(before, Standings());
        Assert.Equal((6, ("Seagulls", "800")), (before.Count, before[0]));

        SleepTo(ada, ada.Regatta.RegattaDTO!.Duration);
        ada.ClearTheView();
        ada.OpenClub();
        ada.Wait(1);
        Assert.Contains("1st", ada.See().ToString());
        var screen = ada.Find<RegattaRewardScreen>();
        Assert.Equal(5, screen.m_rewardViews.Shown.Count());
        Assert.InRange(screen.m_scrollRect.Content.Rect.Width, 1, screen.m_scrollRect.Node.Rect.Width + 1);

        List<(string Guild, string Score)> Standings()
        {
            ada.OpenRegattaTab(RACE);
            return Rows<RegattaGuildView>(ada).ConvertAll(lane => (lane.m_guildName.Text, lane.m_scoreText.Text));
        }
    }

    [Fact]
    public void ATaskFinishedAfterLeavingTheGuildTroublesNobody()
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.CloseClub();
        ada.OpenGuildHouse();
        ada.LeaveGuild();
        ada.CloseGuildHouse();
        ada.FinishRegattaTask();
        ada.Wait(21);
        Assert.Equal((0, 0), (ada.Resolve<ScreenManager>().ScreenStackCount, ada.RegattaRecord.GetPlayerScore()));
    }

    [Fact]
    public void ALonePlayerIsRankedAmongTheResidentsAndConsoled()
    {
        using var game = LoneSailor();
        var race = game.RegattaRecord.LastPlayedRegattaID;
        game.OpenRegattaTab(STATISTICS);
        Assert.True(game.Sees("Ada"));
        game.OpenRegattaTab(RACE);
        var names = Rows<RegattaGuildView>(game).ConvertAll(lane => lane.m_guildName.Text);
        Assert.Equal((6, true), (names.Distinct().Count(), names.Contains("Driftwood Club")));

        game.Sleep(TimeSpan.FromHours(6));
        game.Wait(3);
        Assert.False(game.Regatta.RegattaScreen.IsShown() || game.Find<RegattaBalloon>().IsShown);
        game.OpenClub();
        Assert.Contains("behind the prizes", game.See().ToString());
        game.TapInHouse("Confirm");
        game.Sleep(TimeSpan.FromMinutes(10));
        game.Wait(2);
        Assert.True(IsFestive(game));
        game.JoinRegatta();
        Assert.Equal(race + 1, game.RegattaRecord.LastPlayedRegattaID);
    }

    [Fact]
    public void AFormerGuildsDefeatIsNoNewsToTheNext()
    {
        using var game = LoneSailor();
        game.Sleep(TimeSpan.FromHours(6));
        game.Wait(3);
        game.OpenGuildHouse();
        game.LeaveGuild();
        game.FoundGuild("Seagulls");
        game.CloseGuildHouse();
        game.OpenClub();
        Assert.DoesNotContain("behind the prizes", game.See().ToString());
        Assert.True(game.Sees("Starts in"));
    }

    [Fact]
    public void WithTheServerAwayNothingIsPaidOrLost()
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.FinishRegattaTask();
        ada.StartRegattaTask();
        ada.ToleratesErrors = true;
        foreach (var tab in (RegattaScreenTabType[])[RACE, STATISTICS, TASKS])
        {
            m_world.Server.Stop();
            ada.OpenRegattaTab(tab);
            m_world.Server.Start();
            ada.TapInHouse("Retry");
            Assert.Same(ada.Regatta.RegattaScreen, ada.Resolve<ScreenManager>().GetLastScreen());
        }

        m_world.Server.Stop();
        var (speedUp, gems) = (ada.FreeTasks.First(card => card.InCooldown).m_speedUpButton, ada.Gems);
        ada.TapInHouse(speedUp);
        ada.TapInHouse(speedUp);
        for (var retry = 0; retry < 3; retry++)
            ada.TapInHouse("Retry");
        Assert.True(ada.Sees("That did not work"));
        ada.TapInHouse("Confirm");
        ada.StartJobs("mint", "mint");
        ada.Wait(25);
        Assert.Equal((gems, true), (ada.Gems, ada.RegattaRecord.HasTask));

        m_world.Server.Start();
        ada.Wait(21);
        Assert.Equal((false, 800), (ada.RegattaRecord.HasTask, ada.RegattaRecord.GetPlayerScore()));
    }

    [Fact]
    public void ALateAnswerLeavesTheBoardFullAndALostOneCostsATaskButNoGems()
    {
        var ada = Sailor();
        var entry = $"/regattaguilds/{ada.Regatta.RegattaDTO!.Id}/{ada.Guilds.PlayerGuildId}";
        using (new Detour(ada, entry) { IsHolding = true })
            foreach (var tab in (RegattaScreenTabType[])[TASKS, STATISTICS, TASKS])
                ada.OpenRegattaTab(tab);
        Assert.Equal(9, ada.FreeTasks.Count);

        // The backend starts a task, and the game never hears of it.
        _ = new Detour(ada, ada.NextRegattaTask.Content.Task.Id) { IsHolding = true };
        ada.StartRegattaTask();
        ada.RestartInResort();
        ada.ClearTheView();
        ada.ToleratesErrors = true;
        using (new Detour(ada, $"{LocalPlayer.Id}/tasks", WireServer.NOWHERE))
            ada.OpenClub();
        Assert.Equal((false, true), (ada.See().ToString().Contains(EXPIRED), ada.RegattaRecord.HasTask));
        ada.TapInHouse("Retry");
        Assert.True(ada.Sees(EXPIRED) && ada.Sees("1/6"));
        Assert.Equal((false, 0), (ada.RegattaRecord.HasTask, ada.TakenTasks.Count));

        // A task comes free while its speed-up is tried again.
        var (speedUp, gems) = (ada.FreeTasks.Single(card => card.InCooldown).m_speedUpButton, ada.Gems);
        m_world.Server.Stop();
        ada.TapInHouse(speedUp);
        ada.TapInHouse(speedUp);
        m_world.Sleep(TimeSpan.FromMinutes(5));
        m_world.Server.Start();
        ada.TapInHouse("Retry");
        Assert.Equal(gems, ada.Gems);

        // One that the backend fails to complete has been counted already.
        ada.StartRegattaTask();
        using var failing = new WireServer { Status = 500, Body = """{"data":{"message":"Oops"}}""" };
        using (new Detour(ada, $"{LocalPlayer.Id}/tasks", failing.Address))
            ada.FinishRegattaTask();
        ada.Until("Task not counted");
        ada.Key(Key.Escape);
        ada.UntilGone("Task not counted");
        ada.OpenRegattaTab(STATISTICS);
        ada.OpenRegattaTab(TASKS);
        Assert.Equal(
            ("2/6", 0),
            (ada.Find<RegattaTasksTabContainer>().m_playerTasksProgression.Text, ada.TakenTasks.Count)
        );
    }

    [Fact]
    public void ARaceThatEndsWithTheServerAwayHasItsResultAfterwards()
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.FinishRegattaTask();
        ada.StartRegattaTask();
        ada.ToleratesErrors = true;
        m_world.Server.Stop();
        SleepTo(ada, ada.Regatta.RegattaDTO!.Duration);
        m_world.Server.Start();
        ada.TapInHouse("Retry");
        Assert.True(ada.Regatta.HasRewards);

        // It is asked for anew at the return to the window, and the player does not care to try again.
        m_world.Server.Stop();
        ada.SetFocus(false);
        ada.SetFocus(true);
        ada.Until("Retry");
        ada.Key(Key.Escape);
        ada.UntilGone("Retry");
        m_world.Server.Start();
        ada.OpenClub();
        ada.Until(() => ada.Regatta.HasRewards);
    }

    [Fact]
    public void AServerThatHasLostItsDataHoldsRacesThatCanBeJoinedAndPay()
    {
        var ada = Sailor();
        LoseData();
        Win();
        LoseData();
        Win();

        void LoseData()
        {
            ada.Quit();
            m_world.Server.LoseData();
            ada.RestartInResort();
            ada.ClearTheView();
            ada.OpenGuildHouse();
            ada.FoundGuild("Seagulls");
            ada.CloseGuildHouse();
            ada.JoinRegatta();
        }

        void Win()
        {
            ada.StartRegattaTask();
            ada.FinishRegattaTask();
            SleepTo(ada, ada.Regatta.RegattaDTO!.Duration);
            ada.ClearTheView();
            ada.OpenClub();
            ada.TapAndWait("RegattaRewardScreen/Claim");
        }
    }

    [Theory]
    [InlineData(59, 400)]
    [InlineData(61, 0)]
    public void ATaskFinishedWhileTheServerWasAwayCountsIfItCameInTime(int minutes, int points)
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.ToleratesErrors = true;
        m_world.Server.Stop();
        ada.FinishRegattaTask();
        ada.Quit();
        m_world.Sleep(TimeSpan.FromMinutes(minutes));
        m_world.Server.Start();
        ada.ToleratesErrors = false;
        ada.RestartInResort();
        ada.ClearTheView();
        ada.OpenClub();

        ada.Until(points > 0 ? COMPLETED : EXPIRED);
        Assert.Equal((points, false), (ada.RegattaRecord.GetPlayerScore(), ada.RegattaRecord.HasTask));
        Assert.Equal($"{points}", ada.Regatta.RegattaScreen.m_scoreText.Text);
    }

    [Fact]
    public void ATaskFinishedJustBeforeACrashCounts()
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.Saver.ExecuteLocalSaveLogic("Test");
        ada.Saver.LockSaveForGood();
        ada.FinishRegattaTask();
        ada.RestartInResort();
        ada.ClearTheView();
        ada.OpenClub();

        ada.Until(COMPLETED);
        Assert.Equal((400, false), (ada.RegattaRecord.GetPlayerScore(), ada.RegattaRecord.HasTask));
    }

    [Fact]
    public void ATaskThatOutlastsItsRaceCountsForNoRace()
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.FinishRegattaTask();
        var race = ada.Regatta.RegattaDTO!;
        SleepTo(ada, race.Duration - TimeSpan.FromMinutes(30));
        ada.Tap(ada.FreeTasks.First(card => !card.InCooldown));
        Assert.Matches("^(29|30)m", ada.Find<RegattaTaskDetailedView>().m_taskDuration.m_text.Text);
        ada.StartRegattaTask();
        SleepTo(ada, race.Duration);
        SleepTo(ada, race.Cooldown);
        ada.FinishRegattaTask();
        ada.Wait(21);
        Assert.Equal(0, ada.Resolve<ScreenManager>().ScreenStackCount);

        ada.OpenClub();
        ada.TapAndWait("RegattaRewardScreen/Claim");
        ada.ClearTheView();
        ada.JoinRegatta();
        ada.OpenRegattaTab(RACE);
        Assert.Contains("Finish a task to launch", ada.See().ToString());
    }

    [Fact]
    public void ASavedTaskWhoseRowIsGoneIsGivenUp()
    {
        var ada = Sailor();
        ada.StartRegattaTask();
        ada.Quit();
        m_world.Server.EditTable("regattatasks", rows => rows[0]["id"] = 2);
        ada.RestartInResort();
        ada.ClearTheView();
        ada.OpenClub();

        Assert.True(ada.Sees(EXPIRED));
        Assert.Equal((false, 0), (ada.RegattaRecord.HasTask, ada.TakenTasks.Count));
        Assert.Contains("another version", ada.See().ToString());
    }

    [Theory]
    [InlineData(10, 15, 1, 5, 3, 12)]
    [InlineData(10, 15, 1, 5, 4, 14)]
    [InlineData(1, 2, 1, 5, 3, 1)]
    [InlineData(7, 9, 4, 4, 4, 7)]
    public void PointsAndHoursFollowTheAmountAndRoundToEven(
        int low,
        int high,
        int least,
        int most,
        int amount,
        int value
    ) => Assert.Equal(value, RegattaManager.GetThalesTheoremValue(low, high, least, most, amount));

    private static bool IsFestive(GameDriver game) => game.Find<RegattaBuildingController>().IsFestive;

    private static List<T> Rows<T>(GameDriver game)
        where T : Component => game.Regatta.RegattaScreen.Node.FindAll<T>();

    private void SleepTo(GameDriver game, DateTime time)
    {
        m_world.Sleep(time - game.Resolve<ITimeManager>().UtcNow);
        game.Wait(3);
    }

    /// <summary>From the guild house to the board.</summary>
    private static void SetOut(GameDriver game)
    {
        game.CloseGuildHouse();
        game.RestoreClub();
        game.JoinRegatta();
    }

    /// <summary>Has done the least that enters a guild of residents into the race.</summary>
    private static GameDriver LoneSailor()
    {
        var game = GameDriver.InResort();
        game.ReachGuilds("Ada");
        game.OpenGuildHouse();
        game.JoinGuild("Driftwood");
        SetOut(game);
        game.Tap(game.FreeTasks.MinBy(card => card.Content.Task.Score)!);
        game.TapInHouse("Details/Start");
        game.FinishRegattaTask();
        return game;
    }

    private GameDriver Sailor()
    {
        var ada = m_world.Player("Ada");
        ada.FoundGuild("Seagulls");
        SetOut(ada);
        return ada;
    }
}
