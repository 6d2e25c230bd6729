using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Avatars;

/// <summary>The avatars that the player owns, those they have looked at, and the one in use.</summary>
[StoredAs("ProfileAvatarPersistence")]
internal sealed class ProfileAvatarPersistence : BasePersistable<ProfileAvatarPersistence>
{
    public const string DEFAULT_AVATAR_KEY = "male_profile";

    [JsonProperty("avatar_key", NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<string> m_avatarKeys = [];

    [JsonProperty("is_viewed", NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<string> m_isVieweds = [];

    [JsonProperty("player_avatar")]
    private string? m_playerAvatar;

    /// <summary>The backend shows it to other players as the attribute "avatar_id".</summary>
    [JsonProperty]
    private int m_playerAvatarID;

    public string GetPlayerAvatarKey() => string.IsNullOrEmpty(m_playerAvatar) ? DEFAULT_AVATAR_KEY : m_playerAvatar;

    public IReadOnlyList<string> GetPlayerAvatars() => m_avatarKeys;

    public bool PlayerHasTheAvatar(string key) => m_avatarKeys.Contains(key);

    public bool IsAvatarViewed(string key) => m_isVieweds.Contains(key);

    public void AddNewProfileAvatar(string key) => AddOnce(m_avatarKeys, key);

    public void AddViewedProfile(string key) => AddOnce(m_isVieweds, key);

    public void SetPlayerAvatar(ProfileAvatarData row)
    {
        if (row.Key != m_playerAvatar)
            (m_playerAvatar, m_playerAvatarID, IsDirty) = (row.Key, row.ID, true);
    }

    private void AddOnce(List<string> keys, string key)
    {
        if (keys.Contains(key))
            return;
        keys.Add(key);
        IsDirty = true;
    }
}
