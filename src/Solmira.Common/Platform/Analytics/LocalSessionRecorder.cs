/*
 * Gathers a run's user, start time and event counts in memory, and writes them as a single journal
 * entry on Dispose. Initialize marks the start, and without it Dispose writes nothing.
 */
namespace Solmira.Common.Platform.Analytics;

/// <summary>Sums up a run in one line when the game quits: who played, for how long, and how often each event came.</summary>
public sealed class LocalSessionRecorder : IGameAnalytics, IFirebaseAnalytics, IDisposable
{
    public const string FILE_NAME = "sessions.jsonl";

    private readonly Journal m_journal = new(FILE_NAME);
    private readonly OrderedDictionary<string, int> m_eventCounts = [];
    private string m_userId = "";
    private DateTime? m_start;

    /// <summary>
    /// After Initialize the id stays as it was; SetUserId can still change it.
    /// </summary>
    public void SetCustomId(string userId) => m_userId = m_start is null ? userId : m_userId;

    public void SetUserId(string userId) => m_userId = userId;

    /// <summary>
    /// A repeated call keeps the first start time.
    /// </summary>
    public void Initialize() => m_start ??= Time.DeviceUtcNow;

    /// <summary>
    /// Only names are tallied and the parameters are ignored: "a", "b", "a" gives a = 2 and b = 1.
    /// </summary>
    public void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters) =>
        m_eventCounts[name] = m_eventCounts.GetValueOrDefault(name) + 1;

    public void ResetAnalyticsData()
    {
        // With no start, Dispose adds no entry after the reset unless Initialize is called again.
        m_start = null;
        m_eventCounts.Clear();
        m_journal.Clear();
    }

    public void Dispose()
    {
        if (m_start is { } start)
            m_journal.Append(
                new
                {
                    userId = m_userId,
                    start,
                    end = Time.DeviceUtcNow,
                    events = m_eventCounts,
                }
            );
    }
}
