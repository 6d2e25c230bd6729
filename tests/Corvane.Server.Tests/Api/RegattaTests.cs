using Corvane.Models.Requests.RegattaGroups;
using Corvane.Models.Requests.RegattaGuild;
using Corvane.Models.Requests.Regattas;

namespace Corvane.Server.Tests.Api;

public sealed class RegattaTests : ServerTest
{
    private static readonly RegattaTaskDTO s_task = new(
        default,
        Duration: 60,
        GoalAmount: 3,
        Score: 50,
        GameDataTaskId: 1
    );
    private static readonly RegattaTasksInfo s_counters = new(new() { ["COMPLETE_DEAL"] = 1 });

    private string m_guild = "";
    private int m_race;

    [Fact]
    public void RacesFollowByTheClockOnceAMemberHasAsked()
    {
        var player = NewPlayer();
        Assert.Null(Last(player));
        player.FoundGuild("Seagulls");
        var first = Last(player)!;
        Assert.Equal(
            (Clock.Now.AddMinutes(1), Clock.Now.AddMinutes(361), Clock.Now.AddMinutes(371)),
            (first.StartDate, first.Duration, first.Cooldown)
        );

        Clock.Now = first.Cooldown.AddSeconds(-1);
        Assert.Equal(first, Last(player));
        Clock.Now = first.Cooldown;
        Assert.Equal((first.Id + 1, first.Cooldown), (Last(player)!.Id, Last(player)!.StartDate));
        Clock.Now = first.StartDate.AddMinutes(370 * 10 + 5);
        Assert.Equal((first.Id + 2, Clock.Now.AddMinutes(-5)), (Last(player)!.Id, Last(player)!.StartDate));
        Assert.Equal(first, player.Call(new GetRegattaById.Request(first.Id)).Regatta);
    }

    [Fact]
    public void OnlyMembersTouchABoardAsThemselvesAndDuringTheRace()
    {
        var (ada, bert, stranger) = (NewPlayer(), NewPlayer(), NewPlayer());
        var ids = SetOut(ada, bert);
        ada.Call(Start(ada, ids[0]));
        var before = State();

        AllRefused(
            403,
            [
                .. Changes(stranger),
                stranger.Try(new GetAllRegattaTasks.Request(m_race, m_guild)),
                stranger.Try(new GetRegattaTaskById.Request(m_race, m_guild, ids[0])),
                stranger.Try(new GetRegattaTasksInfo.Request(m_race, m_guild)),
                stranger.Try(new GetAllRegattaPlayersByGuild.Request(m_race, m_guild)),
                stranger.Try(new GetRegattaPlayer.Request(m_race, m_guild, ada.PlayerId)),
                ada.Try(Start(bert, ids[1])),
                bert.Try(Complete(ada)),
                bert.Try(Discard(ada)),
            ]
        );
        var cooling = Board(ada).Single(task => task.AvailableDate > Clock.Now).Id;
        AllRefused(
            409,
            [
                bert.Try(Start(bert, ids[0])),
                bert.Try(Start(bert, cooling)),
                ada.Try(Start(ada, ids[1])),
                bert.Try(Complete(bert)),
            ]
        );
        RegattaTaskDTO[] forged =
        [
            s_task with
            {
                Score = 70,
            },
            s_task with
            {
                GoalAmount = 1,
            },
            s_task with
            {
                Duration = 600,
            },
            s_task with
            {
                GameDataTaskId = 99,
            },
        ];
        AllRefused(400, forged.Select(task => bert.Try(Start(bert, ids[1]) with { NewTask = task })));
        bert.Call(Create() with { NeedOverride = true });
        Assert.Equal(before, State());

        Clock.Now += TimeSpan.FromHours(6);
        AllRefused(409, Changes(ada));

        string State() =>
            ada.Try(new GetAllRegattaTasks.Request(m_race, m_guild)).Text
            + ada.Try(new GetRegattaGuild.Request(m_race, m_guild)).Text;

        Answer[] Changes(TestDevice player) =>
            [
                player.Try(Create()),
                player.Try(Start(player, ids[1])),
                player.Try(new PlayerSpeedUpTask.Request(m_race, m_guild, ids[1])),
                player.Try(Complete(player)),
                player.Try(Discard(player)),
                player.Try(new JoinRegatta.Request(m_race, m_guild)),
            ];
    }

    [Fact]
    public void TasksLeaveTheBoardAndCountOnceUpToTheLimit()
    {
        var ada = NewPlayer();
        var ids = SetOut(ada);
        var cooling = Twice(ada, Start(ada, ids[0])).Tasks.Single(task => task.AvailableDate > Clock.Now);
        Assert.Equal(Clock.Now.AddMinutes(5), cooling.AvailableDate);
        Twice(ada, Complete(ada));
        Twice(ada, new PlayerSpeedUpTask.Request(m_race, m_guild, cooling.Id));
        ada.Call(Start(ada, cooling.Id));
        Twice(ada, Discard(ada));
        foreach (var id in ids[1..5])
        {
            ada.Call(Start(ada, id));
            Clock.Now += TimeSpan.FromHours(1);
            Assert.Equal(409, ada.Try(Complete(ada)).Status);
        }

        Assert.Equal(409, ada.Try(Start(ada, ids[5])).Status);
        Assert.Equal(Enumerable.Repeat("", 9), Board(ada).Select(task => task.PlayerId));
        var player = Assert.Single(ada.Call(new GetAllRegattaPlayersByGuild.Request(m_race, m_guild)).RegattaPlayers);
        Assert.Equal((50, 1, ids[0]), (player.CurrentScore, player.DiscardedTaskCount, player.CompletedTasks.Single()));
        Assert.Equal(50, ada.Call(new GetRegattaGuild.Request(m_race, m_guild)).RegattaGuild.Score);
        Assert.Equal(s_counters.Info, ada.Call(new GetRegattaTasksInfo.Request(m_race, m_guild)).RegattaTasksInfo.Info);
    }

    [Fact]
    public void GuildsOfALevelShareAGroupWhichResidentsFillAndTheEndFreezes()
    {
        var (ada, bert, veteran) = (NewPlayer(), NewPlayer(), NewPlayer());
        SetOut(ada);
        Assert.Null(Group());
        var high = ada.Call(new ListGuildsHub.Request("Salty", 0, 0, 0, 1)).Guilds[0].Id;
        Assert.True(ada.Call(new GetRegattaGuild.Request(m_race, high)).RegattaGuild.AverageLevel > 6);

        var group = Twice(ada, new JoinRegatta.Request(m_race, m_guild)).RegattaGroup;
        Assert.All(group.Guilds, guild => Assert.Equal(0, guild.Score));
        var rival = bert.FoundGuild("Puffins");
        Assert.Equal(group.GroupId, bert.Call(new JoinRegatta.Request(m_race, rival)).RegattaGroup.GroupId);
        var driftwood = ada.Call(new ListGuildsHub.Request("Driftwood", 0, 0, 0, 1)).Guilds[0].Id;
        veteran.Call(new JoinGuild.Request(driftwood));
        var other = veteran.Call(new JoinRegatta.Request(m_race, driftwood)).RegattaGroup;
        Assert.NotEqual(group.GroupId, other.GroupId);
        Assert.Equal(6, other.Guilds.DistinctBy(guild => guild.GuildId).Count());
        Assert.Equal(m_race, ada.Call(new GetCurrentRegattaByGuild.Request(m_guild)).Regatta?.Id);

        Clock.Now += TimeSpan.FromHours(6);
        int[] final = [0, 0, 480, 300, 180, 80];
        Assert.Equal(final, Group()!.Guilds.Select(guild => guild.Score));
        bert.Call(new DeleteGuild.Request(rival));
        Clock.Now += TimeSpan.FromDays(1);
        var later = ada.Call(new GetGroupByGroupId.Request(group.GroupId, m_race)).RegattaGroup.Guilds;
        Assert.Equal(final, later.Select(guild => guild.Score));
        Assert.Equal("Puffins", later[1].GuildName);
        Assert.Equal(
            480,
            ada.Call(new GetAllGuildsFinishRegatta.Request(m_race, group.GroupId, m_guild)).RegattaGuildItems[0].Score
        );
        Assert.Equal(m_race, ada.Call(new GetAllRegattaByGuild.Request(m_guild)).Regatta.Single().Id);

        RegattaGroup? Group() => ada.Call(new GetGroupByRegattaAndGuild.Request(m_race, m_guild)).RegattaGroup;
    }

    [Fact]
    public void AResidentsGuildThatPlayersRaceForHasOneScore()
    {
        var (ada, bert) = (NewPlayer(), NewPlayer());
        SetOut(ada);
        ada.Call(new JoinRegatta.Request(m_race, m_guild));
        var driftwood = ada.Call(new ListGuildsHub.Request("Driftwood", 0, 0, 0, 1)).Guilds[0].Id;
        Clock.Now += TimeSpan.FromHours(3);
        var before = Scores(ada, m_guild);
        Assert.True(before[driftwood] > 0);

        bert.Call(new JoinGuild.Request(driftwood));
        bert.Call(Create() with { GuildId = driftwood });
        var after = Scores(ada, m_guild);
        Assert.DoesNotContain(driftwood, after.Keys);
        Assert.Equal(before.Values.Order(), after.Values.Order());
        bert.Call(new JoinRegatta.Request(m_race, driftwood));
        var elsewhere = Scores(bert, driftwood);
        Assert.Equal(0, elsewhere[driftwood]);
        Assert.All(after.Where(own => own.Key != m_guild), rival => Assert.Equal(rival.Value, elsewhere[rival.Key]));

        Dictionary<string, int> Scores(TestDevice player, string guild) =>
            player
                .Call(new GetGroupByRegattaAndGuild.Request(m_race, guild))
                .RegattaGroup!.Guilds.ToDictionary(one => one.GuildId, one => one.Score);
    }

    private static RegattaDTO? Last(TestDevice player) => player.Call(new GetLastRegatta.Request()).Regatta;

    private static void AllRefused(int status, IEnumerable<Answer> answers) =>
        Assert.All(answers, answer => Assert.Equal(status, answer.Status));

    /// <summary>Founds a guild, waits for the first race and stores a board.</summary>
    private string[] SetOut(TestDevice leader, params TestDevice[] members)
    {
        m_guild = leader.FoundGuild("Seagulls", members);
        (m_race, Clock.Now) = (Last(leader)!.Id, Last(leader)!.StartDate);
        Assert.Empty(leader.Call(new GetRegattaTasksInfo.Request(m_race, m_guild)).RegattaTasksInfo.Info!);
        return [.. Twice(leader, Create()).Tasks.Select(task => task.Id)];
    }

    private List<RegattaTask> Board(TestDevice player) =>
        player.Call(new GetAllRegattaTasks.Request(m_race, m_guild)).Tasks;

    private CreateAllRegattaTasks.Request Create() =>
        new(m_race, m_guild, false, [.. Enumerable.Repeat(s_task, 9)], s_counters);

    private PlayerStartTask.Request Start(TestDevice player, string taskId) =>
        new(m_race, m_guild, taskId, player.PlayerId, s_task, s_counters);

    private PlayerCompleteTask.Request Complete(TestDevice player) => new(m_race, m_guild, player.PlayerId);

    private PlayerDiscardTask.Request Discard(TestDevice player) => new(m_race, m_guild, player.PlayerId);
}
