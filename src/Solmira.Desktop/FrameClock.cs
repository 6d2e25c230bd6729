using System.Diagnostics;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>Measures frames, and keeps them from coming faster than they can be shown.</summary>
internal sealed class FrameClock
{
    private long m_frameStart = Stopwatch.GetTimestamp();

    /// <summary>Sleeps out what is left of the frame and returns its length in seconds.</summary>
    public double FinishFrame(double maxFramesPerSecond)
    {
        var left = 1 / maxFramesPerSecond - Stopwatch.GetElapsedTime(m_frameStart).TotalSeconds;
        if (left > 0)
            SDL_DelayNS((ulong)(left * 1e9));

        var start = m_frameStart;
        m_frameStart = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(start, m_frameStart).TotalSeconds;
    }
}
