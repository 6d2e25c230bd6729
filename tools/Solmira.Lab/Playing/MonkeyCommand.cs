using System.CommandLine;
using Solmira.Driving.Monkeying;
using Solmira.Engine.Storage;

namespace Solmira.Lab.Playing;

/// <summary>The lab's <c>monkey</c>: plays at random, and fails at the first thing that should never happen.</summary>
internal static class MonkeyCommand
{
    /// <summary>It loses saves, and leaves a guild that it then comes back to.</summary>
    private const string LOST_RACE_TASK = "Player does not have the task in the persistence, but has in the Corvane";

    public static Command Create()
    {
        var minutes = NumberOptions.Of("--minutes", "How long to play, in game time", 10.0, "a number");
        var cleared = NumberOptions.Whole("--cleared", "Win this many stages first; 5 is half of the campaign", 0);
        var resort = new Option<int>("--resort")
        {
            Description =
                "Skip the battle lessons, and play mostly in the resort, from the good bot's save of that day",
            HelpName = "day",
            Arity = ArgumentArity.ZeroOrOne,
        };
        var lessons = new Option<bool>("--lessons")
        {
            Description = "Play in the resort until each of its lessons is done, or fail when the minutes are over",
        };
        var shot = new Option<string>("--shot") { Description = "Save the last screen as a PNG", HelpName = "file" };
        var command = new Command("monkey", "Click, drag, type, resize and restart at random.")
        {
            minutes,
            cleared,
            resort,
            lessons,
            shot,
        };
        var launch = new LaunchCommandLine(command);
        command.SetAction(result =>
        {
            var folder = Directory.CreateTempSubdirectory("solmira-").FullName;
            try
            {
                var options = launch.Read(result);
                return Run(
                    options with
                    {
                        DataDir = options.DataDir ?? folder,
                    },
                    result.GetValue(minutes),
                    result.GetValue(cleared),
                    result.GetResult(resort) is { Implicit: false } || result.GetValue(lessons),
                    result.GetValue(resort),
                    result.GetValue(lessons),
                    result.GetValue(shot)
                );
            }
            finally
            {
                Directory.Delete(folder, recursive: true);
            }
        });
        return command;
    }

    private static int Run(
        LaunchOptions options,
        double minutes,
        int cleared,
        bool resort,
        int days,
        bool lessons,
        string? shot
    )
    {
        var seed = options.Seed ?? Random.Shared.Next();
        // A later run on the same folder goes on.
        if (days > 0 && !File.Exists(Path.Combine(options.DataDir!, Preferences.FILE_NAME)))
            Stay.Unpack(Stay.NameOf(days), options.DataDir!);
        using var game = new GameDriver(options with { Seed = seed })
        {
            IsNewPlayer = !resort,
            IsNewGuest = days == 0,
            HearsOfQuests = true,
            HasEvents = true,
            SeesInterludes = true,
            GetsOffers = true,
            ExpectedErrors = { LOST_RACE_TASK },
        };
        var monkey = new Monkey(game, seed) { PrefersResort = resort };
        var tutor = lessons ? new Tutor(game, monkey, seed) : null;
        try
        {
            monkey.RushThrough(cleared);
            if (tutor is null)
                monkey.Play(minutes);
            else
                tutor.Teach(minutes);
            Console.WriteLine($"seed {seed} survived {monkey.Now / 60:0.#} minutes\n{monkey.Report}\n{tutor?.Report}");
            return 0;
        }
        catch (DriverException error)
        {
            Console.WriteLine($"{monkey.Report}\n{tutor?.Report}");
            Console.Error.WriteLine($"seed {seed} FAILED. {error.Message}\nThe last steps:\n{monkey.LastSteps}");
            return 1;
        }
        finally
        {
            if (shot is not null && game.IsRunning)
                Screenshot.Save(game.Runtime, shot);
        }
    }
}
