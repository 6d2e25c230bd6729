using System.Collections.Concurrent;
using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using Corvane.Models.Requests.RegattaGroups;
using Corvane.Models.Requests.Regattas;

namespace Solmira.Lab.Crowding;

/// <summary>A guild that chats and races, and its books of what the server must have done.</summary>
internal sealed class Crew(IReadOnlyList<Islander> members)
{
    private static readonly RegattaTaskDTO s_task = new(default, Duration: 60, GoalAmount: 3, Score: 50, 1);
    private static readonly RegattaTasksInfo s_counters = new([]);

    private readonly ConcurrentDictionary<string, string> m_takers = [];
    private readonly ConcurrentQueue<Guid> m_lines = [];
    private string m_guild = "";
    private RegattaDTO? m_race;
    private int m_score;

    public int LineCount => m_lines.Count;
    public int TaskCount => m_takers.Count;

    private string Channel => $"channel_{m_guild}";

    /// <summary>Asks for the races too, of which the first starts a minute later.</summary>
    public async Task Found()
    {
        var guild = new GuildDTO("Crowd", "", "", "", minLevel: 1, GuildAccessPolicy.PUBLIC);
        m_guild = (await members[0].Ask(new CreateGuild.Request(guild))).GuildId;
        foreach (var member in members)
        {
            await member.Ask(new JoinGuild.Request(m_guild));
            await member.JoinChat(Channel);
        }
        m_race = (await members[0].Ask(new GetLastRegatta.Request())).Regatta!;
    }

    public async Task SetOut()
    {
        var wait = m_race!.StartDate - DateTime.UtcNow;
        if (wait > TimeSpan.Zero)
            await Task.Delay(wait);
        List<RegattaTaskDTO> tasks = [.. Enumerable.Repeat(s_task, 9)];
        await members[0].Ask(new CreateAllRegattaTasks.Request(m_race.Id, m_guild, false, tasks, s_counters));
    }

    public async Task Chat(Islander member) => m_lines.Enqueue(await member.Say(Channel, "Fair wind!"));

    /// <summary>Reaches for the first free task, as all the others do.</summary>
    /// <exception cref="DriverException">Another member has it too.</exception>
    public async Task Race(Islander member)
    {
        var board = (await member.Ask(new GetAllRegattaTasks.Request(m_race!.Id, m_guild))).Tasks;
        if (board.Find(task => task.PlayerId == "") is not { } free)
            return;
        await member.Try(new PlayerSpeedUpTask.Request(m_race.Id, m_guild, free.Id));
        var start = new PlayerStartTask.Request(m_race.Id, m_guild, free.Id, member.Id, s_task, s_counters);
        if (await member.Try(start) is null)
            return;
        if (!m_takers.TryAdd(free.Id, member.Id))
            throw new DriverException($"{member.Id} and {m_takers[free.Id]} have both taken one task.");
        await member.Ask(new PlayerCompleteTask.Request(m_race.Id, m_guild, member.Id));
        Interlocked.Add(ref m_score, s_task.Score);
    }

    /// <exception cref="DriverException">A line or a point is missing, or came twice.</exception>
    public async Task CheckBooks(TimeSpan patience)
    {
        var lines = m_lines.Order().ToList();
        for (var end = DateTime.UtcNow + patience; DateTime.UtcNow < end; await Task.Delay(50))
            if (members.All(member => member.Heard.Count >= lines.Count))
                break;
        if (members.FirstOrDefault(member => !member.Heard.Order().SequenceEqual(lines)) is { } deaf)
            throw new DriverException(
                $"A member has heard {deaf.Heard.Count} lines of {lines.Count}, or one of them twice."
            );

        var standing = (await members[0].Ask(new GetRegattaGuild.Request(m_race!.Id, m_guild))).RegattaGuild;
        if (standing.Score != m_score)
            throw new DriverException($"A guild has {standing.Score} points, and its members have won {m_score}.");
    }
}
