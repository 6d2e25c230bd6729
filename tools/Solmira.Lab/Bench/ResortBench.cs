using Solmira.Desktop;

namespace Solmira.Lab.Bench;

/// <summary>A new player's resort in a window, panned at three zooms and zoomed through them, against the reference scene.</summary>
internal static class ResortBench
{
    private const float NEAREST = 4;
    private const float FARTHEST = 12;
    private const float PAN_UNITS = 10;
    private const int FRAMES_A_SWING = 180;
    private const int FRAMES_A_TURN = 30;

    public static IEnumerable<Figure> Run(LaunchOptions player)
    {
        using var window = BenchCommand.OpenWindow();
        using var game = GameDriver.InResort(player);
        game.WatchesRecords = false;
        _ = new FrameMeter(game, window);
        game.Wait(4);
        game.Until(() => !game.Runtime.Get<Renderer>().IsWarming);

        var before = GC.GetTotalAllocatedBytes(precise: true);
        game.Step(FRAMES_A_SWING);
        var bytes = GC.GetTotalAllocatedBytes(precise: true) - before;
        yield return new("resort_bytes_per_frame", (double)bytes / FRAMES_A_SWING) { AtMost = 1024 };

        var camera = Camera.Main!;
        var home = camera.Node.Position;
        var zooming = Swing(game, window, 99, at => camera.Size = float.Lerp(NEAREST, FARTHEST, (1 + at) / 2));
        yield return new("resort_zoom_ratio", zooming) { AtMost = 2 };

        var panning = new[] { NEAREST, (NEAREST + FARTHEST) / 2, FARTHEST }.Max(size =>
            Swing(
                game,
                window,
                50,
                at => (camera.Size, camera.Node.Position) = (size, home + new Vector2(at * PAN_UNITS, 0))
            )
        );
        yield return new("resort_draw_ratio", panning) { AtMost = 1 };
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
}
