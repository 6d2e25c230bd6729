using System.Globalization;

namespace Corvane.Server;

/// <summary>
/// The server's time. Timers in the saves are dates, so it never goes back: after a clock that was set back, it runs ahead
/// of that clock by a lead, across restarts. A start at which the clock has come to the latest time told follows it again, so
/// that a clock that goes to and fro counts no hour twice. While the server runs it keeps its lead, since games ask for the
/// time once and count on.
/// </summary>
internal sealed class SteadyClock : TimeProvider
{
    /// <summary>What a clock may go wrong by itself.</summary>
    private static readonly TimeSpan s_drift = TimeSpan.FromMinutes(10);

    /// <summary>A file that says more is damaged.</summary>
    private static readonly TimeSpan s_longestLead = TimeSpan.FromDays(100 * 365);

    private readonly Lock m_gate = new();
    private readonly TimeProvider m_clock;
    private readonly string m_file;
    private DateTimeOffset m_latest;
    private TimeSpan m_lead;

    /// <param name="file">Keeps the lead for the next start.</param>
    /// <param name="latest">A time that has been told for certain.</param>
    public SteadyClock(TimeProvider clock, string file, DateTimeOffset latest)
    {
        (m_clock, m_file, m_latest) = (clock, file, latest);
        if (
            File.Exists(file)
            && TimeSpan.TryParse(File.ReadAllText(file), CultureInfo.InvariantCulture, out var lead)
            && lead > TimeSpan.Zero
            && lead < s_longestLead
        )
            m_lead = lead;
        var needed = latest - clock.GetUtcNow();
        if (m_lead > TimeSpan.Zero && needed < s_drift && m_lead - needed > s_drift)
            SetLead(needed > TimeSpan.Zero ? needed : TimeSpan.Zero);
    }

    public override DateTimeOffset GetUtcNow()
    {
        lock (m_gate)
        {
            var now = m_clock.GetUtcNow();
            if (m_lead < m_latest - now)
                SetLead(m_latest - now);
            return m_latest = now + m_lead;
        }
    }

    private void SetLead(TimeSpan lead)
    {
        m_lead = lead;
        try
        {
            File.WriteAllText(m_file, lead.ToString("c", CultureInfo.InvariantCulture));
        }
        catch (IOException)
        {
            // On a full disk. The next start goes on from the latest save.
        }
    }
}
