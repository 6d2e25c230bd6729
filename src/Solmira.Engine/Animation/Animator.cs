using Solmira.Engine.Tweens;

namespace Solmira.Engine.Animation;

/// <summary>
/// Plays one of a node's named clips at a time. A clip is a function that makes a tween; its events are
/// <see cref="Tween.Call"/> steps. Each clip is also a state, and a trigger, of the same name.
/// </summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, (Func<Tween> Make, string? Next)> m_clips = [];
    private Tween? m_playing;

    /// <summary>Runs the clips on real time, as a screen over a paused game must.</summary>
    public bool Unscaled { get; set; }

    /// <summary>Entered when the animator is enabled, unless a clip is playing already.</summary>
    public string? DefaultState { get; init; }

    /// <summary>The state entered last; it stays current after its clip has ended.</summary>
    public string? CurrentState { get; private set; }

    /// <summary>Seconds that the current state's clip lasts; of one pass when it is endless.</summary>
    public float CurrentLength =>
        m_playing is null ? 0
        : m_playing.IsEndless ? m_playing.Duration
        : m_playing.TotalDuration;

    public bool IsPlaying => m_playing is { IsPlaying: true };

    /// <summary>Adds or replaces a clip, and names the state that follows it, if any.</summary>
    public Animator Clip(string name, Func<Tween> make, string? then = null)
    {
        m_clips[name] = (make, then);
        return this;
    }

    public bool HasClip(string name) => m_clips.ContainsKey(name);

    /// <summary>Like <see cref="Play"/>, but a trigger that no clip answers to is ignored.</summary>
    public void SetTrigger(string name)
    {
        if (HasClip(name))
            Play(name);
    }

    /// <summary>Starts a state, leaving the last clip where it stands.</summary>
    /// <param name="normalizedTime">The share of its clip that is skipped.</param>
    public void Play(string state, float normalizedTime = 0)
    {
        if (!m_clips.TryGetValue(state, out var clip))
            throw new ArgumentException($"The animator has no state \"{state}\".", nameof(state));

        Stop();
        CurrentState = state;
        m_playing = clip.Make().For(this).Unscaled(Unscaled);
        if (clip.Next is { } next)
            m_playing.OnComplete(() => Play(next));
        if (normalizedTime > 0)
            m_playing.Advance(normalizedTime * CurrentLength);
    }

    public void Stop() => m_playing?.Kill();

    protected override void OnEnable()
    {
        if (DefaultState is not null && !IsPlaying)
            Play(DefaultState);
    }

    protected override void OnDisable() => Stop();
}
