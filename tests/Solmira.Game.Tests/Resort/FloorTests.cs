using System.Text.RegularExpressions;

namespace Solmira.Game.Tests.Resort;

public sealed partial class FloorTests
{
    /// <summary>The resort's folders from the bottom up. Code may use its own floor and those below.</summary>
    private static readonly string[][] s_floors =
    [
        ["Loading", "Economy", "UI"],
        ["World", "Buildings"],
        ["Levels"],
        ["Shop"],
        ["Production"],
        ["Events"],
        ["Trade"],
        ["Activities"],
        ["Quests"],
        ["Guilds"],
        ["Friends"],
        ["Hud"],
        ["Services"],
        ["Lessons"],
    ];

    [GeneratedRegex(@"\bSolmira\.Resort\.(\w+)")]
    private static partial Regex Feature { get; }

    [Fact]
    public void NoFeatureUsesOneThatStandsAboveIt()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Solmira.slnx")))
            root = root.Parent!;
        var src = Path.Combine(root.FullName, "src");
        var climbs =
            from project in Directory.GetDirectories(src, "Solmira.Resort*")
            from folder in Directory.GetDirectories(project)
            let name = Path.GetFileName(folder)
            where name is not ("bin" or "obj")
            from file in Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            from used in Feature.Matches(File.ReadAllText(file)).Select(match => match.Groups[1].Value).Distinct()
            where FloorOf(used) > FloorOf(name)
            select $"{Path.GetRelativePath(src, file)} uses {used}";
        Assert.True(!climbs.Any(), string.Join("\n", climbs));
    }

    private static int FloorOf(string folder) =>
        Array.FindIndex(s_floors, floor => floor.Contains(folder)) is >= 0 and var found
            ? found
            : throw new InvalidDataException($"Give the folder \"{folder}\" a floor.");
}
