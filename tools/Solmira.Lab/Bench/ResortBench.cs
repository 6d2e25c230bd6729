using System.Diagnostics;
using Solmira.Desktop;
using Solmira.Game;
using Solmira.Resort.Editing;

namespace Solmira.Lab.Bench;

/// <summary>
/// A resort with everything in a window: watched, zoomed through and panned at three zooms, against the reference scene.
/// Then its main screens open, and it triples.
/// </summary>
internal static class ResortBench
{
    private const float NEAREST = 4;
    private const float FARTHEST = 12;
    private const float PAN_UNITS = 10;
    private const int FRAMES_A_SWING = 180;
    private const int FRAMES_A_TURN = 30;

    /// <summary>Long enough for several saves.</summary>
    private const int WATCHED_SECONDS = 180;
    private const int DISTANCE_OF_COPIES = 300;

    public static IEnumerable<Figure> Run(LaunchOptions player)
    {
        SolmiraGame.Warm();
        using var window = BenchCommand.OpenWindow();
        var dataDir = Path.Combine(player.DataDir!, "grown");
        GrownResort.Unpack(dataDir);
        using var game = GameDriver.Loaded(new LaunchOptions { DataDir = dataDir });
        yield return new("resort_enter_ratio", Enter(game, window) / StartBench.BareStart(player)) { AtMost = 3 };

        GrownResort.PutToWork(game);
        game.Wait(4);
        game.Until(() => !game.Runtime.Get<Renderer>().IsWarming);
        ScreensBench.OpenAll(game, window);

        var before = GC.GetTotalAllocatedBytes(precise: true);
        game.Step(FRAMES_A_SWING);
        var bytes = GC.GetTotalAllocatedBytes(precise: true) - before;
        yield return new("resort_bytes_per_frame", (double)bytes / FRAMES_A_SWING) { AtMost = 1024 };

        var undrawn = new FrameMeter(game);
        game.Wait(WATCHED_SECONDS);
        yield return new("resort_update_share", undrawn.Updates.Percentile(99) / FrameMeter.FRAME_MILLISECONDS)
        {
            AtMost = 0.1,
        };

        var camera = Camera.Main!;
        var home = camera.Node.Position;
        var zooming = Swing(game, window, 99, at => camera.Size = float.Lerp(NEAREST, FARTHEST, (1 + at) / 2));
        yield return new("resort_zoom_ratio", zooming) { AtMost = 2 };
        yield return new("resort_draw_ratio", new[] { NEAREST, (NEAREST + FARTHEST) / 2, FARTHEST }.Max(Pan))
        {
            AtMost = 1,
        };
        yield return new("resort_peak_mb", BenchCommand.PeakMegabytes()) { AtMost = 600 };

        var alone = Pan(FARTHEST);
        AddCopiesOutOfView(game);
        yield return new("resort_growth", Pan(FARTHEST) / alone) { AtMost = 1.2 };

        double Pan(float size) =>
            Swing(
                game,
                window,
                50,
                at => (camera.Size, camera.Node.Position) = (size, home + new Vector2(at * PAN_UNITS, 0))
            );
    }

    /// <summary>
    /// Milliseconds from the Resort button, on a map that is shown, to the resort's first picture. Like a window that is in a
    /// hurry, it draws nothing meanwhile.
    /// </summary>
    private static double Enter(GameDriver game, GameWindow window)
    {
        _ = new FrameMeter(game, window);
        game.Wait(1);
        game.Until(() => !game.Runtime.Get<Renderer>().IsWarming);
        _ = new FrameMeter(game);

        var watch = Stopwatch.StartNew();
        game.EnterResort();
        _ = new FrameMeter(game, window);
        game.Step();
        game.Until(() => !game.Runtime.Get<Renderer>().IsAwaitingArt);
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>A percentile of the frames, over the reference's median, while a value swings between -1 and 1.</summary>
    private static double Swing(GameDriver game, GameWindow window, int percentile, Action<float> move)
    {
        using var reference = new ReferenceScene(window);
        var meter = new FrameMeter(game, window);
        for (var frame = 0; frame < 2 * FRAMES_A_SWING; frame++)
        {
            if (frame % FRAMES_A_TURN == 0)
                reference.Run(frames: 5);
            move(MathF.Sin(frame * MathF.Tau / FRAMES_A_SWING));
            game.Step();
        }
        return meter.Frames.Percentile(percentile) / reference.Frames.Median;
    }

    /// <summary>Two more of each building.</summary>
    private static void AddCopiesOutOfView(GameDriver game)
    {
        foreach (var placed in game.Placed)
        foreach (var offset in (ReadOnlySpan<int>)[-DISTANCE_OF_COPIES, DISTANCE_OF_COPIES])
            game.PutFinished(placed.IsoTile, game.CellOf(placed) + new Int2(offset, -offset));
        game.Resolve<WorldManager>().ApplyAndSortAllTilemaps();
        game.Wait(1);
    }
}
