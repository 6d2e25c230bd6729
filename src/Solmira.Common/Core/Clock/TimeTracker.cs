namespace Solmira.Common.Core.Clock;

/// <summary>A countdown against real time. Nothing calls this yet.</summary>
public sealed class TimeTracker(Duration duration)
{
    private readonly float m_realtimeSinceStartupCached = (float)Time.RealSinceStart;

    /// <summary>What is left; negative once the time has run out.</summary>
    public Duration Duration =>
        new(seconds: duration.Seconds - ((float)Time.RealSinceStart - m_realtimeSinceStartupCached));

    public static TimeTracker FromTimeSpanString(string text) =>
        new(new Duration(seconds: TimeSpan.Parse(text).TotalSeconds));
}
