namespace Corvane.Server.Tests.Api;

public sealed class EventTests : ServerTest
{
    private const string WEEKEND = "sunny_weekend";

    private readonly Lazy<TestDevice> m_player;

    public EventTests() => m_player = new(NewPlayer);

    private TestDevice Player => m_player.Value;

    private Event Contest =>
        Listed(Player).Single(one => one.Content != WEEKEND && one.StartDate <= Clock.Now && Clock.Now < one.EndDate);

    [Fact]
    public void OnAnyDateAndAtTheSecondOfAHandoverOneContestRunsAndCanBeJoined()
    {
        foreach (var year in (int[])[2002, 2026, 2150])
        {
            Clock.Now = new(year, 7, 9, 5, 0, 0, DateTimeKind.Utc);
            var first = Contest;
            Clock.Now = first.EndDate;
            Assert.NotEqual(first.Content, Contest.Content);
            Assert.Equal(409, Player.Try(new JoinEventAndLeaderboards.Request(first.Id)).Status);
            Join(Player, Contest);
        }

        var listed = Listed(Player);
        Assert.Equal(listed.OrderBy(one => one.StartDate), listed);
        Assert.Equal(
            [2002, 2026],
            listed.Where(one => one.EndDate < Clock.Now.AddDays(-14)).Select(one => one.StartDate.Year)
        );
        Assert.InRange(listed[^1].StartDate, Clock.Now.AddDays(11), Clock.Now.AddDays(14));

        var weekend = listed.Last(one => one.Content == WEEKEND);
        Clock.Now = weekend.StartDate;
        Assert.Equal(
            (DayOfWeek.Saturday, 409),
            (Clock.Now.DayOfWeek, Player.Try(new JoinEventAndLeaderboards.Request(weekend.Id)).Status)
        );
        foreach (var unknown in (int[])[0, -1_000_001, 99_000_000, 1_999_999])
            Assert.Equal(404, Player.Try(new JoinEventAndLeaderboards.Request(unknown)).Status);
    }

    [Fact]
    public void BoardsHoldThirtyAndWhatWasSentByTheEndIsFinal()
    {
        Options.HasResidents = false;
        var contest = Contest;
        var players = Enumerable.Range(0, 31).Select(_ => NewPlayer()).ToList();
        players.ForEach(player => Join(player, contest));
        var (first, second) = (players[0], players[1]);
        Join(first, contest);
        first.Save(new PersistenceItem("a", "1"));
        Send(first, contest, 70);
        Send(second, contest, 40);
        Send(Player, contest, 999);

        Assert.Equal(
            players.Take(30).Select(player => player.PlayerId),
            Board(second, contest).Select(row => row.DeviceId)
        );
        Assert.Equal([0], Scores(players[30], contest));
        Assert.Empty(Player.Call(new GetEventLeaderboards.Request(contest.Id)).Leaderboards);
        Assert.Equal("1", Server.ReadSave(first.PlayerId)["a"]);

        players[2].Call(new ResetPlayer.Request());
        players[3].Call(new LeaveEvent.Request(contest.Id));
        Clock.Now = contest.EndDate;
        Send(second, contest, 500);
        first.Call(new LeaveEvent.Request(contest.Id));
        first.Call(new LeaveEvent.Request(contest.Id));
        Assert.Equal([70, 40, .. new double[26]], Scores(second, contest));
        Assert.Equal(
            [false, true, false, false],
            players.Take(4).Select(player => player.Call(new IsPlayerInEvent.Request(contest.Id)).IsJoin)
        );
    }

    [Fact]
    public void RivalsRiseUnevenlyWhateverThePlayerDoesAndRestInTheLastHour()
    {
        Clock.Now = Contest.EndDate;
        var contest = Contest;
        Join(Player, contest);
        List<double[]> hours = [];
        foreach (var hour in (double[])[0, 12, 36, 36.7, 71, 2000])
        {
            Clock.Now = contest.StartDate.AddHours(hour);
            hours.Add(Scores(Player, contest)[1..]);
            Send(Player, contest, 5000 + hour);
            Assert.Equal(hours[^1], Scores(Player, contest)[1..]);
        }

        Assert.All(
            hours.Zip(hours.Skip(1)),
            pair => Assert.All(pair.First.Zip(pair.Second), rival => Assert.True(rival.First <= rival.Second))
        );
        Assert.NotEqual(Places(hours[1]), Places(hours[2]));
        Assert.True(hours[2].Zip(hours[3]).Count(rival => rival.First < rival.Second) > 5);
        Assert.Equal(hours[4], hours[5]);
        Assert.Equal(19, hours[5].Count(score => score is >= 120 and <= 3000));

        static IEnumerable<int> Places(double[] scores) =>
            scores.Index().OrderBy(one => one.Item).Select(one => one.Index);
    }

    [Fact]
    public void RivalsKeepUpWithWhoeverHasAHighLevel()
    {
        var contest = Contest;
        Join(Player, contest);
        double[] sums =
        [
            .. ((int[])[7, 15, 20, 25, 40]).Select(level =>
            {
                Send(Player, contest, 5000, level);
                return Scores(Player, contest)[1..].Sum();
            }),
        ];

        Assert.Equal(sums[0], sums[1]);
        Assert.Equal([1.5, 2, 2], sums[2..].Select(sum => Math.Round(sum / sums[0], 1)));
    }

    [Fact]
    public void ABrokenCalendarEntryIsLeftOut()
    {
        Options.ContentDirectory = Folder;
        File.WriteAllText(
            Path.Combine(Directory.CreateDirectory(Path.Combine(Folder, "config")).FullName, "events.json"),
            """
            [ null, 7,
              { "Number": 1, "Content": "endless", "FirstStart": "2001-01-01T00:00:00Z", "Period": 0, "Duration": 5 },
              { "Number": 2, "Content": "undated", "FirstStart": "soon", "Period": 24, "Duration": 5 },
              { "Number": 3, "Content": "sound", "FirstStart": "2001-01-01T00:00:00Z", "Period": 24, "Duration": 5 },
              { "Number": 3, "Content": "twin", "FirstStart": "2001-01-01T00:00:00Z", "Period": 24, "Duration": 5 },
              { "Number": 4, "Content": "blank", "FirstStart": "2001-01-01T00:00:00Z", "Period": 24, "Duration": 5, "Boards": [{}] } ]
            """
        );

        Assert.Equal(["sound"], Listed(Player).Select(one => one.Content).Distinct());
    }

    private static List<Event> Listed(TestDevice player) => player.Call(new GetStaticRange.Request()).Events;

    private static void Join(TestDevice player, Event contest) =>
        Assert.Single(player.Call(new JoinEventAndLeaderboards.Request(contest.Id)).LeaderboardKeys);

    private static void Send(TestDevice player, Event contest, double score, int level = 9)
    {
        var token = contest.Content == "tea_fair" ? "tea_token" : "blossom_token";
        AttributeItem[] attributes =
        [
            new() { Name = $"{contest.Content}.{contest.Id}.current_level", Value = level },
            new() { Name = $"{contest.Content}.{contest.Id}.{token}", Value = score },
        ];
        player.Call(new SyncSaveProgress.Request(null, [], attributes, false));
    }

    private static Score[] Board(TestDevice player, Event contest) =>
        Assert.Single(player.Call(new GetEventLeaderboards.Request(contest.Id)).Leaderboards).Scores;

    private static double[] Scores(TestDevice player, Event contest) =>
        [.. Board(player, contest).Select(row => row.Attributes.First().Value)];
}
