using System.Text.RegularExpressions;

namespace Solmira.Game.Tests;

public sealed class FloorTests
{
    /// <summary>The order names a house's folders from the bottom up. Code may use its own floor and those below.</summary>
    [Theory]
    [InlineData("Campaign", "Battle < BattleMeta < Lessons")]
    [InlineData(
        "Campaign.Battle",
        "Progress < Effects Grid Units Views < AI < Modifiers < Interstitials < Deck < Mana < Rounds < Selection Shop < Spells"
            + " < Feedback < Analytics < Legacy"
    )]
    [InlineData(
        "Resort",
        "Loading Economy UI < World < Buildings < Editing < Map < Levels < Shop < Production < Events < Trade"
            + " < Activities < Quests < Guilds < Friends < Hud < Services < Lessons"
    )]
    [InlineData(
        "Resort.World",
        "Tiles < Design < Effects < Cameras Balloons < Pointing < Neighborhoods < Layout < Island < CleanUp"
    )]
    [InlineData(
        "Resort.Buildings",
        "Views < Actors < Attractions < Upgrading < Powerups < Storages < Looks < Behaviours < Notifications"
    )]
    [InlineData("Resort.Editing", "Markers < Screen < Objects")]
    public void NoFolderUsesOneThatStandsAboveIt(string house, string order)
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Solmira.slnx")))
            root = root.Parent!;
        var src = Path.Combine(root.FullName, "src");
        var floors = order.Split(" < ").Select(floor => floor.Split(' ')).ToList();
        var path = house.Split('.');
        var climbs =
            from project in Directory.GetDirectories(src, $"Solmira.{path[0]}*")
            let place = Path.Combine([project, .. path[1..]])
            where Directory.Exists(place)
            from folder in Directory.GetDirectories(place)
            let name = Path.GetFileName(folder)
            where name is not ("bin" or "obj")
            from file in Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            from used in Regex
                .Matches(File.ReadAllText(file), $@"\bSolmira\.{Regex.Escape(house)}\.(\w+)")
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
