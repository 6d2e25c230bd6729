using Dapper;
using Microsoft.Data.Sqlite;

namespace Corvane.Server.Storage;

/// <summary>The numbered scripts in Upgrades/. A database's version is the number of the last one that it has had.</summary>
internal static class Schema
{
    private const string FOLDER = "Upgrades/";

    public static IReadOnlyList<string> Steps { get; } =
    [
        .. typeof(Schema)
            .Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(FOLDER, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal)
            .Select(ReadStep),
    ];

    /// <summary>Runs the steps that the database lacks: all of them or, if one fails, none.</summary>
    /// <exception cref="InvalidDataException">A newer build has written the database.</exception>
    public static void Upgrade(SqliteConnection connection, IReadOnlyList<string> steps)
    {
        using var transaction = connection.BeginTransaction();
        var version = connection.ExecuteScalar<int>("PRAGMA user_version");
        if (version > steps.Count)
            throw new InvalidDataException(
                $"The database is from a newer build (version {version}; this build reads up to {steps.Count}). Update to open it."
            );
        if (version == steps.Count)
            return;

        foreach (var step in steps.Skip(version))
            connection.Execute(step);
        connection.Execute($"PRAGMA user_version = {steps.Count}");
        transaction.Commit();
    }

    private static string ReadStep(string name, int index)
    {
        if (!name.StartsWith($"{FOLDER}{index + 1:000}-", StringComparison.Ordinal))
            throw new InvalidOperationException($"{name} should be number {index + 1:000}: no gaps, no doubles.");
        using var script = new StreamReader(typeof(Schema).Assembly.GetManifestResourceStream(name)!);
        return script.ReadToEnd();
    }
}
