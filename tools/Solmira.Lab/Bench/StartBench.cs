using System.Diagnostics;

namespace Solmira.Lab.Bench;

/// <summary>Launches the real game and the bare stack in turn, and watches both from outside.</summary>
internal static class StartBench
{
    private const int LAUNCHES = 3;

    private static readonly TimeSpan s_longestStart = TimeSpan.FromMinutes(1);

    public static IEnumerable<Figure> Run(string dataDir)
    {
        var (game, bare) = (new Timings(), new Timings());
        for (var i = 0; i < LAUNCHES; i++)
        {
            Launch(
                bare,
                "Solmira.Lab",
                [BareStack.COMMAND, Path.Combine(dataDir, "bare.db")],
                process => process.StandardOutput.ReadLine() is not null
            );
            var seeFile = Path.Combine(dataDir, $"see-{i}.txt");
            Launch(
                game,
                "Solmira.Desktop",
                ["--data-dir", dataDir, "--size", "1280x720", "--see-file", seeFile],
                _ => File.Exists(seeFile) && File.ReadLines(seeFile).Any(IsPlayButton)
            );
        }
        yield return new("start_ratio", game.Median / bare.Median) { AtMost = 3 };
        yield return new("start_ms", game.Median);
    }

    private static bool IsPlayButton(string line) => line.Contains("tappable") && line.EndsWith("/Play]");

    private static void Launch(Timings timings, string program, string[] arguments, Func<Process, bool> isReady)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(
            new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, program), arguments)
            {
                RedirectStandardOutput = true,
            }
        )!;
        try
        {
            while (!isReady(process))
                if (process.WaitForExit(5) || Stopwatch.GetElapsedTime(start) > s_longestStart)
                    throw new DriverException($"{program} did not get ready.");
            timings.AddSince(start);
        }
        finally
        {
            process.Kill();
            process.WaitForExit();
        }
    }
}
