using System.Diagnostics;

namespace Solmira.Lab.Bench;

/// <summary>A new player's first stage in a window. It must run first, while the process has compiled and cached nothing.</summary>
internal static class FirstStageBench
{
    public static IEnumerable<Figure> Run(LaunchOptions player)
    {
        using var window = BenchCommand.OpenWindow();
        using var game = new GameDriver(player);
        _ = new FrameMeter(game, window);
        game.Load();

        var meter = new FrameMeter(game, window);
        game.Visit("Play", "Start");
        game.DecideStage(true);
        game.Wait(3);
        yield return new("longest_frame_ms", meter.Frames.Longest);

        using var process = Process.GetCurrentProcess();
        yield return new("peak_mb", process.PeakWorkingSet64 / 1e6) { AtMost = 450 };
    }
}
