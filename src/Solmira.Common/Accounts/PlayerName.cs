using Corvane.SDK;

namespace Solmira.Common.Accounts;

/// <summary>
/// What the player is called everywhere, which is the account's nickname. The device has a copy, for an account that has
/// lost it.
/// </summary>
public static class PlayerName
{
    private const string PLAYER_NAME_PERSISTENCE_KEY = "player_selected_name";
    private const string DEFAULT_PLAYER_NAME = "PLAYERNAME_";

    /// <summary>Where earlier versions kept the copy. The other key then had a name that only the map showed.</summary>
    private const string FORMER_KEY = "nickname";

    public static string Current =>
        CorvaneSDK.Player.Player?.Nickname is { Length: > 0 } nickname ? nickname : OnDevice(DEFAULT_PLAYER_NAME);

    public static int Shortest(IOstrelSettings settings) => settings.Get("General", "min_nickname_characters", 3);

    public static int Longest(IOstrelSettings settings) => settings.Get("General", "max_nickname_characters", 20);

    public static string OnDevice(string defaultName) =>
        FennickPlayerPrefs.GetString(PLAYER_NAME_PERSISTENCE_KEY) is var name && !string.IsNullOrWhiteSpace(name)
            ? name
            : FennickPlayerPrefs.GetString(FORMER_KEY, defaultName);

    public static void KeepOnDevice(string name) => FennickPlayerPrefs.Set(PLAYER_NAME_PERSISTENCE_KEY, name);

    /// <summary>Runs one of the two callbacks, once the backend has answered.</summary>
    public static void Change(string name, Action? onSuccess, Action? onFailure)
    {
        KeepOnDevice(name);
        CorvaneSDK.Player.UpdateNickname(name, _ => onSuccess?.Invoke(), _ => PutBack());

        void PutBack()
        {
            KeepOnDevice(Current);
            onFailure?.Invoke();
        }
    }
}
