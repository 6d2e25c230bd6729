using System.CommandLine;

namespace Solmira.Lab.Playing;

/// <summary>The lab's <c>drive</c>: plays the steps on standard input.</summary>
internal static class DriveCommand
{
    public static Command Create()
    {
        var command = new Command(
            "drive",
            $"Play the game by steps from standard input: {DriveScript.STEPS}. X is a visible text, a node's name or x,y."
        );
        var launch = new LaunchCommandLine(command);
        command.SetAction(result => ExitCode.Of(() => Run(launch.Read(result))));
        return command;
    }

    private static void Run(LaunchOptions options)
    {
        using var game = new GameDriver(options)
        {
            IsNewPlayer = true,
            HasEvents = true,
            SeesInterludes = true,
            GetsOffers = true,
        };
        game.Step();
        new DriveScript(game, Console.Out).Run(Console.In);
        game.Quit();
    }
}
