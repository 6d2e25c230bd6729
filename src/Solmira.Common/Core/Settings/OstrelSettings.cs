namespace Solmira.Common.Core.Settings;

/// <summary>Values that can be tuned from the backend. A missing key gives the default; a malformed value throws.</summary>
public interface IOstrelSettings
{
    /// <summary>The first value read under a key is kept for the whole run.</summary>
    T Get<T>(string section, string key, T defaultValue);

    Duration GetDuration(string section, string key, DurationJsonConverterType type, Duration defaultValue);

    string GetRaw(string section, string key, string defaultValue);
}

public sealed class OstrelSettings(ISettingsDatasource datasource, ISettingsValueConverterFactory converterFactory)
    : IOstrelSettings
{
    private readonly Dictionary<(string Section, string Key), object?> m_cache = [];

    public T Get<T>(string section, string key, T defaultValue)
    {
        if (!datasource.Has(section, key))
            return defaultValue;
        if (m_cache.TryGetValue((section, key), out var cached))
            return (T)cached!;

        var converter =
            converterFactory.Create<T>()
            ?? throw new NotSupportedException($"No converter reads a setting as {typeof(T).Name}.");
        var value = converter.Convert(datasource.Get(section, key));
        m_cache[(section, key)] = value;
        return value;
    }

    public Duration GetDuration(string section, string key, DurationJsonConverterType type, Duration defaultValue) =>
        datasource.Has(section, key) ? Duration.Of(Get(section, key, 0d), type) : defaultValue;

    public string GetRaw(string section, string key, string defaultValue) =>
        datasource.Has(section, key) ? datasource.Get(section, key) : defaultValue;
}
