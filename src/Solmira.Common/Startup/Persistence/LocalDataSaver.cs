namespace Solmira.Common.Startup.Persistence;

/// <summary>The device's side of the save.</summary>
public interface ILocalDataSaver
{
    bool Exists(string key);

    string GetString(string key, string defaultValue);

    bool Save(string key, string data);
}

public sealed class LocalDataSaver : ILocalDataSaver
{
    public bool Exists(string key) => FennickPlayerPrefs.HasKey(key);

    public string GetString(string key, string defaultValue) => FennickPlayerPrefs.GetString(key, defaultValue);

    public bool Save(string key, string data)
    {
        FennickPlayerPrefs.Set(key, data);
        return true;
    }
}

/// <summary>Holds a visited player's save, which must never reach the device.</summary>
public sealed class MemoryDataSaver : ILocalDataSaver
{
    private readonly Dictionary<string, string> m_items = [];

    public bool Exists(string key) => m_items.ContainsKey(key);

    public string GetString(string key, string defaultValue) => m_items.GetValueOrDefault(key, defaultValue);

    public bool Save(string key, string data)
    {
        m_items[key] = data;
        return true;
    }
}
