namespace Solmira.Engine.Animation;

/// <summary>A named moment of a clip, in seconds from its start.</summary>
public sealed record ClipEvent(string Name, float Time);

/// <summary>One keyframed motion of a rig.</summary>
public sealed class RigClip
{
    internal RigClip(string name, float duration, ClipEvent[] events, BoneTrack[] tracks) =>
        (Name, Duration, Events, Tracks) = (name, duration, events, tracks);

    public string Name { get; }

    public float Duration { get; }

    /// <summary>In order of time.</summary>
    public IReadOnlyList<ClipEvent> Events { get; }

    internal BoneTrack[] Tracks { get; }
}
