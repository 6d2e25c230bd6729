using Dapper;
using Microsoft.Data.Sqlite;

namespace Corvane.Server.Storage;

/// <summary>Takes over what a damaged database still holds whole, such as the player's name, guild and mail.</summary>
internal static class Salvage
{
    /// <summary>Makes the fresh file in the damaged one's version, which may still need upgrades.</summary>
    public static void Run(string damagedFile, string freshFile)
    {
        using var fresh = new SqliteConnection($"Data Source={freshFile};Foreign Keys=False;Pooling=False");
        fresh.Open();
        try
        {
            fresh.Execute("ATTACH @damagedFile AS Damaged", new { damagedFile });
            var version = Schema.VersionOf(fresh, Schema.Steps, "Damaged");
            Schema.Upgrade(fresh, [.. Schema.Steps.Take(Math.Max(version, 1))]);
        }
        catch (SqliteException)
        {
            return; // Not even its list of tables can be read.
        }
        foreach (var table in fresh.Query<string>("SELECT name FROM main.sqlite_schema WHERE type = 'table'"))
            TryCopy(fresh, table);
        DropOrphans(fresh);

        // This copy of the save may lack records now, so the device's must not give way to it.
        fresh.Execute("UPDATE main.Devices SET IsOutdated = 0");
    }

    /// <summary>A table is copied as a whole or not at all: the game sends its own records again, and half a guild is none.</summary>
    private static void TryCopy(SqliteConnection fresh, string table)
    {
        try
        {
            // In this order no index is read, for that may be what is damaged.
            fresh.Execute($"INSERT INTO main.{table} SELECT * FROM Damaged.{table} NOT INDEXED ORDER BY rowid");
        }
        catch (SqliteException)
        {
            // One of its pages is damaged.
        }
    }

    private static void DropOrphans(SqliteConnection fresh)
    {
        while (
            fresh.Query<(string Table, long Row)>("PRAGMA main.foreign_key_check").ToList() is { Count: > 0 } orphans
        )
            foreach (var (table, row) in orphans)
                fresh.Execute($"DELETE FROM main.{table} WHERE rowid = @row", new { row });
    }
}
