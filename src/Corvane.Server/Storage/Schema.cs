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

    /// <summary>
    /// Runs the steps that the database lacks: all of them or, if one fails, none. The version is written in any case, so that
    /// a file that takes no changes is found out now.
    /// </summary>
    /// <exception cref="InvalidDataException">A newer build has written the database.</exception>
    public static void Upgrade(SqliteConnection connection, IReadOnlyList<string> steps)
    {
        using var transaction = connection.BeginTransaction();
        var version = VersionOf(connection, steps);
        if (version > steps.Count)
            throw new InvalidDataException(
                $"The database is from a newer build (version {version}; this build reads up to {steps.Count}). Update to open it."
            );

        foreach (var step in steps.Skip(version))
            connection.Execute(step);
        connection.Execute($"PRAGMA user_version = {steps.Count}");
        transaction.Commit();
    }

    /// <summary>
    /// The number in the file's header, unless the tables show that it is damaged: then, that of the last step with such tables.
    /// </summary>
    /// <param name="database">The name that it is attached by.</param>
    public static int VersionOf(SqliteConnection connection, IReadOnlyList<string> steps, string database = "main")
    {
        var number = connection.ExecuteScalar<int>($"PRAGMA {database}.user_version");
        if (number == steps.Count)
            return number;

        using var model = new SqliteConnection("Data Source=:memory:");
        model.Open();
        List<string> shapes = [""];
        foreach (var step in steps)
        {
            model.Execute(step);
            shapes.Add(ShapeOf(model, "main"));
        }
        var shape = ShapeOf(connection, database);
        return shapes.ElementAtOrDefault(number) != shape && shapes.LastIndexOf(shape) is >= 0 and var version
            ? version
            : number;
    }

    private static string ShapeOf(SqliteConnection connection, string database) =>
        string.Join(
            ' ',
            connection.Query<string>(
                $"""
                SELECT t.name || '.' || c.name FROM {database}.sqlite_schema t, pragma_table_info(t.name, '{database}') c
                WHERE t.type = 'table' ORDER BY 1
                """
            )
        );

    private static string ReadStep(string name, int index)
    {
        if (!name.StartsWith($"{FOLDER}{index + 1:000}-", StringComparison.Ordinal))
            throw new InvalidOperationException($"{name} should be number {index + 1:000}: no gaps, no doubles.");
        using var script = new StreamReader(typeof(Schema).Assembly.GetManifestResourceStream(name)!);
        return script.ReadToEnd();
    }
}
