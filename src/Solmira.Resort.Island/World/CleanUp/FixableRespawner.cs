using Newtonsoft.Json;

namespace Solmira.Resort.World.CleanUp;

internal interface IFixablePersistence
{
    /// <summary>When a fixable was last due to come back.</summary>
    DateTime? LastBreakTime { get; set; }
}

[StoredAs("FixablePersistence")]
internal sealed class FixablePersistence : BasePersistable<FixablePersistence>, IFixablePersistence
{
    [JsonProperty("m_lastBreakTime")]
    private DateTime? m_lastBreakTime;

    [JsonIgnore]
    public DateTime? LastBreakTime
    {
        get => m_lastBreakTime;
        set => (m_lastBreakTime, IsDirty) = (value, true);
    }
}

internal interface IFixableRespawner
{
    void Init(Duration breakDelayDuration);

    void CreateFixable();
}

/// <summary>Would bring a fixable back after a delay. It is switched off: what the player has cleared stays clear.</summary>
internal sealed class FixableRespawner(
    IFixablePersistence persistence,
    ITimeManager timeManager,
    IFixableCreator fixableCreator,
    SignalBus signalBus
) : IFixableRespawner
{
    private const bool CAN_RESPAWN = false;

    private Duration m_breakDelay = new();
    private Routine? m_wait;

    public bool CanRespawn { get; init; } = CAN_RESPAWN;

    public void Init(Duration breakDelayDuration)
    {
        if (!CanRespawn)
            return;
        m_breakDelay = breakDelayDuration;
        signalBus.Subscribe<OnApplicationFocusSignal>(OnApplicationFocus);
        StartScheduledTimer(CreateFixable);
    }

    public void CreateFixable()
    {
        if (fixableCreator.CanCreateFixable)
            fixableCreator.CreateFixableAtRandomPosition();
        persistence.LastBreakTime = timeManager.UtcNow;
    }

    /// <summary>The first delay counts from now.</summary>
    public void StartScheduledTimer(Action? callback)
    {
        RemoveScheduledTimer();
        var now = timeManager.UtcNow;
        var due = (persistence.LastBreakTime ?? now).AddSeconds(m_breakDelay.Seconds);
        m_wait = Coroutiner.DoCoroutine(WaitForFinish(callback, (int)(due - now).TotalSeconds));
    }

    public void RemoveScheduledTimer() => m_wait?.Stop();

    private IEnumerator<Wait> WaitForFinish(Action? callback, int durationSeconds)
    {
        yield return Wait.Seconds(durationSeconds);
        m_wait = null;
        callback?.Invoke();
    }

    private void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (signal.Focus)
            StartScheduledTimer(CreateFixable);
    }
}
