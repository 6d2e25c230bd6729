using System.Globalization;

namespace Solmira.Common.Core.Localization;

/// <summary>Turns keys into the player's texts: the device's language first, then the default one.</summary>
public sealed class I18N
{
    private IReadOnlyDictionary<string, string> m_systemLanguageTranslations = new Dictionary<string, string>();
    private IReadOnlyDictionary<string, string> m_defaultLanguageTranslations = new Dictionary<string, string>();
    private readonly Dictionary<string, int> m_turns = [];

    /// <summary>The language whose texts were last found; empty until then.</summary>
    public static string CurrentLocalization
    {
        get => Runtime.Current.Get<Language>().Name;
        set => Runtime.Current.Get<Language>().Name = value;
    }

    public void Set(
        IReadOnlyDictionary<string, string> systemLanguageLocalization,
        IReadOnlyDictionary<string, string> defaultLanguageLocalization
    )
    {
        ArgumentNullException.ThrowIfNull(systemLanguageLocalization);
        ArgumentNullException.ThrowIfNull(defaultLanguageLocalization);
        m_systemLanguageTranslations = systemLanguageLocalization;
        m_defaultLanguageTranslations = defaultLanguageLocalization;
    }

    /// <summary>The key's text with "{0}", "{1}" ... filled in, or the normalised key if it has none.</summary>
    public string Get(string key, params ReadOnlySpan<object?> parameters)
    {
        key = Normalize(key);
        if (
            !m_systemLanguageTranslations.TryGetValue(key, out var text)
            && !m_defaultLanguageTranslations.TryGetValue(key, out text)
        )
            return key;
        return parameters.IsEmpty ? text : string.Format(Figures.Instance, text, parameters);
    }

    public bool Has(string key) => Get(key) != Normalize(key);

    public string GetOrDefault(string key, string defaultValue, params ReadOnlySpan<object?> parameters) =>
        Has(key) ? Get(key, parameters) : defaultValue;

    /// <summary>The key's texts in turn, whose others are "KEY.2", "KEY.3" and so on; empty if it has none.</summary>
    public string GetAny(string key)
    {
        List<string> texts = [GetOrDefault(key, "")];
        while (Has($"{key}.{texts.Count + 1}"))
            texts.Add(Get($"{key}.{texts.Count + 1}"));

        // Short visits would otherwise all begin with the same texts.
        if (!m_turns.TryGetValue(key, out var turn))
            turn = Rng.Range(0, texts.Count);
        m_turns[key] = turn + 1;
        return texts[turn % texts.Count];
    }

    private static string Normalize(string key) => key.ToLowerInvariant().Replace(' ', '_');

    /// <summary>Writes whole numbers as the rest of the game does: "1,250".</summary>
    private sealed class Figures : IFormatProvider, ICustomFormatter
    {
        public static Figures Instance { get; } = new();

        public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : null;

        public string Format(string? format, object? arg, IFormatProvider? formatProvider) =>
            arg is IFormattable value
                ? value.ToString(format ?? (arg is int or long ? "N0" : null), CultureInfo.InvariantCulture)
                : $"{arg}";
    }

    private sealed class Language
    {
        public string Name { get; set; } = "";
    }
}
