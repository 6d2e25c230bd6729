using Solmira.Engine.Storage;

namespace Solmira.Common.Services.Logging;

/// <summary>
/// Keeps the errors of this run and of the one before it, in two slots that take turns. They lie outside the index of
/// <see cref="FennickPlayerPrefs"/>, so wiping the player leaves them.
/// </summary>
public sealed class LogSaveHandler
{
    /// <summary>The save shares the preference file, which a fault in every frame must not blow up.</summary>
    public const int MAX_ENTRIES = 200;

    private const string SESSION_INDEX = "session_index";
    private const string LOG_SAVE_KEY = "saved_log";
    private const string STACK_TRACE_SAVE_KEY = "stack_trace";
    private const string FIRST_LOG_COUNT_KEY = "first_log_count";
    private const string SECOND_LOG_COUNT_KEY = "second_log_count";

    private int? m_sessionIndex;
    private int m_currentLogCount;

    private static Preferences Store => Preferences.Current;

    /// <summary>Takes over the older slot. Only the first call of a run does anything.</summary>
    public void Init() => TakeSlot();

    public void AddLog(string log, string stackTrace)
    {
        var slot = TakeSlot();
        if (m_currentLogCount >= MAX_ENTRIES)
            return;
        Store.SetString(Key(LOG_SAVE_KEY, slot, m_currentLogCount), log);
        Store.SetString(Key(STACK_TRACE_SAVE_KEY, slot, m_currentLogCount), stackTrace);
        Store.SetInt(CountKey(slot), ++m_currentLogCount);
    }

    public void ClearSavedLogs(int sessionIndex)
    {
        foreach (var entry in Entries(sessionIndex))
        {
            Store.Delete(Key(LOG_SAVE_KEY, sessionIndex, entry));
            Store.Delete(Key(STACK_TRACE_SAVE_KEY, sessionIndex, entry));
        }
        Store.SetInt(CountKey(sessionIndex), 0);
        if (sessionIndex == m_sessionIndex)
            m_currentLogCount = 0;
    }

    public List<(string Log, string StackTrace)> GetSavedLogsFromPreviousSession()
    {
        var slot = 1 - TakeSlot();
        return
        [
            .. from entry in Entries(slot)
            select (
                Store.GetString(Key(LOG_SAVE_KEY, slot, entry)),
                Store.GetString(Key(STACK_TRACE_SAVE_KEY, slot, entry))
            ),
        ];
    }

    private static string Key(string stem, int slot, int entry) => $"{stem}_{slot}_{entry}";

    private static string CountKey(int slot) => slot == 0 ? FIRST_LOG_COUNT_KEY : SECOND_LOG_COUNT_KEY;

    private static IEnumerable<int> Entries(int slot) =>
        Enumerable.Range(0, Math.Clamp(Store.GetInt(CountKey(slot)), 0, MAX_ENTRIES));

    private int TakeSlot()
    {
        if (m_sessionIndex is { } taken)
            return taken;
        var slot = Store.GetInt(SESSION_INDEX) == 1 ? 0 : 1;
        m_sessionIndex = slot;
        Store.SetInt(SESSION_INDEX, slot);
        ClearSavedLogs(slot);
        return slot;
    }
}
