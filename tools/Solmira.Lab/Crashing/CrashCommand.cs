using System.CommandLine;
using System.ComponentModel;
using System.Diagnostics;

namespace Solmira.Lab.Crashing;

/// <summary>The lab's <c>crash</c>: kills game and server, takes their disk away, and checks what is left of the save.</summary>
internal static class CrashCommand
{
    public static Command Create()
    {
        var kills = NumberOptions.Whole("--kills", "How often to kill", 100);
        var seed = NumberOptions.Whole("--seed", "Seed the moments and the play", 1);
        return new Command("crash", "Check that the save outlives a killed process and a failing disk.")
        {
            Trial(
                new("game", "Kill the game while it starts, unpacks, plays and saves. With a display it needs xdotool.")
                {
                    kills,
                    seed,
                },
                (result, folder) => new GameKills(folder, new Random(result.GetValue(seed))).Run(result.GetValue(kills))
            ),
            Trial(
                new("server", "Kill the server while a game saves to it.") { kills, seed },
                (result, folder) => ServerKills.Run(folder, new Random(result.GetValue(seed)), result.GetValue(kills))
            ),
            Trial(
                new("disk", "Play on a full and on a read-only disk. It mounts a tmpfs: run it under `unshare -rm`."),
                (_, folder) => DiskFaults.Run(folder)
            ),
            Victim.Command(),
        };
    }

    /// <exception cref="DriverException">The condition does not hold.</exception>
    public static void Require(bool condition, string fault)
    {
        if (!condition)
            throw new DriverException(fault);
    }

    /// <exception cref="DriverException">The program failed.</exception>
    public static void Execute(string program, params string[] arguments)
    {
        using var process = Process.Start(program, arguments);
        process.WaitForExit();
        Require(process.ExitCode == 0, $"{program} failed. `--help` says what this command needs.");
    }

    /// <summary>A trial gets a folder of its own, which is kept if it fails, and answers with its summary.</summary>
    private static Command Trial(Command command, Func<ParseResult, string, string> run)
    {
        command.SetAction(result =>
        {
            var folder = Directory.CreateTempSubdirectory("solmira-crash-").FullName;
            try
            {
                Console.WriteLine(run(result, folder));
                Directory.Delete(folder, recursive: true);
                return 0;
            }
            catch (Exception error) when (error is DriverException or StartException or Win32Exception)
            {
                Console.Error.WriteLine($"FAILED in {folder}: {error.Message}");
                return 1;
            }
        });
        return command;
    }
}
