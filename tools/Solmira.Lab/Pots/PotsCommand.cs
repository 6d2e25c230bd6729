using System.CommandLine;
using Solmira.Desktop;

namespace Solmira.Lab.Pots;

/// <summary>The lab's <c>pots</c>: opens the pot benchmark in a window.</summary>
internal static class PotsCommand
{
    private const string SCENE = "PotBenchmark";

    public static Command Create()
    {
        var command = new Command("pots", "Fill a window with animated pots, to see what drawing them costs.");
        var launch = new LaunchCommandLine(command);
        command.SetAction(result => Run(launch.Read(result)));
        return command;
    }

    private static int Run(LaunchOptions options)
    {
        var scratch = Directory.CreateTempSubdirectory("solmira-");
        try
        {
            using var game = new DesktopGame(options with { DataDir = options.DataDir ?? scratch.FullName });
            game.Runtime.Scenes.Register(SCENE, PotBenchmarkManager.Compose);
            game.Runtime.Scenes.Load(SCENE);
            game.Run();
            return 0;
        }
        catch (StartException error)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
        finally
        {
            scratch.Delete(recursive: true);
        }
    }
}
