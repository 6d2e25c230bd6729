using Solmira.Game.Cheats;

namespace Solmira.Game.Tests.Cheats;

public sealed class LogOptionsTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: _ => { }) { ToleratesErrors = true };
    private readonly SROptions m_options;

    public LogOptionsTests() => m_options = m_game.Resolve<SROptions>();

    private string Copied => m_game.Clipboard.Text;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void EntriesKeepTheirNumbersInTheWholeLog()
    {
        Log.Error("one");
        Log.Warning("two");
        Log.Exception(new FormatException("three"));
        Log.Info("four");
        m_options.CopyLogs();

        Assert.StartsWith("Solmira Tester's Panel Console Log:\nSolmira Desktop v", Copied);
        Assert.Matches(@"(?s)#1 - \[ERROR\]\n\none\n.*#3 - \[EXCEPTION\]\n\nthree\n\n\n\n$", Copied);
        Assert.DoesNotMatch("two|four|Summary", Copied);

        (m_options.Errors, m_options.Warnings) = (false, true);
        m_options.CopyLogs();
        Assert.Contains("#2 - [WARNING]\n\ntwo", Copied);
        Assert.DoesNotContain("Summary", Copied);
    }

    [Fact]
    public void NothingAndTooMuchAreRefused()
    {
        m_options.CopyLogs();
        Assert.StartsWith("Nothing was retrieved", m_game.Errors[^1].Message);

        m_options.Errors = false;
        m_options.Logs = true;
        Log.Info("");
        m_options.CopyLogs();
        var room = 1_045_000 - Copied.Length;
        m_options.Logs = false;
        m_options.Warnings = true;
        Log.Warning(new string('x', room + 1000));
        m_options.CopyLogs();
        Assert.StartsWith("The log is too large", m_game.Errors[^1].Message);

        m_options.Warnings = false;
        m_options.UploadLogs();
        Assert.Equal("Nothing to save on S3!", m_game.Log[^1].Message);
    }
}
