using Microsoft.Data.Sqlite;

namespace Solmira.Saves;

/// <summary>The data folders beside this file, each left by an earlier build. They are never edited.</summary>
internal static class EarlierSave
{
    private const string DUMP = "corvane.sql";

    private static readonly string s_root = Path.Combine(AppContext.BaseDirectory, "Saves");

    /// <summary>How long the game stays closed before one is opened: longer than it trusts the settings that it keeps.</summary>
    public static TimeSpan Age => TimeSpan.FromDays(1);

    public static TheoryData<string> All =>
        [.. Directory.GetDirectories(s_root).Select(path => Path.GetFileName(path))];

    public static void Restore(string save, string dataDir)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(s_root, save)))
            File.Copy(file, Path.Combine(dataDir, Path.GetFileName(file)));
        RestoreDatabase(save, Path.Combine(dataDir, "server")).Dispose();
    }

    public static SqliteConnection RestoreDatabase(string save, string serverDir)
    {
        Directory.CreateDirectory(serverDir);
        var database = new SqliteConnection($"Data Source={Path.Combine(serverDir, "corvane.db")};Pooling=false");
        database.Open();
        using var command = new SqliteCommand(File.ReadAllText(Path.Combine(s_root, save, DUMP)), database);
        command.ExecuteNonQuery();
        return database;
    }
}
