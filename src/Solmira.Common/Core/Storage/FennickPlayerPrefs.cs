using Solmira.Engine.Storage;

namespace Solmira.Common.Core.Storage;

/// <summary>
/// The game's one way to the device's preferences. It keeps an index of the keys that it has written, so that they can
/// be deleted together. The engine writes all changes at the end of their frame; there is nothing to flush.
/// </summary>
public static class FennickPlayerPrefs
{
    private const string COUNT = "player_prefs.count";
    private const string ELEMENT = "player_prefs.";
    private const string PLAYER_UNIQUE_IDENTIFIER_KEY = "fennick_player_unique_id";

    // Outside the index, so that it outlives a wipe. It goes into analytics and logs, and is no credential.
    private const string DEVICE_IDENTIFIER_KEY = "device_identifier";

    private static Preferences Store => Preferences.Current;
    private static UniqueId Cached => Runtime.Current.Get<UniqueId>();

    public static bool HasKey(string key) => Store.Has(key);

    public static string GetString(string key, string defaultValue = "") => Store.GetString(key, defaultValue);

    public static int GetInt(string key, int defaultValue = 0) => Store.GetInt(key, defaultValue);

    public static float GetFloat(string key, float defaultValue = 0) => Store.GetFloat(key, defaultValue);

    public static bool GetBool(string key, bool defaultValue = false) => GetInt(key, defaultValue ? 1 : 0) != 0;

    public static void Set(string key, string value) => Store.SetString(AddKeyIfNeeded(key), value);

    public static void Set(string key, int value) => Store.SetInt(AddKeyIfNeeded(key), value);

    public static void Set(string key, float value) => Store.SetFloat(AddKeyIfNeeded(key), value);

    public static void Set(string key, bool value) => Set(key, value ? 1 : 0);

    /// <returns>Whether the key was in the index.</returns>
    public static bool Delete(string key)
    {
        Store.Delete(key);
        var count = Store.GetInt(COUNT);
        for (var i = 0; i < count; i++)
        {
            if (Store.GetString(ELEMENT + i) != key)
                continue;
            Store.SetString(ELEMENT + i, Store.GetString(ELEMENT + (count - 1)));
            Store.SetInt(COUNT, count - 1);
            return true;
        }
        return false;
    }

    public static void DeleteAll()
    {
        for (int i = 0, count = Store.GetInt(COUNT); i < count; i++)
        {
            Store.Delete(Store.GetString(ELEMENT + i));
            Store.Delete(ELEMENT + i);
        }
        Store.Delete(COUNT);
    }

    /// <summary>All that <see cref="DeleteAll"/> would delete.</summary>
    public static Dictionary<string, string> GetAll() =>
        Enumerable
            .Range(0, Store.GetInt(COUNT))
            .Select(i => Store.GetString(ELEMENT + i))
            .Distinct()
            .ToDictionary(key => key, key => Store.GetString(key));

    public static string GetPlayerUniqueIdentifier()
    {
        if (Cached.Value == "")
            SetPlayerUniqueID(
                HasKey(PLAYER_UNIQUE_IDENTIFIER_KEY) ? GetString(PLAYER_UNIQUE_IDENTIFIER_KEY) : DeviceIdentifier()
            );
        return Cached.Value;
    }

    public static void SetPlayerUniqueID(string id) => Set(PLAYER_UNIQUE_IDENTIFIER_KEY, Cached.Value = id);

    private static string AddKeyIfNeeded(string key)
    {
        if (Store.Has(key))
            return key;
        var count = Store.GetInt(COUNT);
        Store.SetString(ELEMENT + count, key);
        Store.SetInt(COUNT, count + 1);
        return key;
    }

    private static string DeviceIdentifier()
    {
        if (!Store.Has(DEVICE_IDENTIFIER_KEY))
            Store.SetString(DEVICE_IDENTIFIER_KEY, Guid.NewGuid().ToString("N"));
        return Store.GetString(DEVICE_IDENTIFIER_KEY);
    }

    private sealed class UniqueId
    {
        public string Value { get; set; } = "";
    }
}
