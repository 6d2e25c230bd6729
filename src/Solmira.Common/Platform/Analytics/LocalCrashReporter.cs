namespace Solmira.Common.Platform.Analytics;

/// <summary>Keeps error reports, uncut, in a file of the data folder.</summary>
public sealed class LocalCrashReporter : ICrashlytics
{
    public const string FILE_NAME = "errors.jsonl";

    private readonly Journal m_journal = new(FILE_NAME);
    private string m_userId = "";
    private string? m_lastReport;

    public void SetUserId(string userId) => m_userId = userId;

    public void LogException(Exception exception)
    {
        // A fault in an update comes again in every frame.
        var report = exception.ToString();
        if (report == m_lastReport)
            return;
        m_lastReport = report;
        m_journal.Append(
            new
            {
                time = Time.DeviceUtcNow,
                userId = m_userId,
                report,
            }
        );
    }
}
