using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Levels;

[StoredAs("PlayerDataPersisted")]
internal sealed class PlayerDataPersisted
{
    [JsonProperty]
    public int m_currentLevel = 1;

    /// <summary>The level's total when the held experience was last measured, so that a changed table can rescale it.</summary>
    [JsonProperty]
    public int m_currentLevelXp;

    /// <summary>Held inside the current level.</summary>
    [JsonProperty]
    public int m_currentXp;

    /// <summary>The share of the level that is reached; it counts only while <see cref="m_currentLevelXp"/> is 0.</summary>
    [JsonProperty]
    public float m_currentProgression;

    [JsonProperty]
    public bool m_facebookRewardCollected;

    [JsonProperty]
    public DateTime m_lastTimeAskedReview;

    [JsonProperty]
    public string? m_lastVersionAskedReview = null;

    /// <summary>In this run.</summary>
    public int m_reviewAskedCount;
}

/// <summary>The player's level and experience, and what they have been asked or given once.</summary>
[StoredAs("PlayerPersistence")]
internal sealed class PlayerPersistence : BasePersistable<PlayerPersistence>, IPlayerLevel
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly PlayerDataPersisted m_playerDataPersisted = new();

    public int CurrentPlayerLevel => Level.Within(m_playerDataPersisted.m_currentLevel);
    public int CurrentLevelXp => m_playerDataPersisted.m_currentLevelXp;
    public int CurrentPlayerXp => m_playerDataPersisted.m_currentXp;
    public float CurrentPlayerProgression => m_playerDataPersisted.m_currentProgression;
    public bool FacebookRewardCollected => m_playerDataPersisted.m_facebookRewardCollected;
    public int ReviewAskedCount => m_playerDataPersisted.m_reviewAskedCount;
    public DateTime LastTimeAskedReview => m_playerDataPersisted.m_lastTimeAskedReview;

    public void UpdatePlayerLevel(int level) => (m_playerDataPersisted.m_currentLevel, IsDirty) = (level, true);

    public void UpdatePlayerXp(int xp) => (m_playerDataPersisted.m_currentXp, IsDirty) = (xp, true);

    public void UpdatePlayerLevelXp(int levelXp)
    {
        IsDirty |= levelXp != CurrentLevelXp;
        m_playerDataPersisted.m_currentLevelXp = levelXp;
    }

    public void UpdatePlayerProgression(float progression) =>
        (m_playerDataPersisted.m_currentProgression, IsDirty) = (progression, true);

    public void UpdateFacebookReward(bool isCollected) =>
        (m_playerDataPersisted.m_facebookRewardCollected, IsDirty) = (isCollected, true);

    public void IncreaseReviewAskedTimes() =>
        (m_playerDataPersisted.m_reviewAskedCount, IsDirty) = (ReviewAskedCount + 1, true);

    public void SetLastAskedReviewTime(ITimeManager timeManager) =>
        (m_playerDataPersisted.m_lastTimeAskedReview, IsDirty) = (timeManager.UtcNow, true);
}
