namespace Solmira.Common.Core.Settings;

/// <summary>Where the raw texts of the settings come from.</summary>
public interface ISettingsDatasource
{
    /// <summary>Ends when the source is ready.</summary>
    IEnumerator<Wait> Init();

    /// <param name="data">Texts by section, then by key.</param>
    void Init(Dictionary<string, Dictionary<string, string>> data);

    string Get(string section, string key);

    bool Has(string section, string key);
}

/// <summary>Settings from a table that is handed in, as an alternative to the remote ones.</summary>
public sealed class SettingsDatasource : ISettingsDatasource
{
    private Dictionary<string, Dictionary<string, string>> m_data = [];

    public IEnumerator<Wait> Init()
    {
        yield break;
    }

    public void Init(Dictionary<string, Dictionary<string, string>> data) => m_data = data;

    public string Get(string section, string key) => m_data[section][key];

    public bool Has(string section, string key) => m_data.TryGetValue(section, out var keys) && keys.ContainsKey(key);
}
