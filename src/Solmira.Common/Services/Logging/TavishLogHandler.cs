/*
 * Puts itself in place of the runtime's log handler and sorts what arrives. Handle passes on an
 * ordinary entry only if logs are not hidden. An error is first offered to LogSaveHandler, then
 * given to the earlier handler, and last sent to analytics. A flag stops an error that is logged
 * during a report from starting another report.
 */
using Corvane.SDK;
using Solmira.Common.Debugging;
using Solmira.Common.Services.Analytics;

namespace Solmira.Common.Services.Logging;

/// <summary>Stands before the host's log: hides the chatter of a release build, and keeps and reports every error.</summary>
public sealed class TavishLogHandler
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the earlier handler.
    /// Read after the assignment there, it would be Handle itself, and each entry would recurse
    /// without end.
    /// </summary>
    private readonly Action<LogEntry> m_inner = Runtime.Current.LogHandler;
    /// <summary>
    /// Read once, so a later change of the preference does not affect this instance. Without a
    /// stored value, a release build hides and a debug build shows.
    /// </summary>
    private readonly bool m_errorLogsOnly = FennickPlayerPrefs.GetBool("HideLogs", !BuildInfo.IsDebugBuild);
    private readonly AnalyticsManager m_analyticsManager;
    private readonly LogSaveHandler m_logSaveHandler;
    private bool m_isReporting;

    public TavishLogHandler(AnalyticsManager analyticsManager, LogSaveHandler logSaveHandler)
    {
        (m_analyticsManager, m_logSaveHandler) = (analyticsManager, logSaveHandler);
        Runtime.Current.LogHandler = Handle;
    }

    /// <summary>Whether the backend has marked this build or this player as a tester's; false until it has answered.</summary>
    public static bool IsPlayerDebugger() =>
        CorvaneSDK.ApiMatchController.ApiVersion is { } match
        && (match.DebuggerBuild || FennickPlayerPrefs.GetFloat(FirebaseRemoteConfigDataSource.PLAYER_DEBUGGER_KEY) > 0);

    /// <summary>Keeps a line for the next session, in a debug build or for a tester.</summary>
    public void SaveLog(string message, string stackTrace)
    {
        if (BuildInfo.IsDebugBuild || IsPlayerDebugger())
            m_logSaveHandler.AddLog(message, stackTrace);
    }

    private void Handle(LogEntry entry)
    {
        if (entry.Level != LogLevel.Error)
        {
            if (!m_errorLogsOnly)
                m_inner(entry);
            return;
        }
        // The trace is that of the logging call. The exception's own trace goes to analytics
        // through Wrap.
        SaveLog(entry.Message, Environment.StackTrace);
        m_inner(entry);
        SendLogToAnalytics(entry);
    }

    /// <summary>
    /// Adds the active scene, the player's level and the identifier to the message. The level is 0
    /// where the scene's container offers no IPlayerLevel, as an error can come before one exists.
    /// </summary>
    private static VorskException Wrap(LogEntry entry) =>
        new(
            entry.Exception is { } error
                ? $"{error.GetType().Name} - {error.Message}\n{error.StackTrace}"
                : entry.Message,
            Runtime.Current.Scenes.Active.Name,
            Runtime.Current.Scenes.Active.Container.TryResolve<IPlayerLevel>()?.CurrentPlayerLevel ?? 0,
            FennickPlayerPrefs.GetPlayerUniqueIdentifier()
        );

    private void SendLogToAnalytics(LogEntry entry)
    {
        if (m_isReporting)
            return;
        m_isReporting = true;
        try
        {
            // A VorskException goes out as it is; wrapping it would bury its own details.
            m_analyticsManager.SendException(entry.Exception as VorskException ?? Wrap(entry));
        }
        catch (Exception failure)
        {
            const string MESSAGE =
                "Exception was thrown while sending a exception log to analytics. This will be skipped to avoid an infinite loop!";
            // Goes straight to the earlier handler, so this failure is neither saved nor reported.
            m_inner(new LogEntry(LogLevel.Error, MESSAGE, new InvalidOperationException(MESSAGE, failure)));
        }
        finally
        {
            m_isReporting = false;
        }
    }
}

/// <summary>Puts the handler in place before anything loads.</summary>
public sealed class DebuggerInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<DebugConsole>().Eager();
        container.Bind<LogSaveHandler>().Eager();
        container.Bind<TavishLogHandler>().Eager();
    }
}
