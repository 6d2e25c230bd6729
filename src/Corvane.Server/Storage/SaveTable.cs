using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>Each player's saved items, and stored copies of them.</summary>
internal sealed class SaveTable(IDbConnection sql)
{
    private const int SNAPSHOTS_KEPT = 20;

    public PersistenceItem[] Read(string playerId) => Where("PlayerId = @playerId", new { playerId });

    /// <summary>The items with these keys, and those whose keys match the pattern.</summary>
    /// <returns>Null, and no value has been loaded, if keys and values are longer than that together.</returns>
    public PersistenceItem[]? Read(string playerId, string[] keys, string pattern, int maxBytes)
    {
        const string CONDITION = "PlayerId = @playerId AND (Key IN @keys OR Key GLOB @pattern)";
        var choice = new
        {
            playerId,
            keys,
            pattern,
        };
        var length = sql.ExecuteScalar<long>(
            $"SELECT SUM(octet_length(Key) + IFNULL(octet_length(Value), 0)) FROM Items WHERE {CONDITION}",
            choice
        );
        return length > maxBytes ? null : Where(CONDITION, choice);
    }

    /// <summary>Leaves alone the keys that are not named: each scene of the game sends only its own.</summary>
    public void Merge(string playerId, IEnumerable<PersistenceItem> items)
    {
        foreach (var item in items)
        {
            var statement = item.Deleted
                ? "DELETE FROM Items WHERE PlayerId = @playerId AND Key = @Key"
                : "REPLACE INTO Items VALUES (@playerId, @Key, @Value)";
            sql.Execute(
                statement,
                new
                {
                    playerId,
                    item.Key,
                    item.Value,
                }
            );
        }
    }

    public void Replace(string playerId, IEnumerable<PersistenceItem> items)
    {
        sql.Execute("DELETE FROM Items WHERE PlayerId = @playerId", new { playerId });
        Merge(playerId, items);
    }

    /// <summary>Copies the current save and answers the copy's key. Only a player's newest copies are kept.</summary>
    public long CreateSnapshot(string playerId, string? description, DateTime now) =>
        sql.ExecuteScalar<long>(
            """
            INSERT INTO Snapshots VALUES (NULL, @playerId, @description, @Ticks, @items);
            DELETE FROM Snapshots WHERE Key IN
              (SELECT Key FROM Snapshots WHERE PlayerId = @playerId ORDER BY Key DESC LIMIT -1 OFFSET @kept);
            SELECT last_insert_rowid()
            """,
            new
            {
                playerId,
                description,
                now.Ticks,
                items = Wire.Write(Read(playerId)),
                kept = SNAPSHOTS_KEPT,
            }
        );

    /// <summary>Null when the player has no copy of that key.</summary>
    public PersistenceItem[]? ReadSnapshot(string playerId, int key) =>
        sql.ExecuteScalar<string>(
            "SELECT Items FROM Snapshots WHERE Key = @key AND PlayerId = @playerId",
            new { key, playerId }
        )
            is { } items
            ? Wire.Read<PersistenceItem[]>(items)
            : null;

    private PersistenceItem[] Where(string condition, object parameters) =>
        [
            .. sql.Query<(string Key, string? Value)>(
                    $"SELECT Key, Value FROM Items WHERE {condition} ORDER BY Key",
                    parameters
                )
                .Select(row => new PersistenceItem(row.Key, row.Value)),
        ];
}
