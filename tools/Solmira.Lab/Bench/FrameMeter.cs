using System.Diagnostics;
using Solmira.Desktop;

namespace Solmira.Lab.Bench;

/// <summary>Times the frames of a game from now on. Given a window, it also draws each of them there.</summary>
internal sealed class FrameMeter
{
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
        if (m_window is not null)
        {
            runtime.Get<Renderer>().Draw(m_window.BeginFrame(m_window.Size));
            m_window.Present();
        }
        Frames.AddSince(start);
    }
}
