namespace Solmira.Common.Startup.Loading;

/// <summary>Watches a group's progress. The patience is stored, and grows after each time that it has run out.</summary>
internal sealed class LoadingTimeout
{
    private const string TIMEOUT_VALUE = "timeout_value";
    private const float DEFAULT_TIMEOUT_VALUE = 60;
    private const float TIMEOUT_INCREMENT_VALUE = 10;
    private const float MAX_TIMEOUT_VALUE = 90;
    private const float MIN_PROGRESS_VALUE = 0.005f;

    private float m_timeoutValue;
    private float m_initialProgress;
    private double m_startedAt;

    public static void Reset() => FennickPlayerPrefs.Set(TIMEOUT_VALUE, DEFAULT_TIMEOUT_VALUE);

    public void Start(float progress)
    {
        m_timeoutValue = FennickPlayerPrefs.GetFloat(TIMEOUT_VALUE, DEFAULT_TIMEOUT_VALUE);
        (m_initialProgress, m_startedAt) = (progress, Time.UnscaledNow);
    }

    /// <summary>A period in which the progress has moved starts the next one.</summary>
    public bool HasRunOut(float progress)
    {
        if (Time.UnscaledNow - m_startedAt < m_timeoutValue)
            return false;
        if (Math.Abs(progress - m_initialProgress) <= MIN_PROGRESS_VALUE)
            return true;
        Start(progress);
        return false;
    }

    public void Lengthen()
    {
        if (m_timeoutValue + TIMEOUT_INCREMENT_VALUE <= MAX_TIMEOUT_VALUE)
            FennickPlayerPrefs.Set(TIMEOUT_VALUE, m_timeoutValue + TIMEOUT_INCREMENT_VALUE);
    }
}
