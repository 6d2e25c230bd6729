namespace Solmira.Common.Core.Localization;

/// <summary>The language whose tables the game looks for first.</summary>
public static class DeviceLanguage
{
    private const string DEBUG_LANGUAGE_KEY = "debuger_language";

    /// <summary>The device's own, unless a tester has set another.</summary>
    public static string Chosen
    {
        get
        {
            var text = FennickPlayerPrefs.GetString(DEBUG_LANGUAGE_KEY);
            if (text == "")
                return Runtime.Current.Host.Language;
            if (!Enum.TryParse(text, out SystemLanguage language))
                Log.Error($"Could Not Parse Debbuger Language: {text}");
            return language.ToString();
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
