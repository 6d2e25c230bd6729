using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>A stored guild.</summary>
internal sealed record GuildRow
{
    public required string Id { get; init; }
    public required string Name { get; init; }
    public string Description { get; init; } = "";
    public string VisualIdentification { get; init; } = "";
    public required string LeaderId { get; init; }

    /// <summary>Who handed the lead over last.</summary>
    public string? FormerLeaderId { get; init; }
    public int MinLevel { get; init; }
    public GuildAccessPolicy AccessPolicy { get; init; }

    public GuildDTO ToDTO() => new(Id, Name, Description, VisualIdentification, LeaderId, MinLevel, AccessPolicy);

    public Guild ToEntity() =>
        new(Id, Name, Description, VisualIdentification, LeaderId, Id, MinLevel, AccessPolicy, null);
}

/// <summary>A player's wish to be let into a guild.</summary>
internal sealed record JoinRequest(string GuildId, string PlayerId, long Created);

/// <summary>The guilds, their members, and who is waiting to join or has gone.</summary>
internal sealed class GuildTable(IDbConnection sql)
{
    public GuildRow? Find(string id) =>
        sql.QuerySingleOrDefault<GuildRow>("SELECT * FROM Guilds WHERE Id = @id", new { id });

    /// <summary>The guild of which the player is a member.</summary>
    public GuildRow? Of(string playerId) =>
        sql.QuerySingleOrDefault<GuildRow>(
            "SELECT Guilds.* FROM Guilds JOIN GuildMembers ON GuildId = Id WHERE PlayerId = @playerId",
            new { playerId }
        );

    /// <summary>Oldest first.</summary>
    public List<GuildRow> All() => [.. sql.Query<GuildRow>("SELECT * FROM Guilds ORDER BY rowid")];

    public void Put(GuildRow guild) =>
        sql.Execute(
            """
            INSERT INTO Guilds VALUES
              (@Id, @Name, @Description, @VisualIdentification, @LeaderId, @FormerLeaderId, @MinLevel, @AccessPolicy)
            ON CONFLICT DO UPDATE SET Name = @Name, Description = @Description,
              VisualIdentification = @VisualIdentification, LeaderId = @LeaderId, FormerLeaderId = @FormerLeaderId,
              MinLevel = @MinLevel, AccessPolicy = @AccessPolicy
            """,
            guild
        );

    /// <summary>Takes with it every row that belongs to the guild.</summary>
    public void Delete(string id) => sql.Execute("DELETE FROM Guilds WHERE Id = @id", new { id });

    /// <summary>In the order in which they joined.</summary>
    public List<string> Members(string guildId) =>
        [
            .. sql.Query<string>(
                "SELECT PlayerId FROM GuildMembers WHERE GuildId = @guildId ORDER BY Seniority",
                new { guildId }
            ),
        ];

    public bool IsMember(string guildId, string? playerId) =>
        sql.ExecuteScalar<bool>(
            "SELECT COUNT(*) FROM GuildMembers WHERE GuildId = @guildId AND PlayerId = @playerId",
            new { guildId, playerId }
        );

    /// <summary>Drops the player's requests to all guilds.</summary>
    public void AddMember(string guildId, string playerId) =>
        sql.Execute(
            """
            INSERT INTO GuildMembers (GuildId, PlayerId) VALUES (@guildId, @playerId)
            ON CONFLICT (PlayerId) DO UPDATE SET GuildId = @guildId;
            DELETE FROM GuildRequests WHERE PlayerId = @playerId;
            DELETE FROM GuildDepartures WHERE GuildId = @guildId AND PlayerId = @playerId
            """,
            new { guildId, playerId }
        );

    /// <summary>A leader's lead passes to the oldest member, and the last member takes the guild along.</summary>
    public void RemoveMember(GuildRow guild, string playerId)
    {
        sql.Execute(
            """
            DELETE FROM GuildMembers WHERE PlayerId = @playerId;
            REPLACE INTO GuildDepartures VALUES (@Id, @playerId, NULL)
            """,
            new { guild.Id, playerId }
        );
        if (Members(guild.Id) is not [var oldest, ..])
            Delete(guild.Id);
        else if (guild.LeaderId == playerId)
            Put(guild with { LeaderId = oldest, FormerLeaderId = null });
    }

    /// <summary>Gives a member's place, and with it the lead, to a player who has no guild. Any other leaves it empty.</summary>
    public void ReplaceMember(GuildRow guild, string playerId, string newId)
    {
        if (Of(newId) is null)
        {
            AddMember(guild.Id, newId);
            if (guild.LeaderId == playerId)
                Put(guild = guild with { LeaderId = newId });
        }
        RemoveMember(guild, playerId);
    }

    /// <summary>False unless the player has gone and no other line has said so.</summary>
    public bool TryAnnounceDeparture(string guildId, string? playerId, string lineId) =>
        sql.Execute(
            """
            UPDATE GuildDepartures SET LineId = @lineId
            WHERE GuildId = @guildId AND PlayerId = @playerId AND (LineId IS NULL OR LineId = @lineId)
            """,
            new
            {
                guildId,
                playerId,
                lineId,
            }
        ) > 0;

    /// <summary>Oldest first.</summary>
    public List<JoinRequest> RequestsTo(string guildId) =>
        [
            .. sql.Query<JoinRequest>(
                "SELECT * FROM GuildRequests WHERE GuildId = @guildId ORDER BY rowid",
                new { guildId }
            ),
        ];

    /// <inheritdoc cref="RequestsTo"/>
    public List<JoinRequest> RequestsOf(string playerId) =>
        [
            .. sql.Query<JoinRequest>(
                "SELECT * FROM GuildRequests WHERE PlayerId = @playerId ORDER BY rowid",
                new { playerId }
            ),
        ];

    public void AddRequest(JoinRequest request) =>
        sql.Execute("INSERT OR IGNORE INTO GuildRequests VALUES (@GuildId, @PlayerId, @Created)", request);

    /// <summary>False when there was none.</summary>
    public bool RemoveRequest(string guildId, string playerId) =>
        sql.Execute(
            "DELETE FROM GuildRequests WHERE GuildId = @guildId AND PlayerId = @playerId",
            new { guildId, playerId }
        ) > 0;
}
