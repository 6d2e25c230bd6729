using System.Text.RegularExpressions;
using Solmira.Common.Tutorial;

namespace Solmira.Lab.Crashing;

/// <summary>Buys a hero's levels in the real window with the real mouse, which takes X11 and xdotool.</summary>
/// <param name="seeFile">Where the game lists what it shows.</param>
internal sealed class Shopper(ChildProcess game, string seeFile)
{
    public const int LEVELS_A_HERO = 4;

    private const int WINS = 40;

    /// <summary>The heroes of a player who has won the first stage.</summary>
    public static string[] Heroes => ["glof", "fenna"];

    /// <summary>Leaves in the folder a player who is past the lessons and can pay for every level of those heroes.</summary>
    /// <returns>The player's id.</returns>
    public static string Endow(string folder)
    {
        using var game = GameDriver.Loaded(new LaunchOptions { DataDir = folder });
        game.Resolve<TutorialPersistence>().IsDirty = true;
        for (var win = 0; win < WINS; win++)
            game.EarnCoins();
        game.Wait(5);
        return game.PlayerId;
    }

    /// <summary>Goes from the map to the hero, buys some levels, and leaves the pointer on the button for one more.</summary>
    public void Buy(string hero, int levels)
    {
        Click("Heroes");
        Click($"Hero {hero}");
        for (var level = 0; level < levels; level++)
        {
            Click("Upgrade");
            Click("Continue");
        }
        PointAt("Upgrade");
    }

    /// <summary>Returns at once, before the game has had the click.</summary>
    public static Task ClickSoon() => Task.Run(() => CrashCommand.Execute("xdotool", "click", "--delay", "0", "1"));

    private void Click(string target)
    {
        PointAt(target);
        ClickSoon().GetAwaiter().GetResult();
    }

    /// <summary>Waits until the target takes the pointer and has stopped moving.</summary>
    private void PointAt(string target)
    {
        var name = Regex.Escape(target);
        var line = new Regex($"""(?m)^tappable +(\d+),(\d+) .*("{name}" \[|/{name}\])""");
        var (lastSight, place) = ("", (Vector2?)null);
        game.Await(() =>
        {
            var sight = File.Exists(seeFile) ? File.ReadAllText(seeFile) : "";
            if (sight == lastSight)
                return false;
            var before = place;
            (lastSight, place) = (sight, PlaceOf(line.Match(sight)));
            return (place - before)?.Length() < 10;
        });
        CrashCommand.Execute(
            "xdotool",
            "search",
            "--name",
            $"^{Desktop.GameWindow.TITLE}$",
            "mousemove",
            "--window",
            "%1",
            $"{place!.Value.X}",
            $"{place.Value.Y}"
        );
    }

    private static Vector2? PlaceOf(Match line) =>
        line.Success ? new Vector2(int.Parse(line.Groups[1].Value), int.Parse(line.Groups[2].Value)) : null;
}
