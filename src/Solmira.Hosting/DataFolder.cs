using Corvane.SDK;

namespace Solmira.Hosting;

/// <summary>The folder of everything a game stores, held against other games until disposed.</summary>
public sealed class DataFolder : IDisposable
{
    // No address is spelt like this.
    private const string OWN_BACKEND = "(own)";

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
            throw new StartException(
                "Solmira is already running. Close it first, or give this one a --data-dir of its own."
            );
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw CannotKeepData(error);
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

    /// <summary>
    /// Where the save of a backend lies; null is the game's own. The first backend that a folder is used with has the
    /// root, and each other one a folder of its own.
    /// </summary>
    /// <exception cref="StartException">It cannot be written.</exception>
    public string SaveFolderOf(Uri? server)
    {
        var name = server is null
            ? OWN_BACKEND
            : Uri.EscapeDataString(server.Authority + server.AbsolutePath.TrimEnd('/'));
        var folder = Path.Combine(Root, "backends", name);
        if (!Directory.Exists(folder) && name == FirstBackend(name))
            return Root;
        try
        {
            Directory.CreateDirectory(folder);
            ShareIdWith(folder);
            return folder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw CannotKeepData(error);
        }
    }

    public void Dispose() => m_lock.Dispose();

    /// <summary>A sharing violation on Windows, EWOULDBLOCK on macOS and on Linux.</summary>
    private static bool IsHeldByAnother(IOException error) => error.HResult is unchecked((int)0x80070020) or 35 or 11;

    private StartException CannotKeepData(Exception error) =>
        new($"Solmira cannot keep its data in {Root}: {error.Message}");

    /// <summary>A folder that once kept all saves in its root has its accounts on every backend under that id.</summary>
    private void ShareIdWith(string folder)
    {
        var (known, id) = (
            Path.Combine(Root, DeviceIdentity.FILE_NAME),
            Path.Combine(folder, DeviceIdentity.FILE_NAME)
        );
        if (!File.Exists(known) || File.Exists(id))
            return;
        // A full disk could cut the copy short, and what is there is never copied again.
        File.Copy(known, $"{id}.tmp", overwrite: true);
        File.Move($"{id}.tmp", id);
    }

    private string FirstBackend(string current)
    {
        var note = Path.Combine(Root, "first-backend");
        if (File.Exists(note) && File.ReadAllText(note).Trim() is { Length: > 0 } noted)
            return noted;
        var first = Directory.Exists(ServerFolder) ? OWN_BACKEND : current;
        try
        {
            File.WriteAllText(note, first);
        }
        catch (IOException)
        {
            // A full disk takes no save either, so the question can wait for the next start.
        }
        return first;
    }
}
