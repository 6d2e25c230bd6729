using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>A race, with its times in ticks.</summary>
internal sealed record RegattaRow
{
    public int Id { get; init; }
    public required string DataKey { get; init; }
    public long Starts { get; init; }
    public long Ends { get; init; }

    /// <summary>When the pause after it is over.</summary>
    public long Cooldown { get; init; }

    public bool IsRunning(DateTime now) => Starts <= now.Ticks && now.Ticks < Ends;

    public RegattaDTO ToDTO() => new(Id, DataKey, Utc(Starts), Utc(Ends), Utc(Cooldown), 0, IsDeleted: false);

    public static DateTime Utc(long ticks) => new(ticks, DateTimeKind.Utc);
}

/// <summary>A guild in a race, as it was when it last acted there.</summary>
internal sealed record EntryRow
{
    public int RegattaId { get; init; }
    public required string GuildId { get; init; }
    public string GuildName { get; init; } = "";
    public double AverageLevel { get; init; }
    public string? GroupId { get; init; }

    /// <summary>The games' count for each kind of goal, as JSON.</summary>
    public string Counters { get; init; } = "{}";
}

internal enum TaskOutcome
{
    Open,
    Completed,
    Discarded,
}

/// <summary>A task that is or was on a guild's board, with its times in ticks.</summary>
internal sealed record TaskRow
{
    public required string Id { get; init; }
    public int RegattaId { get; init; }
    public required string GuildId { get; init; }
    public int GameDataTaskId { get; init; }
    public int GoalAmount { get; init; }
    public int Score { get; init; }
    public double Minutes { get; init; }
    public long Available { get; init; }

    /// <summary>Empty until it is taken.</summary>
    public string PlayerId { get; init; } = "";
    public long Started { get; init; }
    public TaskOutcome Outcome { get; init; }

    public bool IsFree => PlayerId == "";
    public int PointsWon => Outcome == TaskOutcome.Completed ? Score : 0;

    public bool IsOnBoard(DateTime now) =>
        Outcome == TaskOutcome.Open && (IsFree || now < RegattaRow.Utc(Started).AddMinutes(Minutes));

    public RegattaTask ToEntity() =>
        new()
        {
            Id = Id,
            GameDataTaskId = GameDataTaskId,
            AvailableDate = RegattaRow.Utc(Available),
            GoalAmount = GoalAmount,
            Score = Score,
            PlayerId = PlayerId,
            Duration = Minutes,
            StartDate = RegattaRow.Utc(Started),
            IsCompleted = Outcome == TaskOutcome.Completed,
        };
}

/// <summary>The races, the guilds in them and their tasks. Scores are not stored: they are the tasks' sum.</summary>
internal sealed class RegattaTable(IDbConnection sql)
{
    public RegattaRow? Find(int id) =>
        sql.QuerySingleOrDefault<RegattaRow>("SELECT * FROM Regattas WHERE Id = @id", new { id });

    public RegattaRow? Last() => sql.QueryFirstOrDefault<RegattaRow>("SELECT * FROM Regattas ORDER BY Id DESC LIMIT 1");

    /// <summary>The races in which the guild had a group, oldest first.</summary>
    public List<RegattaRow> RacedBy(string guildId) =>
        [
            .. sql.Query<RegattaRow>(
                """
                SELECT Regattas.* FROM Regattas JOIN RegattaEntries ON RegattaId = Id
                WHERE GuildId = @guildId AND GroupId IS NOT NULL ORDER BY Id
                """,
                new { guildId }
            ),
        ];

    public void Add(RegattaRow race) =>
        sql.Execute("INSERT INTO Regattas VALUES (@Id, @DataKey, @Starts, @Ends, @Cooldown)", race);

    public EntryRow? Entry(int regattaId, string guildId) =>
        sql.QuerySingleOrDefault<EntryRow>(
            "SELECT * FROM RegattaEntries WHERE RegattaId = @regattaId AND GuildId = @guildId",
            new { regattaId, guildId }
        );

    /// <summary>Of every guild whose players have seen their board, in that order.</summary>
    public List<EntryRow> Entries(int regattaId) =>
        [
            .. sql.Query<EntryRow>(
                "SELECT * FROM RegattaEntries WHERE RegattaId = @regattaId ORDER BY rowid",
                new { regattaId }
            ),
        ];

    public ILookup<string, EntryRow> Groups(int regattaId) =>
        Entries(regattaId).Where(entry => entry.GroupId is not null).ToLookup(entry => entry.GroupId!);

    public void Put(EntryRow entry) =>
        sql.Execute(
            """
            INSERT INTO RegattaEntries VALUES (@RegattaId, @GuildId, @GuildName, @AverageLevel, @GroupId, @Counters)
            ON CONFLICT DO UPDATE SET
              GuildName = @GuildName, AverageLevel = @AverageLevel, GroupId = @GroupId, Counters = @Counters
            """,
            entry
        );

    /// <summary>All that the guild has had in the race, in the order in which they were stored last.</summary>
    public List<TaskRow> Tasks(int regattaId, string guildId) =>
        [
            .. sql.Query<TaskRow>(
                "SELECT * FROM RegattaTasks WHERE RegattaId = @regattaId AND GuildId = @guildId ORDER BY rowid",
                new { regattaId, guildId }
            ),
        ];

    /// <summary>For whichever guild.</summary>
    public int CountStarted(int regattaId, string playerId) =>
        sql.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM RegattaTasks WHERE RegattaId = @regattaId AND PlayerId = @playerId",
            new { regattaId, playerId }
        );

    public void Put(TaskRow task) =>
        sql.Execute(
            """
            REPLACE INTO RegattaTasks VALUES (@Id, @RegattaId, @GuildId, @GameDataTaskId, @GoalAmount, @Score,
              @Minutes, @Available, @PlayerId, @Started, @Outcome)
            """,
            task
        );
}
