using System.Globalization;

namespace Solmira.Engine.Storage;

/// <summary>
/// The device's store of small values. All changes of a frame are written together at its end, off the game's thread,
/// so the records of one save land together or not at all.
/// </summary>
public sealed class Preferences : IFrameSystem, IDisposable
{
    public const string FILE_NAME = "preferences.json";
    private const double RETRY_SECONDS = 5;

    private readonly PreferenceFile? m_file;
    private readonly Dictionary<string, string> m_values;
    private bool m_hasChanged;
    private double m_retryDue;

    public Preferences()
    {
        var folder = Runtime.Current.Host.DataFolder;
        m_file = folder == "" ? null : new PreferenceFile(Path.Combine(folder, FILE_NAME), Runtime.Current);
        m_values = m_file?.Read() ?? [];
        IsLost = m_file?.IsLost ?? false;
    }

    public static Preferences Current => Runtime.Current.Get<Preferences>();

    /// <summary>The device had a file of them, and neither that nor its last copy could be read.</summary>
    public bool IsLost { get; }

    /// <summary>The disk did not take the last changes. They are tried again until it does.</summary>
    public bool IsFailing => m_file is { HasFailed: true };

    FramePhase IFrameSystem.Phase => FramePhase.Storage;

    public bool Has(string key) => m_values.ContainsKey(key);

    public string GetString(string key, string fallback = "") => m_values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) => Parse(key, fallback);

    public float GetFloat(string key, float fallback = 0) => Parse(key, fallback);

    public void SetString(string key, string value)
    {
        m_hasChanged |= m_values.GetValueOrDefault(key) != value;
        m_values[key] = value;
    }

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => m_hasChanged |= m_values.Remove(key);

    /// <summary>Holds the game up until all changes are on the disk, for the rare step that must know.</summary>
    public bool TryWriteNow()
    {
        m_hasChanged = true;
        WriteChanges();
        return m_file?.WaitForWrites() ?? true;
    }

    void IFrameSystem.RunFrame()
    {
        m_hasChanged |= IsFailing && Time.RealSinceStart >= m_retryDue;
        WriteChanges();
    }

    void IDisposable.Dispose()
    {
        m_hasChanged |= IsFailing;
        WriteChanges();
        m_file?.Close();
    }

    private void WriteChanges()
    {
        if (!m_hasChanged)
            return;
        m_file?.WriteSoon(new Dictionary<string, string>(m_values));
        (m_hasChanged, m_retryDue) = (false, Time.RealSinceStart + RETRY_SECONDS);
    }

    private T Parse<T>(string key, T fallback)
        where T : IParsable<T> =>
        T.TryParse(m_values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;
}
