using System.Diagnostics;
using Solmira.Common.Tutorial;

namespace Solmira.Lab.Bench;

/// <summary>Launches the game and the bare stack in turn, and times both from outside.</summary>
internal static class StartBench
{
    private const int LAUNCHES = 3;

    private static readonly TimeSpan s_longestStart = TimeSpan.FromMinutes(1);

    public static IEnumerable<Figure> Run(LaunchOptions player)
    {
        using (var graduate = GameDriver.Loaded(player))
            graduate.Resolve<TutorialPersistence>().IsDirty = true;
        Launch(Launches.GAME, player, new Timings());

        var (game, bare) = (new Timings(), new Timings());
        for (var i = 0; i < LAUNCHES; i++)
        {
            Launch(Launches.BARE_STACK, player, bare);
            Launch(Launches.GAME, player, game);
        }

        // The logo takes as long on any machine.
        var start = game.Median - SplashSceneLoader.LOGO_SECONDS * 1000;
        yield return new("start_ratio", start / bare.Median) { AtMost = 2 };
        yield return new("start_ms", game.Median);
    }

    /// <summary>How long the bare stack takes to start, in milliseconds.</summary>
    public static double BareStart(LaunchOptions player)
    {
        var bare = new Timings();
        for (var i = 0; i < LAUNCHES; i++)
            Launch(Launches.BARE_STACK, player, bare);
        return bare.Median;
    }

    private static void Launch(string command, LaunchOptions player, Timings timings)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(
            new ProcessStartInfo(Launches.Lab, [command, player.DataDir!]) { RedirectStandardOutput = true }
        )!;
        using var watchdog = new Timer(_ => process.Kill(), null, s_longestStart, Timeout.InfiniteTimeSpan);
        if (process.StandardOutput.ReadLine() is null)
            throw new DriverException($"{command} did not get ready.");
        timings.AddSince(start);
        process.WaitForExit();
    }
}
