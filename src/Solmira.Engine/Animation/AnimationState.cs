namespace Solmira.Engine.Animation;

/// <summary>
/// What a skeleton plays: numbered tracks, each with a current entry and a queue; higher tracks override lower ones.
/// Time is walked from moment to moment, so every event and completion is raised once and in order, however long the
/// frame. A clip that does not loop stays current on its last pose.
/// </summary>
public sealed class AnimationState
{
    private const float CROSS_FADE_SECONDS = 0.1f;

    private readonly List<Track> m_tracks = [];

    public event Action<TrackEntry, ClipEvent>? EventRaised;

    /// <summary>An entry has played a cycle, or its single run, to the end.</summary>
    public event Action<TrackEntry>? Completed;

    /// <summary>An entry has left its track: replaced, cleared, or dropped from the queue.</summary>
    public event Action<TrackEntry>? Ended;

    public float TimeScale { get; set; } = 1;

    public int TrackCount => m_tracks.Count;

    /// <summary>Changes whenever the pose may have.</summary>
    internal int Version { get; private set; }

    public TrackEntry? GetCurrent(int track = 0) => track < m_tracks.Count ? m_tracks[track].Current : null;

    /// <summary>Replaces the track's current entry and its queue.</summary>
    public TrackEntry Set(int track, RigClip clip, bool loop)
    {
        var entry = new TrackEntry(clip, loop, 0);
        Replace(TrackAt(track), entry);
        return entry;
    }

    /// <summary>
    /// Queues a clip. It starts when the entry before it next completes a cycle or, given a delay, that many seconds
    /// after that entry started.
    /// </summary>
    public TrackEntry Enqueue(int track, RigClip clip, bool loop, float delay = 0)
    {
        var entry = new TrackEntry(clip, loop, delay);
        if (GetCurrent(track) is not { } last)
        {
            entry.Time = -Math.Max(delay, 0);
            Replace(TrackAt(track), entry);
            return entry;
        }

        while (last.Next is not null)
            last = last.Next;
        return last.Next = entry;
    }

    public void ClearQueue(int track)
    {
        if (GetCurrent(track) is not { Next: { } queued } current)
            return;
        current.Next = null;
        EndAll(queued);
    }

    /// <summary>Empties a track, which puts its bones back at rest.</summary>
    public void ClearTrack(int track) => Replace(TrackAt(track), null);

    public void ClearTracks()
    {
        for (var track = 0; track < m_tracks.Count; track++)
            ClearTrack(track);
    }

    internal void Advance(double seconds)
    {
        seconds *= TimeScale;
        if (seconds <= 0)
            return;
        for (var track = 0; track < m_tracks.Count; track++)
            Advance(m_tracks[track], seconds);
    }

    /// <param name="habit">What the figure also does, wherever no track says otherwise.</param>
    internal void ApplyTo(Pose pose, RigClip? habit, float habitTime)
    {
        pose.Rest();
        if (habit is not null)
            pose.Apply(habit, habitTime);
        foreach (var track in m_tracks)
        {
            if (track.Current is not { } entry)
                continue;

            var weight = (float)entry.Age / CROSS_FADE_SECONDS;
            if (track.FadingOut is { } previous && weight < 1)
                pose.CrossFade(previous.Clip, (float)previous.Time, entry.Clip, (float)entry.Time, weight);
            else
                pose.Apply(entry.Clip, (float)entry.Time);
        }
    }

    private void Advance(Track track, double seconds)
    {
        while (track.Current is { } entry)
        {
            var (toMoment, toHandOver) = (entry.SecondsToNextMoment, entry.SecondsToHandOver);
            var step = Math.Min(toMoment, toHandOver);
            entry.Pass(Math.Min(step, seconds));
            Version++;
            if (step > seconds)
                return;

            seconds -= step;
            var endsCycle = toMoment <= toHandOver && RaiseMoment(entry);
            // An entry set by a listener begins with the next frame; it could otherwise set itself for ever.
            if (track.Current != entry)
                return;
            if (toHandOver < toMoment || (endsCycle && entry.Next is { Delay: <= 0 }))
                HandOver(track, entry);
        }
    }

    /// <summary>Raises what the entry has reached; true when that was the end of its cycle.</summary>
    private bool RaiseMoment(TrackEntry entry)
    {
        entry.Time = entry.NextMoment;
        if (entry.EventsRaised < entry.Clip.Events.Count)
        {
            var reached = entry.Clip.Events[entry.EventsRaised++];
            EventRaised?.Invoke(entry, reached);
            return false;
        }

        entry.IsComplete = true;
        if (entry.Loop)
            (entry.Time, entry.EventsRaised) = (0, 0);
        Completed?.Invoke(entry);
        return true;
    }

    private void HandOver(Track track, TrackEntry entry)
    {
        var next = entry.Next;
        entry.Next = null;
        Replace(track, next);
    }

    private void Replace(Track track, TrackEntry? entry)
    {
        var previous = track.Current;
        // An entry that never got to move was never seen, so the fade goes on from the one before it.
        if (previous is not { Age: 0 })
            track.FadingOut = previous;
        track.Current = entry;
        Version++;
        EndAll(previous);
    }

    private void EndAll(TrackEntry? first)
    {
        for (var entry = first; entry is not null; entry = entry.Next)
            Ended?.Invoke(entry);
    }

    private Track TrackAt(int index)
    {
        while (m_tracks.Count <= index)
            m_tracks.Add(new());
        return m_tracks[index];
    }

    private sealed class Track
    {
        public TrackEntry? Current { get; set; }

        public TrackEntry? FadingOut { get; set; }
    }
}
