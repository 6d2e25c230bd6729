using System.Diagnostics;
using Solmira.Desktop;

namespace Solmira.Lab.Bench;

/// <summary>Times the frames of a game from now on. Given a window, it also draws each of them there.</summary>
internal sealed class FrameMeter
{
    public const double FRAME_MILLISECONDS = 1000.0 / 60;

    private readonly GameWindow? m_window;

    public FrameMeter(GameDriver game, GameWindow? window = null)
    {
        m_window = window;
        game.RunFrame = RunFrame;
    }

    /// <summary>The frames without their drawing.</summary>
    public Timings Updates { get; } = new();

    public Timings Frames { get; } = new();

    private void RunFrame(Runtime runtime, double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        runtime.Step(seconds);
        Updates.AddSince(start);
        var isShown = m_window is null || Draw(runtime.Get<Renderer>(), m_window);
        Frames.AddSince(start);

        // A player's window waits for its display, and the art gets as long to be painted.
        if (!isShown)
            Thread.Sleep(TimeSpan.FromMilliseconds(FRAME_MILLISECONDS));
    }

    private static bool Draw(Renderer renderer, GameWindow window)
    {
        window.Draw(renderer, window.Size);
        if (renderer.IsAwaitingArt)
            return false;
        window.Present();
        return true;
    }
}
