using Corvane.Server.Api;
using Corvane.Server.Storage;

namespace Corvane.Server.Regattas;

/// <summary>A guild's tasks in one race. Only a member gets hold of it.</summary>
internal sealed class Board
{
    private const int MAX_COUNTERS = 100;

    private readonly Caller m_caller;
    private readonly string m_guildId;

    private Board(Caller caller, RegattaRow race, string guildId) =>
        (m_caller, Race, m_guildId) = (caller, race, guildId);

    public RegattaRow Race { get; }
    public EntryRow Entry => Fleet.EntryOf(m_caller, Race, m_guildId);

    /// <summary>With the tasks that have left it.</summary>
    public List<TaskRow> History => m_caller.Tables.Regattas.Tasks(Race.Id, m_guildId);

    public List<RegattaTask> Tasks => [.. History.Where(IsOn).Select(task => task.ToEntity())];

    /// <summary>The task that the caller took last, whatever has become of it.</summary>
    public TaskRow? LastTaken => History.FindLast(task => task.PlayerId == m_caller.PlayerId);

    public static Board ToRead(Caller caller, int regattaId, string guildId) =>
        caller.Tables.Guilds.IsMember(caller.FromPath("guildId", guildId), caller.PlayerId)
            ? new(caller, caller.RequireRace(regattaId), guildId)
            : throw Refusal.Forbidden(nameof(ErrorCode.PLAYER_NOT_IN_GUILD));

    public static Board ToChange(Caller caller, int regattaId, string guildId)
    {
        var board = ToRead(caller, regattaId, guildId);
        return board.Race.IsRunning(caller.Now) ? board : throw Refusal.Conflict("The regatta is not running.");
    }

    public bool IsOn(TaskRow task) => task.IsOnBoard(m_caller.Now);

    public TaskRow Require(string taskId) =>
        History.Find(task => task.Id == taskId && IsOn(task)) ?? throw Refusal.NotFound("There is no such task.");

    /// <summary>The date that the game gives the task is not trusted.</summary>
    public void Add(RegattaTaskDTO? task, TaskRules[] rules, int waitSeconds)
    {
        if (task is null || !Array.Exists(rules, row => row.Allows(task)))
            throw Refusal.BadRequest("That is not a task of the game's table.");
        m_caller.Tables.Regattas.Put(
            new TaskRow
            {
                Id = Guid.NewGuid().ToString(),
                RegattaId = Race.Id,
                GuildId = m_guildId,
                GameDataTaskId = task.GameDataTaskId,
                GoalAmount = task.GoalAmount,
                Score = task.Score,
                Minutes = task.Duration,
                Available = m_caller.Now.AddSeconds(waitSeconds).Ticks,
            }
        );
    }

    public void KeepCounters(RegattaTasksInfo counters)
    {
        var counts = counters.Info ?? [];
        if (counts.Count > MAX_COUNTERS)
            throw Refusal.BadRequest("There are too many counters.");
        foreach (var kind in counts.Keys)
            RequestBody.Name(kind, "A goal's kind");
        m_caller.Tables.Regattas.Put(Entry with { Counters = Wire.Write(counts) });
    }

    /// <summary>Everybody who has taken a task.</summary>
    public List<RegattaPlayer> Players() =>
        [
            .. History
                .Where(task => !task.IsFree)
                .GroupBy(task => task.PlayerId)
                .Select(tasks => new RegattaPlayer
                {
                    PlayerId = tasks.Key,
                    CurrentTask = tasks.FirstOrDefault(IsOn)?.Id,
                    CurrentScore = tasks.Sum(task => task.PointsWon),
                    DiscardedTaskCount = tasks.Count(task => task.Outcome == TaskOutcome.Discarded),
                    CompletedTasks = [.. from task in tasks where task.Outcome == TaskOutcome.Completed select task.Id],
                }),
        ];
}
