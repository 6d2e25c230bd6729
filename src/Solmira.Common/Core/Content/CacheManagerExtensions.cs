/*
 * Finds a table in two steps: latest.txt in the content folder names the version's folder, and the
 * JSON file is then sought below that. The public methods choose the folder, the subfolder and the
 * word for the warning, and leave the rest to TryGetLatest. The one for localization also sets the
 * current language.
 */
using System.Diagnostics.CodeAnalysis;

namespace Solmira.Common.Core.Content;

/// <summary>Reads the current version of the downloaded tables and texts. A missing file leaves the result as it was.</summary>
public static class CacheManagerExtensions
{
    public const string GAME_DATA_FOLDER = "content/game_data";
    public const string LOCALIZATION_FOLDER = "content/localization";

    /// <summary>In each content folder, the file that holds the name of the current version's folder.</summary>
    public const string LATEST_FILE = "latest.txt";
    public const string DEFAULT_LANGUAGE = "English";

    extension(ICacheManager cache)
    {
        public bool TryGetLatestGameData<T>(string name, [NotNullWhen(true)] ref T result) =>
            cache.TryGetLatest("game", GAME_DATA_FOLDER, name, ref result);

        public bool TryGetLatestLocalizationData<T>(string language, [NotNullWhen(true)] ref T result)
        {
            var found = cache.TryGetLatest("localization", LOCALIZATION_FOLDER, language, ref result);
            // If nothing is found the language becomes English, which fits the texts only if the
            // caller passed English ones in result.
            I18N.CurrentLocalization = found ? language : DEFAULT_LANGUAGE;
            return found;
        }

        public bool TryGetLatestDialogueData<T>(string language, [NotNullWhen(true)] ref T result) =>
            cache.TryGetLatest("dialog", LOCALIZATION_FOLDER, $"dialogues/{language}", ref result);

        public bool TryGetLatestHelperMessageData<T>(string language, [NotNullWhen(true)] ref T result) =>
            cache.TryGetLatest("dialog", LOCALIZATION_FOLDER, $"helper/{language}", ref result);

        private bool TryGetLatest<T>(string kind, string folder, string name, [NotNullWhen(true)] ref T result)
        {
            // If latest.txt holds "7", the game table "items" is sought at
            // content/game_data/7/items.json. The text is used untrimmed, so the file must hold
            // the name alone.
            var path = $"{folder}/{cache.GetText($"{folder}/{LATEST_FILE}").Obj}/{name}.json";
            // A file that parses to null counts as not found.
            if (cache.Exists(path) && cache.GetData<T>(path).Obj is { } table)
            {
                result = table;
                return true;
            }
            Log.Warning($"Could not found {kind} data with key '{path}'.");
            return false;
        }
    }
}
