using System.CommandLine;
using System.Diagnostics;
using Solmira.Desktop;

namespace Solmira.Lab.Bench;

/// <summary>The lab's <c>bench</c>: prints a line for each figure, and fails if one is out of its bounds.</summary>
internal static class BenchCommand
{
    private const string PART = "bench-part";

    private static readonly (string Name, Func<LaunchOptions, IEnumerable<Figure>> Run)[] s_benches =
    [
        ("stage", FirstStageBench.Run),
        ("resort", ResortBench.Run),
        ("screens", ScreensBench.Run),
        ("drawing", DrawingBench.Run),
        ("speed", WindowlessBench.Speed),
        ("reloads", WindowlessBench.Reloads),
        ("switches", WindowlessBench.Switches),
        ("nodes", _ => NodesBench.Run()),
        ("start", StartBench.Run),
    ];

    public static Int2 WindowSize => new(1280, 720);

    public static Command Create()
    {
        var only = new Option<string[]>("--only")
        {
            Description = "Run only these parts",
            AllowMultipleArgumentsPerToken = true,
        };
        only.AcceptOnlyFromAmong([.. s_benches.Select(bench => bench.Name)]);
        var command = new Command("bench", "Measure speed and memory. Wants a Release build and a display.") { only };
        command.SetAction(result => Run(result.GetValue(only) ?? []));
        return command;
    }

    /// <summary>One part by itself.</summary>
    public static Command CreatePart()
    {
        var (name, folder) = (new Argument<string>("name"), new Argument<string>("folder"));
        var command = new Command(PART) { Hidden = true, Arguments = { name, folder } };
        command.SetAction(result => RunPart(result.GetRequiredValue(name), result.GetRequiredValue(folder)));
        return command;
    }

    /// <exception cref="StartException">There is no display, or it has no OpenGL.</exception>
    public static GameWindow OpenWindow() =>
        new GameWindow(WindowSize, waitForDisplay: false) is { UsesOpenGl: true } window
            ? window
            : throw new StartException("The bench needs OpenGL.");

    /// <summary>The most memory that this process has had resident.</summary>
    public static double PeakMegabytes()
    {
        using var process = Process.GetCurrentProcess();
        return process.PeakWorkingSet64 / 1e6;
    }

    /// <summary>Each part has a process of its own, so that none finds code compiled or memory taken by the one before.</summary>
    private static int Run(string[] only)
    {
        var folder = Directory.CreateTempSubdirectory("solmira-");
        try
        {
            // One player goes through all parts: new in the first, and past the beginning in the rest.
            var missed = s_benches
                .Where(bench => only is [] || only.Contains(bench.Name))
                .Count(bench => Launch(bench.Name, folder.FullName) != 0);
            return missed == 0 ? 0 : 1;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static int Launch(string part, string dataDir)
    {
        using var process = Process.Start(Launches.Lab, [PART, part, dataDir]);
        process.WaitForExit();
        return process.ExitCode;
    }

    private static int RunPart(string name, string dataDir)
    {
        try
        {
            var run = s_benches.First(bench => bench.Name == name).Run;
            return run(new LaunchOptions { DataDir = dataDir }).Count(figure => !Report(figure));
        }
        catch (Exception error) when (error is DriverException or StartException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    private static bool Report(Figure figure)
    {
        Console.WriteLine(figure);
        if (!figure.Holds)
            Console.Error.WriteLine($"{figure.Name} is out of its bounds.");
        return figure.Holds;
    }
}
