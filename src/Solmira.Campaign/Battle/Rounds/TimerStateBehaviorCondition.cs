namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Something that runs alongside a round state.</summary>
internal interface IRoundStateBehaviorCondition : IDisposable
{
    void ProcessBehavior();

    void PauseBehavior();

    void EndBehavior();

    void Tick();
}

internal interface IBattleTimer
{
    float TimeRemaining { get; }

    void StartTimer();

    void PauseTimer();

    void ResetTimer();

    void StopTimer();
}

/// <summary>The fight's clock. It announces each second, and its end one frame after it has run down.</summary>
internal sealed class TimerStateBehaviorCondition : IRoundStateBehaviorCondition, IBattleTimer
{
    private const float TIME_INTERVAL = 1;

    private readonly SignalBus m_signalBus;
    private readonly IDisposable m_subscription;
    private readonly float m_duration;
    private float m_timeToNotify;
    private bool m_isRunning;

    /// <summary>With a duration of 0 or less the timer never runs.</summary>
    public TimerStateBehaviorCondition(SignalBus signalBus, float duration)
    {
        m_signalBus = signalBus;
        m_duration = m_timeToNotify = TimeRemaining = duration;
        m_subscription = signalBus.Subscribe<OnRoundStateEndedSignal>(StopTimer);
    }

    public float TimeRemaining { get; private set; }

    public void ProcessBehavior() => StartTimer();

    public void PauseBehavior() => PauseTimer();

    public void EndBehavior() => StopTimer();

    public void Tick()
    {
        if (!m_isRunning)
            return;
        if (TimeRemaining <= 0)
        {
            m_signalBus.Fire<OnTimerEndSignal>();
            StopTimer();
            return;
        }

        TimeRemaining = MathF.Max(TimeRemaining - Time.Delta, 0);
        if (TimeRemaining > m_timeToNotify)
            return;
        m_timeToNotify -= TIME_INTERVAL;
        Announce();
    }

    public void StartTimer()
    {
        if (m_duration <= 0)
            return;
        m_isRunning = true;
        Announce();
    }

    public void PauseTimer() => m_isRunning = false;

    public void ResetTimer() => HoldAt(m_duration);

    public void StopTimer() => HoldAt(0);

    public void Dispose() => m_subscription.Dispose();

    private void HoldAt(float time)
    {
        m_isRunning = false;
        m_timeToNotify = TimeRemaining = time;
        Announce();
    }

    private void Announce() => m_signalBus.Fire(new OnTimerUpdateSignal(TimeRemaining));
}
