namespace Solmira.Engine.Tweens;

/// <summary>
/// A change over time. It plays from the moment it is made, reads its start value when its delay is over, keeps
/// running on inactive nodes, and dies silently with its target.
/// </summary>
public abstract partial class Tween
{
    public const int ENDLESS = -1;

    private Ease m_ease;
    private AnimationCurve? m_curve;
    private float m_delay;
    private int m_loops = 1;
    private LoopType m_loopType;
    private Action? m_onStart;
    private Action? m_onComplete;

    private double m_time;
    private int m_pass;
    private bool m_hasStarted;
    private bool m_hasCaptured;
    private bool m_isKilled;

    private protected Tween(object? target, float duration, Ease ease)
    {
        Target = target;
        Duration = Math.Max(duration, 0);
        m_ease = ease;
        IsUnscaled = AreUnscaledByDefault;
        Runner.Add(this);
    }

    /// <summary>The speed of all tweens that follow the game's time.</summary>
    public static float TimeScale
    {
        get => Runner.TimeScale;
        set => Runner.TimeScale = Math.Max(0, value);
    }

    /// <summary>Whether new tweens run on real time unless they are told otherwise.</summary>
    public static bool AreUnscaledByDefault
    {
        get => Runner.AreUnscaledByDefault;
        set => Runner.AreUnscaledByDefault = value;
    }

    /// <summary>What <see cref="KillAll"/> finds this tween by: the thing it animates, or any id.</summary>
    public object? Target { get; private set; }

    /// <summary>Seconds of one pass.</summary>
    public float Duration { get; private protected set; }

    /// <summary>Seconds from start to completion, with delay and loops; infinite when endless.</summary>
    public float TotalDuration => IsEndless ? float.PositiveInfinity : m_delay + Duration * m_loops;

    public bool IsEndless => m_loops < 0;

    public bool IsComplete { get; private set; }

    public bool IsAlive => !m_isKilled && Target is not (Node { IsDestroyed: true } or Component { IsDestroyed: true });

    public bool IsPlaying => IsAlive && !IsComplete;

    internal bool IsUnscaled { get; private set; }

    internal UpdateType UpdateType { get; private set; }

    /// <summary>Set when a sequence or a timeline has taken over the clock.</summary>
    internal bool IsNested { get; set; }

    private protected static TweenRunner Runner => Runtime.Current.Get<TweenRunner>();

    public Tween Ease(Ease ease)
    {
        (m_ease, m_curve) = (ease, null);
        return this;
    }

    public Tween Ease(AnimationCurve curve)
    {
        m_curve = curve;
        return this;
    }

    /// <summary>Waits before the first pass.</summary>
    public Tween Delay(float seconds)
    {
        m_delay = Math.Max(seconds, 0);
        return this;
    }

    public Tween Loops(int passes = ENDLESS, LoopType type = LoopType.Restart)
    {
        (m_loops, m_loopType) = (passes == 0 ? 1 : passes, type);
        return this;
    }

    /// <summary>Runs on real time, whatever the time scale.</summary>
    public Tween Unscaled(bool unscaled = true)
    {
        IsUnscaled = unscaled;
        return this;
    }

    public Tween UpdateIn(UpdateType type)
    {
        UpdateType = type;
        return this;
    }

    /// <summary>Sets the <see cref="Target"/>. A node or component takes the tween with it when it is destroyed.</summary>
    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Adds a callback for the moment the delay is over.</summary>
    public Tween OnStart(Action? callback)
    {
        m_onStart += callback;
        return this;
    }

    public Tween OnComplete(Action? callback)
    {
        m_onComplete += callback;
        return this;
    }

    /// <summary>Stops where it stands, without completing.</summary>
    public void Kill() => m_isKilled = true;

    /// <summary>Stops where it stands, and runs the completion if that is still to come.</summary>
    public void CutShort()
    {
        var completes = IsAlive && !IsComplete;
        Kill();
        if (completes)
            m_onComplete?.Invoke();
    }

    /// <summary>Jumps to the end and runs the completion. An endless tween has no end and is left alone.</summary>
    public void Complete()
    {
        if (!IsEndless && !IsComplete)
            Seek(TotalDuration);
    }

    public void Advance(float seconds)
    {
        if (IsPlaying)
            Seek(m_time + seconds);
    }

    /// <summary>Shows the state at a time counted from before the delay.</summary>
    internal void Seek(double time)
    {
        m_time = time;
        if (!IsAlive || !TryStart())
            return;

        var isOver = time >= TotalDuration;
        var passes = isOver || Duration == 0 ? 0 : Math.Max(time - m_delay, 0) / Duration;
        var pass = isOver ? m_loops - 1 : (int)passes;
        for (; m_pass < pass; m_pass++)
            EndPass(IsBackwards(m_pass) ? 0 : 1, restarts: m_loopType != LoopType.BackAndForth);
        m_pass = pass;

        Apply(Shape(isOver ? 1 : (float)(passes - pass)));
        SetComplete(isOver);
    }

    /// <summary>Puts the start value back, as if it had not played yet.</summary>
    internal void Rewind()
    {
        if (m_hasStarted && IsAlive)
            Undo();
        (m_time, m_pass, m_hasStarted, IsComplete) = (0, 0, false, false);
    }

    /// <summary>Reads the start value.</summary>
    private protected virtual void Capture() { }

    /// <summary>Shows eased progress, which may lie outside 0 to 1.</summary>
    private protected abstract void Apply(float progress);

    private protected virtual void Undo() => Apply(0);

    /// <summary>Called for each pass that ends before the last, also for those that a long frame jumps over.</summary>
    private protected virtual void EndPass(float progress, bool restarts) { }

    private bool TryStart()
    {
        if (m_hasStarted)
            return true;
        if (m_time < m_delay)
            return false;

        m_hasStarted = true;
        m_onStart?.Invoke();
        if (!m_hasCaptured)
            Capture();
        m_hasCaptured = true;
        return IsAlive;
    }

    private bool IsBackwards(int pass) => m_loopType == LoopType.BackAndForth && pass % 2 == 1;

    private float Shape(float progress)
    {
        var t = IsBackwards(m_pass) ? 1 - progress : progress;
        var eased = m_curve?.Evaluate(t) ?? m_ease.Evaluate(t);
        return m_loopType == LoopType.Incremental ? eased + m_pass : eased;
    }

    private void SetComplete(bool isOver)
    {
        var completes = isOver && !IsComplete && IsAlive;
        IsComplete = isOver;
        if (!completes)
            return;

        // Dead before the callback, so that the callback finds its target free.
        m_isKilled = !IsNested;
        m_onComplete?.Invoke();
    }
}
