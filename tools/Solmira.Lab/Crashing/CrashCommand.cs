using System.CommandLine;
using System.ComponentModel;
using System.Diagnostics;

namespace Solmira.Lab.Crashing;

/// <summary>The lab's <c>crash</c>: kills game and server, takes their disk away or visits an absurd save, and checks what is left.</summary>
internal static class CrashCommand
{
    public static Command Create()
    {
        var kills = NumberOptions.Whole("--kills", "How often to kill", 100);
        var seed = NumberOptions.Whole("--seed", "Seed the moments and the play", 1);
        var day = NumberOptions.Whole("--day", "Begin with the good bot's save of that day: 1, 3 or 13", 3);
        var visits = NumberOptions.Whole("--visits", "How often to visit", 300);
        var bytes = NumberOptions.Whole("--bytes", "How much of a page to overwrite", 4096);
        var inResort = new Option<bool>("--resort") { Description = "Have a bot play the resort meanwhile" };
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
                new("resort", "Kill the game while a bot plays the resort, visits and switches modes.")
                {
                    kills,
                    seed,
                    day,
                },
                (result, folder) =>
                    new ResortKills(folder, new Random(result.GetValue(seed))).Run(
                        result.GetValue(kills),
                        result.GetValue(day)
                    )
            ),
            Trial(
                new("server", "Kill the server while a game saves to it.") { kills, seed, inResort },
                (result, folder) =>
                {
                    var random = new Random(result.GetValue(seed));
                    if (!result.GetValue(inResort))
                        return ServerKills.Run(folder, random, result.GetValue(kills));
                    using var trial = new ResortServerKills(folder, random);
                    return trial.Run(result.GetValue(kills));
                }
            ),
            Trial(
                new("disk", "Play on a full and on a read-only disk. It mounts a tmpfs: run it under `unshare -rm`."),
                (_, folder) => DiskFaults.Run(folder)
            ),
            Trial(
                new("database", "Damage each page of the game's own database in turn.") { bytes, day, seed },
                (result, folder) =>
                    new DatabaseFaults(folder, new Random(result.GetValue(seed))).Run(
                        result.GetValue(day),
                        result.GetValue(bytes)
                    )
            ),
            Trial(
                new("host", "Visit a host whose save says what cannot be.") { visits, day, seed },
                (result, folder) =>
                    new HostFaults(folder, new Random(result.GetValue(seed))).Run(
                        result.GetValue(visits),
                        result.GetValue(day)
                    )
            ),
            Prey(Victim.NAME, Victim.Play),
            Prey(ResortVictim.NAME, ResortVictim.Play),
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

    /// <summary>A game that a trial starts as a process of its own, to kill it.</summary>
    private static Command Prey(string name, Action<LaunchOptions> play)
    {
        var command = new Command(name) { Hidden = true };
        var launch = new LaunchCommandLine(command);
        command.SetAction(result => play(launch.Read(result)));
        return command;
    }
}
