/*
 * Journals game events with the player and environment they belong to. Start supplies both ids and
 * SetPiplConsent the permission, in either order; until both have been given, RecordEvent drops
 * what it gets and does not queue it.
 */
namespace Solmira.Common.Platform.Analytics;

/// <summary>Appends one line for each event to a file in the data folder.</summary>
public sealed class LocalEventRecorder : IDeltaDNA
{
    public const string FILE_NAME = "analytics.jsonl";

    private readonly Journal m_journal = new(FILE_NAME);
    private string? m_environment;
    private string? m_userId;
    private bool m_hasConsent;

    public string ClientVersion { get; set; } = "";
    public bool HasStarted => m_userId is not null;

    /// <summary>
    /// Both permissions are needed: use without export counts as no consent.
    /// </summary>
    public void SetPiplConsent(bool dataUse, bool dataExport) => m_hasConsent = dataUse && dataExport;

    public void Start(DeltaDNAConfiguration configuration, string userId) =>
        (m_environment, m_userId) = (configuration.EnvironmentKey, userId);

    public void RecordEvent(string name, IEnumerable<KeyValuePair<string, object?>> parameters)
    {
        if (!HasStarted || !m_hasConsent)
            return;
        var values = new OrderedDictionary<string, object?>();
        // A Type is written as its full name. If a key comes twice, the last value wins.
        foreach (var (key, value) in parameters)
            values[key] = value is Type type ? type.FullName : value;
        m_journal.Append(
            new
            {
                name,
                time = Time.DeviceUtcNow,
                userId = m_userId,
                environment = m_environment,
                parameters = values,
            }
        );
    }

    public void ForgetMe()
    {
        // Without an id HasStarted is false, so RecordEvent drops events until Start is called
        // again.
        m_userId = null;
        m_journal.Clear();
    }

    /// <summary>
    /// Empties the journal but keeps the id and the consent, so recording carries on.
    /// </summary>
    public void ClearPersistentData() => m_journal.Clear();
}
