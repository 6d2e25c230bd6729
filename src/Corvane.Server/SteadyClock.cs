namespace Corvane.Server;

/// <summary>
/// The server's time. Timers in the saves are dates, so it never goes back: after a clock that was set back it goes on
/// from the latest time that it has told.
/// </summary>
internal sealed class SteadyClock(TimeProvider clock, DateTimeOffset earliest) : TimeProvider
{
    private readonly Lock m_gate = new();
    private DateTimeOffset m_latest = earliest;
    private TimeSpan m_lead;

    public override DateTimeOffset GetUtcNow()
    {
        lock (m_gate)
        {
            var now = clock.GetUtcNow();
            if (now + m_lead < m_latest)
                m_lead = m_latest - now;
            return m_latest = now + m_lead;
        }
    }
}
