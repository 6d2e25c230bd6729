using System.Diagnostics;
using Solmira.Common.Services.Logging;

namespace Solmira.Common.Debugging;

/// <summary>A line of this run's log, and where it came from.</summary>
internal sealed class ConsoleEntry(LogEntry entry, StackTrace? trace)
{
    /// <summary>The names that the tools which read uploaded logs know.</summary>
    public string Type =>
        entry.Level switch
        {
            LogLevel.Info => "Log",
            LogLevel.Warning => "Warning",
            _ when entry.Exception is not null => "Exception",
            _ => "Error",
        };
    public string Message => entry.Message;
    public string StackTrace => (entry.Exception?.StackTrace ?? trace?.ToString() ?? "").ReplaceLineEndings("\n");
}

/// <summary>Keeps the latest lines of the log for testers, also those that a release build hides.</summary>
internal sealed class DebugConsole
{
    public const int MAX_ENTRIES = 1000;

    // This class and the runtime. The log itself may have been inlined.
    private const int OWN_FRAMES = 2;

    private readonly Queue<ConsoleEntry> m_entries = new();

    public DebugConsole() => Runtime.Current.Logged += Keep;

    public IReadOnlyCollection<ConsoleEntry> Entries => m_entries;

    /// <summary>How many lines there have been in all.</summary>
    public int Count { get; private set; }

    // A fight logs a lot, and a trace makes more garbage than the rest of its frame: only testers pay for that.
    private static bool NeedsTrace(LogEntry entry) =>
        entry.Exception is null && (entry.Level == LogLevel.Error || TavishLogHandler.IsPlayerDebugger());

    private void Keep(LogEntry entry)
    {
        if (m_entries.Count == MAX_ENTRIES)
            m_entries.Dequeue();
        m_entries.Enqueue(new(entry, NeedsTrace(entry) ? new StackTrace(OWN_FRAMES) : null));
        Count++;
    }
}
