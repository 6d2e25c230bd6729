using System.IO.Compression;

namespace Solmira.Lab.Playing;

/// <summary>The saves of a resort that the good bot has left, as the lab carries them.</summary>
internal static class Stay
{
    private const string SAVES = "Stays/";

    private static readonly (int Day, string Name)[] s_days = [(13, "last"), (3, "day3"), (1, "day1")];

    public static IEnumerable<string> Names =>
        from name in typeof(Stay).Assembly.GetManifestResourceNames()
        where name.StartsWith(SAVES)
        select name[SAVES.Length..];

    /// <summary>The save of that day, or else the last one before it.</summary>
    public static string NameOf(int day) => Array.Find(s_days, save => save.Day <= day).Name ?? s_days[^1].Name;

    public static void Unpack(string name, string dataDir)
    {
        using var save = typeof(Stay).Assembly.GetManifestResourceStream(SAVES + name)!;
        ZipFile.ExtractToDirectory(save, dataDir);
    }
}
