using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>The players' mail boxes.</summary>
internal sealed class MessageTable(IDbConnection sql)
{
    private const string LIKE = "like:";

    public static string LikeSource(string senderId, DateTime now) => $"{LIKE}{senderId}:{now.Date.Ticks}";

    public static string LetterSource(string key) => $"letter:{key}";

    /// <summary>It shows from its creation date, which may lie ahead.</summary>
    /// <returns>False, and nothing is stored, if the player has had one from that source.</returns>
    public bool Deliver(string playerId, string source, Message message)
    {
        // A server that has lost its mail gives the same id again, by which the game knows what it has collected.
        message.Id = source;
        return sql.Execute(
                "INSERT OR IGNORE INTO Messages VALUES (@row, @playerId, @source, @available, @expires, 0, @body)",
                new
                {
                    row = Guid.NewGuid().ToString("N"),
                    playerId,
                    source,
                    available = message.CreationDate.Ticks,
                    expires = (message.CreationDate + message.Expiration).Ticks,
                    body = Wire.Write(message),
                }
            ) > 0;
    }

    /// <summary>Also those that are collected: whether their gifts have arrived, only the player's save knows.</summary>
    public List<Message> Active(string playerId, DateTime now) =>
        [
            .. sql.Query<string>(
                    """
                    SELECT Body FROM Messages
                    WHERE PlayerId = @playerId AND Available <= @Ticks AND Expires > @Ticks
                    ORDER BY rowid
                    """,
                    new { playerId, now.Ticks }
                )
                .Select(body => Wire.Read<Message>(body)!),
        ];

    /// <param name="id">The source; in messages of earlier builds, that of the row.</param>
    /// <returns>False if the player has no such message.</returns>
    public bool Collect(string playerId, string id) =>
        sql.Execute(
            "UPDATE Messages SET Collected = 1 WHERE PlayerId = @playerId AND @id IN (Source, Id)",
            new { id, playerId }
        ) > 0;

    /// <summary>For a player whose save is erased, and with it the record of what they have had.</summary>
    public void ExpireCollected(string playerId) =>
        sql.Execute(
            "UPDATE Messages SET Expires = Available WHERE PlayerId = @playerId AND Collected",
            new { playerId }
        );

    /// <summary>Letters stay, as the proof of their delivery.</summary>
    public void ForgetLikes(string playerId, DateTime expiredBefore) =>
        sql.Execute(
            $"DELETE FROM Messages WHERE PlayerId = @playerId AND Source LIKE '{LIKE}%' AND Expires < @Ticks",
            new { playerId, expiredBefore.Ticks }
        );
}
