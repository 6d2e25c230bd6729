using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Economy.Avatars;

/// <summary>The catalogue of profile pictures.</summary>
internal sealed class ProfileAvatarManager
{
    [Inject]
    private readonly ProfileAvatarPersistence m_persistence = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    public List<ProfileAvatarData> ProfileAvatarDatas { get; private set; } = [];
    public string PlayerAvatarKey => m_persistence.GetPlayerAvatarKey();

    public void Init(List<ProfileAvatarData> rows)
    {
        ProfileAvatarDatas = rows;
        foreach (var row in rows.Where(row => row.IsUnlocked))
            m_persistence.AddNewProfileAvatar(row.Key);
    }

    public ProfileAvatarData? GetProfileDataByKey(string key) => Find(row => row.Key == key, $"key: {key}");

    public ProfileAvatarData? GetProfileDataById(int id) => Find(row => row.ID == id, $"id: {id}");

    /// <summary>Whether the profile shows its dot.</summary>
    public bool HasNotification() => ProfileAvatarDatas.Exists(IsNews);

    public bool IsNews(ProfileAvatarData row)
    {
        var isOwned = m_persistence.PlayerHasTheAvatar(row.Key);
        if (m_eventManager.IsCurrentEvent(row.EventID))
            return !isOwned;
        return !m_persistence.IsAvatarViewed(row.Key) && (isOwned || !string.IsNullOrEmpty(row.ItemRequirementKey));
    }

    private ProfileAvatarData? Find(Predicate<ProfileAvatarData> match, string what)
    {
        var row = ProfileAvatarDatas.Find(match);
        if (row is null)
            Log.Warning($"Cannot find ProfileAvatarData using {what}");
        return row;
    }
}
