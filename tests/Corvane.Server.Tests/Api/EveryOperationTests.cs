using System.Reflection;
using Corvane.Models.Requests.RegattaGroups;
using Corvane.Models.Requests.Regattas;
using Newtonsoft.Json;

namespace Corvane.Server.Tests.Api;

/// <summary>What holds for each operation that the server has, a new one included.</summary>
public sealed class EveryOperationTests : ServerTest
{
    private static readonly RegattaTaskDTO s_task = new(default, Duration: 60, GoalAmount: 3, Score: 50, 1);

    [Fact]
    public void NoneLetsAStrangerChangeWhatIsAnothers()
    {
        var (owner, stranger) = (NewPlayer(), NewPlayer());
        var requests = Endow(owner).All.ToList();
        var before = Sight();

        foreach (var request in requests)
        {
            stranger.Login();
            stranger.Send(SampleRequests.LineOf(request), Wire.Write(request));
        }
        stranger.Login();
        stranger.Call(new DeletePlayer.Request()); // With all that it has made in its own name.

        Assert.Equal(before, Sight());

        string[] Sight() =>
            [
                .. from request in requests
                let line = SampleRequests.LineOf(request)
                where line.StartsWith("GET")
                select $"{line} {owner.Send(line, Wire.Write(request)).Text}",
            ];
    }

    [Fact]
    public void NoneFailsOnNonsense()
    {
        var owner = NewPlayer();
        foreach (var request in Endow(owner).All)
        {
            var line = SampleRequests.LineOf(request);
            if (owner.Send(line, "[]").Status != 400)
                continue; // The server does not have it.
            foreach (var body in Nonsense.In(Wire.Write(request)))
            {
                var answer = owner.Send(LineFor(body, request.GetType()) ?? line, body);
                Assert.True(answer.Status < 500, $"{answer.Status} to {line} {body}");
            }
        }
    }

    /// <summary>Path and body must name the same things, or the server looks no further.</summary>
    private static string? LineFor(string body, Type type)
    {
        try
        {
            return SampleRequests.LineOf(JsonConvert.DeserializeObject(body, type)!);
        }
        catch (Exception e) when (e is JsonException or ArgumentException or TargetInvocationException)
        {
            return null;
        }
    }

    /// <summary>Gives the player one of everything that a server keeps.</summary>
    private SampleRequests Endow(TestDevice player)
    {
        player.Save(new PersistenceItem("BuildingPersistence", "1"));
        player.Call(new ConnectMedia.Request("social", SocialMediaPlatform.GOOGLE_PLAY_GAMES));
        var guild = player.FoundGuild("Seagulls");
        player.Call(new UpdateGuild.Request(guild, "", "", MinLevel: 9, null));
        var race = player.Call(new GetLastRegatta.Request()).Regatta!;
        Clock.Now = race.StartDate;
        List<RegattaTaskDTO> tasks = [.. Enumerable.Repeat(s_task, 9)];
        var task = player.Call(new CreateAllRegattaTasks.Request(race.Id, guild, false, tasks, new([]))).Tasks[0].Id;
        var contest = player
            .Call(new GetStaticRange.Request())
            .Events.First(one => one.StartDate <= Clock.Now && Clock.Now < one.EndDate);
        player.Call(new JoinEventAndLeaderboards.Request(contest.Id));
        return new(
            ("PlayerId", player.PlayerId),
            ("DeviceId", player.Call(new GetPlayerDevices.Request()).Devices[0].DeviceId),
            ("SnapshotKey", int.Parse(player.Call(new CreateSnapshot.Request(null)).SnapshotKey)),
            ("EventId", contest.Id),
            ("GroupId", player.Call(new JoinRegatta.Request(race.Id, guild)).RegattaGroup.GroupId),
            ("TaskGuid", task),
            ("TaskId", task),
            ("Tasks", tasks),
            ("NewTask", s_task),
            ("Id", guild),
            ("Id", race.Id)
        );
    }
}
