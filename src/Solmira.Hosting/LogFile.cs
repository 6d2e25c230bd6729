using System.Text;

namespace Solmira.Hosting;

/// <summary>The log of this run, beside that of the one before. A disk that refuses it does not stop the game.</summary>
internal sealed class LogFile : IDisposable
{
    // An error that repeats every frame must not fill the disk.
    private const long MAX_BYTES = 16 << 20;

    private readonly IClock m_clock;
    private FileStream? m_file;

    public LogFile(string path, IClock clock)
    {
        m_clock = clock;
        try
        {
            if (File.Exists(path))
                File.Move(path, Path.ChangeExtension(path, ".previous.log"), overwrite: true);
            m_file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GiveUp(error);
        }
    }

    public void Write(LogEntry entry)
    {
        try
        {
            if (m_file is { Position: < MAX_BYTES })
                m_file.Write(Encoding.UTF8.GetBytes($"{m_clock.UtcNow:yyyy-MM-dd HH:mm:ss.fff} {entry}\n"));
        }
        catch (IOException error)
        {
            GiveUp(error);
        }
    }

    public void Dispose()
    {
        m_file?.Dispose();
        m_file = null;
    }

    private void GiveUp(Exception error)
    {
        StandardError.WriteLine($"The log cannot be written: {error.Message}");
        Dispose();
    }
}
