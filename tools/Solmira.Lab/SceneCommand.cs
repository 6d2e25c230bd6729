using System.CommandLine;
using Solmira.Desktop;

namespace Solmira.Lab;

/// <summary>A command of the lab that opens a developer's scene in a window.</summary>
internal static class SceneCommand
{
    public static Command Create(string name, string description, Action<Scene> compose)
    {
        var command = new Command(name, description);
        var launch = new LaunchCommandLine(command);
        command.SetAction(result => ExitCode.Of(() => Run(launch.Read(result), name, compose)));
        return command;
    }

    private static void Run(LaunchOptions options, string name, Action<Scene> compose)
    {
        var scratch = Directory.CreateTempSubdirectory("solmira-");
        try
        {
            using var game = new DesktopGame(options with { DataDir = options.DataDir ?? scratch.FullName });
            game.Runtime.Scenes.Register(name, compose);
            game.Runtime.Scenes.Load(name);
            game.Run();
        }
        finally
        {
            scratch.Delete(recursive: true);
        }
    }
}
