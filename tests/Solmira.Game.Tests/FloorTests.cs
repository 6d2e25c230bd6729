using System.Text.RegularExpressions;

namespace Solmira.Game.Tests;

public sealed class FloorTests
{
    /// <summary>The order names each half's folders from the bottom up. Code may use its own floor and those below.</summary>
    [Theory]
    [InlineData("Campaign", "Battle < BattleMeta < Lessons")]
    [InlineData(
        "Resort",
        "Loading Economy UI < World Buildings < Levels < Shop < Production < Events < Trade < Activities < Quests"
            + " < Guilds < Friends < Hud < Services < Lessons"
    )]
    public void NoFolderUsesOneThatStandsAboveIt(string half, string order)
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Solmira.slnx")))
            root = root.Parent!;
        var src = Path.Combine(root.FullName, "src");
        var floors = order.Split(" < ").Select(floor => floor.Split(' ')).ToList();
        var climbs =
            from project in Directory.GetDirectories(src, $"Solmira.{half}*")
            from folder in Directory.GetDirectories(project)
            let name = Path.GetFileName(folder)
            where name is not ("bin" or "obj")
            from file in Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            from used in Regex
                .Matches(File.ReadAllText(file), $@"\bSolmira\.{half}\.(\w+)")
                .Select(match => match.Groups[1].Value)
                .Distinct()
            where FloorOf(used) > FloorOf(name)
            select $"{Path.GetRelativePath(src, file)} uses {used}";
        Assert.True(!climbs.Any(), string.Join("\n", climbs));

        int FloorOf(string folder) =>
            floors.FindIndex(floor => floor.Contains(folder)) is >= 0 and var found
                ? found
                : throw new InvalidDataException($"Give the folder \"{folder}\" a floor.");
    }
}
