namespace Solmira.Common.Core.Clock;

/// <summary>The clock that every timer is measured against: the backend's time at login, advanced by real time.</summary>
public interface ITimeManager
{
    DateTime UtcNow { get; }
    DateTime Today { get; }
    float CurrentOffsetTime { get; }

    void SetServerStartTime(DateTime startDateTime);

    void AddTimeOffset(float seconds);

    void ResetTimeOffset();

    /// <summary>Follows the device's own clock instead, until the game ends.</summary>
    void SetUnSync(bool unSync);
}

public sealed class OnTimeOffsetChangedSignal;

public sealed class TimeManager(SignalBus signalBus) : ITimeManager
{
    private const string UNSYNC_KEY = "unsync_server_time";

    private bool m_unSync = FennickPlayerPrefs.GetInt(UNSYNC_KEY) == 1;
    private DateTime m_startDateTime;
    private float m_startTimeDelta;

    /// <summary>While set, features give their timers the length <see cref="GeneralTimeOverride"/>.</summary>
    public bool ShouldOverrideTimers { get; set; }
    public float GeneralTimeOverride { get; set; }

    public DateTime UtcNow =>
        m_unSync
            ? Time.DeviceUtcNow
            : m_startDateTime.AddSeconds((float)Time.RealSinceStart - m_startTimeDelta + CurrentOffsetTime);

    public DateTime Today => DateTime.SpecifyKind(UtcNow.Date, DateTimeKind.Utc);
    public float CurrentOffsetTime { get; private set; }

    public void SetServerStartTime(DateTime startDateTime) =>
        (m_startDateTime, m_startTimeDelta) = (startDateTime, (float)Time.RealSinceStart);

    public void AddTimeOffset(float seconds)
    {
        CurrentOffsetTime += seconds;
        signalBus.Fire<OnTimeOffsetChangedSignal>();
    }

    public void ResetTimeOffset() => CurrentOffsetTime = 0;

    public void SetUnSync(bool unSync) => m_unSync = unSync;
}
