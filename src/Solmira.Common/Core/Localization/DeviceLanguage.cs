namespace Solmira.Common.Core.Localization;

/// <summary>The language whose tables the game looks for first.</summary>
public static class DeviceLanguage
{
    public const string DEBUG_LANGUAGE_KEY = "debuger_language";

    /// <summary>The device's own, unless a tester has set another.</summary>
    public static string Chosen
    {
        get
        {
            var text = FennickPlayerPrefs.GetString(DEBUG_LANGUAGE_KEY);
            if (text == "")
                return Runtime.Current.Host.Language;
            if (Enum.TryParse(text, out SystemLanguage language) && Enum.IsDefined(language))
                return language.ToString();
            Log.Error($"Could Not Parse Debbuger Language: {text}");
            return Runtime.Current.Host.Language;
        }
    }

    private enum SystemLanguage
    {
        English,
        Chinese,
        Dutch,
        French,
        German,
        Italian,
        Japanese,
        Korean,
        Polish,
        Portuguese,
        Russian,
        Spanish,
        Turkish,
    }
}
