namespace Solmira.Engine.Animation;

/// <summary>One playing of a clip on a track of an <see cref="AnimationState"/>.</summary>
public sealed class TrackEntry
{
    internal TrackEntry(RigClip clip, bool loop, float delay) => (Clip, Loop, Delay) = (clip, loop, delay);

    public RigClip Clip { get; }

    public bool Loop { get; }

    public float TimeScale { get; set; } = 1;

    /// <summary>Seconds of the clip into the current cycle.</summary>
    public double Time { get; internal set; }

    /// <summary>True once the first cycle has been played to its end.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>The entry queued behind this one.</summary>
    public TrackEntry? Next { get; internal set; }

    internal float Delay { get; }

    /// <summary>Seconds since it became current, whatever its own speed.</summary>
    internal double Age { get; set; }

    /// <summary>How many of the clip's events this cycle has raised.</summary>
    internal int EventsRaised { get; set; }

    internal bool IsHoldingLastPose => IsComplete && !Loop;

    /// <summary>The clip time of the next event, or of the cycle's end.</summary>
    internal float NextMoment => EventsRaised < Clip.Events.Count ? Clip.Events[EventsRaised].Time : Clip.Duration;

    internal double SecondsToNextMoment =>
        IsHoldingLastPose || TimeScale <= 0 ? double.PositiveInfinity : Math.Max(NextMoment - Time, 0) / TimeScale;

    /// <summary>Infinite while the next entry waits for the end of a cycle, or there is none.</summary>
    internal double SecondsToHandOver =>
        Next switch
        {
            { Delay: > 0 } => Math.Max(Next.Delay - Age, 0),
            not null when IsHoldingLastPose => 0,
            _ => double.PositiveInfinity,
        };

    internal void Pass(double seconds)
    {
        Age += seconds;
        Time = Math.Min(Time + seconds * Math.Max(TimeScale, 0), NextMoment);
    }
}
