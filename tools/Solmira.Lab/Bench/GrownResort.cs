using System.IO.Compression;

namespace Solmira.Lab.Bench;

/// <summary>The save of a resort that has everything: the good bot's, packed by the lab's <c>resort --pack</c>.</summary>
internal static class GrownResort
{
    private static readonly string[] s_logs = [".jsonl", ".log", ".lock", ".bak"];

    /// <summary>A job for each producer, long enough to last as long as any measurement.</summary>
    private static readonly string[] s_longJobs =
    [
        "aloe",
        "vanilla",
        "royal_tea_set",
        "island_cake",
        "spa_basket",
        "island_perfume",
        "vanilla_oil",
        "blueprint_4",
    ];

    /// <summary>Packs a data folder without its logs and caches.</summary>
    public static void Pack(string dataDir, string file)
    {
        File.Delete(file);
        using var archive = ZipFile.Open(file, ZipArchiveMode.Create);
        foreach (var path in Directory.EnumerateFiles(dataDir, "*", SearchOption.AllDirectories))
            if (Path.GetRelativePath(dataDir, path) is var name && !IsExpendable(name))
                archive.CreateEntryFromFile(path, name, CompressionLevel.SmallestSize);
    }

    public static void Unpack(string dataDir)
    {
        using var packed = typeof(GrownResort).Assembly.GetManifestResourceStream(
            typeof(GrownResort),
            "grown-resort.zip"
        )!;
        ZipFile.ExtractToDirectory(packed, dataDir);
    }

    /// <summary>Plays a fresh copy, in a new folder, to the map, and puts every producer to work.</summary>
    public static GameDriver Open(string dataDir)
    {
        Unpack(dataDir);
        var game = GameDriver.InResort(new LaunchOptions { DataDir = dataDir });
        PutToWork(game);
        return game;
    }

    public static void PutToWork(GameDriver game)
    {
        game.WatchesRecords = false;
        game.StartJobs(s_longJobs);
    }

    private static bool IsExpendable(string name) =>
        s_logs.Contains(Path.GetExtension(name)) || name.StartsWith("cache", StringComparison.Ordinal);
}
