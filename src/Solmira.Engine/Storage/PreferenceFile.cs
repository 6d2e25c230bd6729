using System.Text;
using Newtonsoft.Json;

namespace Solmira.Engine.Storage;

/// <summary>The preference file on disk: replaced atomically, with the last good copy kept beside it.</summary>
internal sealed class PreferenceFile(string path, Runtime runtime)
{
    private readonly string m_backup = path + ".bak";
    private Dictionary<string, string>? m_unwritten;
    private Task m_writing = Task.CompletedTask;
    private Exception? m_failure;

    /// <summary>Whether there was something to <see cref="Read"/>, and none of it could be.</summary>
    public bool IsLost { get; private set; }

    /// <summary>Whether the last write failed.</summary>
    public bool HasFailed => m_failure is not null;

    public Dictionary<string, string> Read()
    {
        var exists = File.Exists(path) || File.Exists(m_backup);
        var values = ReadOrSetAside(path) ?? ReadOrSetAside(m_backup);
        IsLost = exists && values is null;
        return values ?? [];
    }

    /// <summary>Queues a write. When the disk is slower than the game, only the newest values are written.</summary>
    public void WriteSoon(Dictionary<string, string> values)
    {
        if (Interlocked.Exchange(ref m_unwritten, values) is null)
            m_writing = m_writing.ContinueWith(_ => WriteNewest(), TaskScheduler.Default);
    }

    /// <returns>Whether the last write succeeded.</returns>
    public bool WaitForWrites()
    {
        m_writing.Wait();
        return !HasFailed;
    }

    public void Close()
    {
        if (!WaitForWrites())
            Report(m_failure!);
    }

    private void WriteNewest()
    {
        try
        {
            Replace(JsonConvert.SerializeObject(Interlocked.Exchange(ref m_unwritten, null), Formatting.Indented));
            m_failure = null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Once per outage: the log itself may be kept in the preferences.
            if (m_failure is null)
                runtime.Post(() => Report(exception));
            m_failure = exception;
        }
    }

    private void Replace(string text)
    {
        var temporary = path + ".tmp";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var stream = File.Create(temporary))
        {
            stream.Write(Encoding.UTF8.GetBytes(text));
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(path))
            File.Replace(temporary, path, m_backup);
        else
            File.Move(temporary, path);
    }

    private void Report(Exception failure) =>
        Log.Error($"[Preferences] Could not write {path}; the previous save is kept. {failure.Message}");

    private static Dictionary<string, string>? ReadOrSetAside(string file)
    {
        if (!File.Exists(file))
            return null;
        if (Parse(File.ReadAllText(file)) is { } values)
            return values;

        Log.Warning($"[Preferences] {file} is damaged and has been set aside.");
        Log.Guard(() => File.Move(file, file + ".damaged", overwrite: true));
        return null;
    }

    private static Dictionary<string, string>? Parse(string text)
    {
        try
        {
            // Texts that look like dates must come back as they were written.
            var settings = new JsonSerializerSettings { DateParseHandling = DateParseHandling.None };
            return JsonConvert.DeserializeObject<Dictionary<string, string>>(text, settings);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
