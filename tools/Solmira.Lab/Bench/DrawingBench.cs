using Solmira.Desktop;

namespace Solmira.Lab.Bench;

/// <summary>The idle map and the big fight in a window, each against the reference scene.</summary>
internal static class DrawingBench
{
    private const int UNITS_A_SIDE = 20;

    public static IEnumerable<Figure> Run(LaunchOptions player)
    {
        using var window = BenchCommand.OpenWindow();
        using var game = GameDriver.Loaded(player);

        // Starting ends with a save to the server, three seconds in.
        game.Wait(4);
        _ = new FrameMeter(game, window);
        game.MoveTo("Play");
        game.Wait(1);
        game.Until(() => !game.Runtime.Get<Renderer>().IsWarming);
        var map = Compare(game, window, seconds: 4);
        yield return new("map_draw_ratio", map.Ratio) { AtMost = 0.7 };
        yield return new("map_frame_ms", map.Meter.Frames.Median);
        yield return new("idle_bytes_per_frame", map.BytesPerFrame) { AtMost = 128 };

        game.BeginFight(UNITS_A_SIDE);
        var fight = Compare(game, window, seconds: 15);
        if (game.Units.AllUnits.Count(unit => unit.IsAlive) < 2 * UNITS_A_SIDE)
            throw new DriverException("The big fight has lost units, and with them some of its weight.");
        yield return new("fight_draw_ratio", fight.Ratio) { AtMost = 1 };
        yield return new("fight_frame_ms", fight.Meter.Frames.Median);
        yield return new("fight_update_share", fight.Meter.Updates.Percentile(99) / FrameMeter.FRAME_MILLISECONDS)
        {
            AtMost = 0.1,
        };
        yield return new("fight_bytes_per_frame", fight.BytesPerFrame) { AtMost = 4096 };
    }

    /// <summary>The game and the reference take turns, so that whatever else the machine does falls on both.</summary>
    private static Comparison Compare(GameDriver game, GameWindow window, int seconds)
    {
        using var reference = new ReferenceScene(window);
        var meter = new FrameMeter(game, window);
        game.WatchesRecords = false;
        var bytes = 0L;
        for (var turn = 0; turn < seconds; turn++)
        {
            reference.Run(frames: 10);
            var before = GC.GetTotalAllocatedBytes(precise: true);
            game.Wait(1);
            bytes += GC.GetTotalAllocatedBytes(precise: true) - before;
        }
        return new(meter, meter.Frames.Median / reference.Frames.Median, (double)bytes / meter.Frames.Count);
    }

    private sealed record Comparison(FrameMeter Meter, double Ratio, double BytesPerFrame);
}
