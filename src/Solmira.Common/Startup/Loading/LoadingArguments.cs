using System.Text.RegularExpressions;

namespace Solmira.Common.Startup.Loading;

/// <summary>One configured argument: an int, a float, a bool or a string.</summary>
public sealed record KeyValueVariable(string Key, object Value);

/// <summary>The values that all loading steps share. A string may name another argument as "%name%".</summary>
public sealed partial class LoadingArguments
{
    private readonly Dictionary<string, int> m_ints = [];
    private readonly Dictionary<string, float> m_floats = [];
    private readonly Dictionary<string, bool> m_bools = [];
    private readonly OrderedDictionary<string, string> m_strings = [];

    /// <summary>Of two variables with the same key and type the first counts.</summary>
    public LoadingArguments(IEnumerable<KeyValueVariable> variables)
    {
        foreach (var (key, value) in variables)
            _ = value switch
            {
                int number => m_ints.TryAdd(key, number),
                float number => m_floats.TryAdd(key, number),
                bool flag => m_bools.TryAdd(key, flag),
                _ => m_strings.TryAdd(key, (string)value),
            };
        Refresh();
    }

    public bool HasInt(string key) => m_ints.ContainsKey(key);

    public bool HasFloat(string key) => m_floats.ContainsKey(key);

    public bool HasBool(string key) => m_bools.ContainsKey(key);

    public bool HasString(string key) => m_strings.ContainsKey(key);

    public int GetInt(string key) => m_ints[key];

    public float GetFloat(string key) => m_floats[key];

    public bool GetBool(string key) => m_bools[key];

    public string GetString(string key) => m_strings[key];

    /// <summary>An argument of any type as text.</summary>
    public string Get(string key, string defaultValue) =>
        HasString(key) ? GetString(key)
        : HasBool(key) ? $"{GetBool(key)}"
        : HasFloat(key) ? $"{GetFloat(key)}"
        : HasInt(key) ? $"{GetInt(key)}"
        : defaultValue;

    public void SetBool(string key, bool value) => m_bools[key] = value;

    public void SetString(string key, string value) => m_strings[key] = value;

    /// <summary>Expands the placeholders of every string once and for good. Unknown names stay for a later call.</summary>
    public void Refresh()
    {
        for (var i = 0; i < m_strings.Count; i++)
            m_strings.SetAt(i, FormatStringValue(m_strings.GetAt(i).Value));
    }

    [GeneratedRegex("%(?<name>[^%]*)(?<close>%)?")]
    private static partial Regex Placeholder { get; }

    private string FormatStringValue(string value) =>
        Placeholder.Replace(
            value,
            match =>
                match.Groups["close"].Success
                    ? Get(match.Groups["name"].Value, match.Value)
                    : match.Groups["name"].Value
        );
}
