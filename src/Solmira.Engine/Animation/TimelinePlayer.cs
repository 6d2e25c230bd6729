using Solmira.Engine.Tweens;

namespace Solmira.Engine.Animation;

/// <summary>What a timeline does at its end.</summary>
public enum WrapMode
{
    /// <summary>Stops, and is no longer valid.</summary>
    None,
    Hold,
    Loop,
}

/// <summary>
/// Plays tweens, flights and signals that a template has laid out in time, as often as asked. Every playing starts from
/// the values of the first, and no signal is skipped in a long frame. Disabling it stops it.
/// </summary>
public sealed class TimelinePlayer : Component, IAnimated
{
    private readonly Sequence m_sequence = Tween.Sequence();
    private readonly List<MoveClip> m_moveClips = [];
    private double? m_pauseTime;
    private bool m_hasPausedItself;

    /// <param name="duration">The least that it lasts; whatever is added beyond lengthens it.</param>
    public TimelinePlayer(float duration = 0)
    {
        m_sequence.IsNested = true;
        m_sequence.Append(Tween.Wait(duration));
    }

    public event Action<string>? SignalRaised;

    public float Duration => m_sequence.Duration;

    public double Time { get; private set; }

    public double Speed { get; set; } = 1;

    public bool Unscaled { get; set; }

    public WrapMode Wrap { get; set; }

    /// <summary>True from <see cref="Play"/> until it is stopped or runs out, also while paused or held.</summary>
    public bool IsValid { get; private set; }

    public bool IsPlaying { get; private set; }

    public bool HasSignals { get; private set; }

    public IReadOnlyList<MoveClip> MoveClips => m_moveClips;

    public TimelinePlayer At(float time, params ReadOnlySpan<Tween> tweens)
    {
        foreach (var tween in tweens)
            m_sequence.Insert(time, tween);
        return this;
    }

    public TimelinePlayer At(float time, Action call) => At(time, Tween.Call(call));

    public TimelinePlayer Signal(float time, string name)
    {
        HasSignals = true;
        return At(time, () => SignalRaised?.Invoke(name));
    }

    public TimelinePlayer Move(float time, float seconds, MoveClip clip)
    {
        m_moveClips.Add(clip);
        return At(time, Tween.Value(0, 1, seconds, clip.Apply).Ease(clip.Ease));
    }

    /// <summary>Makes each playing pause once, at this time, until <see cref="Resume"/>.</summary>
    public TimelinePlayer PauseAt(float time)
    {
        m_pauseTime = time;
        return this;
    }

    /// <summary>Starts anew. Nothing is raised inside this call, so listeners can be added after it.</summary>
    /// <param name="from">What comes earlier is made up for at once, in the next frame.</param>
    public void Play(float from = 0)
    {
        m_sequence.Rewind();
        (Time, IsValid, IsPlaying, m_hasPausedItself) = (from, true, true, false);
    }

    public void Resume() => IsPlaying = IsValid;

    public void Stop() => (IsValid, IsPlaying) = (false, false);

    void IAnimated.Advance(float seconds)
    {
        var left = seconds * Speed;
        while (IsPlaying && left > 0 && !IsDestroyed)
        {
            var pauses = !m_hasPausedItself && m_pauseTime <= Duration;
            var limit = pauses ? m_pauseTime!.Value : Duration;
            var reached = Math.Min(Time + left, limit);
            left -= reached - Time;
            m_sequence.Seek(Time = reached);

            // A listener may have restarted it.
            if (Time < limit)
                return;
            if (pauses)
                (IsPlaying, m_hasPausedItself) = (false, true);
            else if (!WrapAround())
                return;
        }
    }

    protected override void OnEnable() => AnimationLoop.Players.Add(this);

    protected override void OnDisable()
    {
        AnimationLoop.Players.Remove(this);
        Stop();
    }

    private bool WrapAround()
    {
        if (Wrap == WrapMode.None)
            Stop();
        if (Wrap != WrapMode.Loop || Duration == 0)
            return false;
        m_sequence.Rewind();
        Time = 0;
        return true;
    }
}
