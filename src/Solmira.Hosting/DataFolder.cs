namespace Solmira.Hosting;

/// <summary>The folder of everything a game stores, held against other games until disposed.</summary>
public sealed class DataFolder : IDisposable
{
    private readonly FileStream m_lock;

    /// <exception cref="StartException">The folder is in use or cannot be written.</exception>
    public DataFolder(string path)
    {
        if (string.IsNullOrWhiteSpace(path))
            throw new StartException("--data-dir needs the name of a folder.");

        Root = Path.GetFullPath(path);
        var lockPath = Path.Combine(Root, "game.lock");
        try
        {
            Directory.CreateDirectory(Root);
            // The system lets go of the lock when the process ends, however it ends.
            m_lock = new FileStream(lockPath, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (IsHeldByAnother(error))
        {
            throw new StartException($"Solmira is already running on {Root}: close it, or choose another --data-dir.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException($"Solmira cannot keep its data in {Root}: {error.Message}");
        }
    }

    /// <summary>Where this user's applications keep their data.</summary>
    public static string StandardPath =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Solmira"
        );

    public string Root { get; }

    public string ServerFolder => Path.Combine(Root, "server");

    public string LogPath => Path.Combine(Root, "game.log");

    public void Dispose() => m_lock.Dispose();

    /// <summary>A sharing violation on Windows, EWOULDBLOCK on macOS and on Linux.</summary>
    private static bool IsHeldByAnother(IOException error) => error.HResult is unchecked((int)0x80070020) or 35 or 11;
}
