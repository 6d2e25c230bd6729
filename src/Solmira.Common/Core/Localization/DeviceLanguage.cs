namespace Solmira.Common.Core.Localization;

/// <summary>The language whose tables the game looks for first.</summary>
public static class DeviceLanguage
{
    public const string DEBUG_LANGUAGE_KEY = "debuger_language";

    /// <summary>The device's own, unless a tester has set another.</summary>
    public static SystemLanguage Chosen
    {
        get
        {
            var text = FennickPlayerPrefs.GetString(DEBUG_LANGUAGE_KEY);
            if (TryParse(text, out var language))
                return language;
            if (text != "")
                Log.Error($"Could Not Parse Debbuger Language: {text}");
            return TryParse(Runtime.Current.Host.Language, out var own) ? own : SystemLanguage.Unknown;
        }
    }

    /// <summary>Reads a language's exact name, or its number.</summary>
    public static bool TryParse(string text, out SystemLanguage language) =>
        Enum.TryParse(text, out language) && Enum.IsDefined(language);
}

/// <summary>The languages that a device can be set to.</summary>
public enum SystemLanguage
{
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    Unknown,
}
