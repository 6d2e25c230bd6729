using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>A stored line of a guild's chat.</summary>
internal sealed record ChatLine
{
    public required string Id { get; init; }
    public required string GuildId { get; init; }
    public required string Sender { get; init; }
    public required string Type { get; init; }
    public required string Content { get; init; }
    public long Sent { get; init; }

    /// <summary>Whose leaving the line announces, if anybody's.</summary>
    public string? LeaverId { get; init; }
}

/// <summary>The newest lines of each guild's chat.</summary>
internal sealed class ChatTable(IDbConnection sql)
{
    public const int KEPT_LINES = 200;

    public ChatLine? Find(string id) =>
        sql.QuerySingleOrDefault<ChatLine>("SELECT * FROM ChatLines WHERE Id = @id", new { id });

    public void Add(ChatLine line) =>
        sql.Execute(
            $"""
            INSERT INTO ChatLines VALUES (NULL, @Id, @GuildId, @Sender, @Type, @Content, @Sent, @LeaverId);
            DELETE FROM ChatLines WHERE Number IN
              (SELECT Number FROM ChatLines WHERE GuildId = @GuildId ORDER BY Number DESC LIMIT -1 OFFSET {KEPT_LINES})
            """,
            line
        );

    /// <summary>Oldest first.</summary>
    public IEnumerable<ChatLine> Since(string guildId, DateTime since) =>
        sql.Query<ChatLine>(
            "SELECT * FROM ChatLines WHERE GuildId = @guildId AND Sent >= @Ticks ORDER BY Number",
            new { guildId, since.Ticks }
        );
}
