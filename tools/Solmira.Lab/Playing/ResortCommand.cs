using System.CommandLine;
using Solmira.Driving.Bots.Resort;
using Solmira.Lab.Bench;

namespace Solmira.Lab.Playing;

/// <summary>The lab's <c>resort</c>: a bot plays the resort for weeks, and says when it got where.</summary>
internal static class ResortCommand
{
    public static Command Create()
    {
        var (seed, style) = (SeededRun.SeedOption(), SeededRun.StyleOption("good", "careless", "newcomer"));
        var days = NumberOptions.Whole("--days", "Stop after so many days; 0 for the first hour alone", 21);
        var dataDir = new Option<string>("--data-dir") { Description = "Keep the save here, and go on from it" };
        var moves = new Option<bool>("--moves") { Description = "Also print a line for each chore" };
        var pack = new Option<string>("--pack") { Description = "Pack the save that it leaves into a ZIP" };
        var command = new Command("resort", "Let a bot play the resort: an hour, then three short visits a day.")
        {
            seed,
            style,
            days,
            dataDir,
            moves,
            pack,
        };
        command.SetAction(result =>
            ExitCode.Of(() =>
            {
                var options = new LaunchOptions { Seed = result.GetValue(seed), DataDir = result.GetValue(dataDir) };
                using var game = new GameDriver(options) { WatchesRecords = false };
                var diary = new Diary(game, Console.Out) { ListsMoves = result.GetValue(moves) };
                new ResortBot(game, result.GetValue(style), new Random(options.Seed.Value), diary).Play(
                    result.GetValue(days)
                );
                game.Quit();
                if (result.GetValue(pack) is { } file)
                    GrownResort.Pack(game.DataDir, file);
            })
        );
        return command;
    }
}
