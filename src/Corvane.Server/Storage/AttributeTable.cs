using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>The players' named numbers, some of which expire.</summary>
internal sealed class AttributeTable(IDbConnection sql)
{
    private const string LIVING =
        "SELECT PlayerId, Name, Value FROM Attributes WHERE PlayerId = @playerId AND (Expires = 0 OR Expires > @Ticks)";

    public AttributeItem[] Read(string playerId, DateTime now) =>
        [.. sql.Query<AttributeItem>($"{LIVING} ORDER BY Name", new { playerId, now.Ticks })];

    public AttributeItem? Find(string playerId, string name, DateTime now) =>
        sql.QuerySingleOrDefault<AttributeItem>(
            $"{LIVING} AND Name = @name",
            new
            {
                playerId,
                name,
                now.Ticks,
            }
        );

    public bool HasTimed(string playerId, string name, DateTime now) =>
        sql.ExecuteScalar<bool>(
            "SELECT COUNT(*) FROM Attributes WHERE PlayerId = @playerId AND Name = @name AND Expires > @Ticks",
            new
            {
                playerId,
                name,
                now.Ticks,
            }
        );

    public void Set(string playerId, string name, double value, DateTime expires = default) =>
        sql.Execute(
            "REPLACE INTO Attributes VALUES (@playerId, @name, @value, @Ticks)",
            new
            {
                playerId,
                name,
                value,
                expires.Ticks,
            }
        );

    /// <summary>Changes the value of a living attribute and leaves its expiry as it is.</summary>
    public void Change(AttributeItem item) =>
        sql.Execute("UPDATE Attributes SET Value = @Value WHERE PlayerId = @PlayerId AND Name = @Name", item);

    public void Delete(string playerId, string name) =>
        sql.Execute("DELETE FROM Attributes WHERE PlayerId = @playerId AND Name = @name", new { playerId, name });

    public void DeleteAll(string playerId) =>
        sql.Execute("DELETE FROM Attributes WHERE PlayerId = @playerId", new { playerId });

    /// <summary>False when the giver has already liked this player today, as after a request that was resent.</summary>
    public bool TryRecordLike(string giverId, string playerId, DateTime now) =>
        sql.Execute(
            """
            INSERT INTO Likes VALUES (@giverId, @playerId, @day)
            ON CONFLICT DO UPDATE SET Day = @day WHERE Day <> @day
            """,
            new
            {
                giverId,
                playerId,
                day = now.Date.Ticks,
            }
        ) > 0;
}
