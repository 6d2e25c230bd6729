using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Levels;

[StoredAs("ResortLevelPersistence")]
internal sealed class ResortLevelPersistence : BasePersistable<ResortLevelPersistence>
{
    /// <summary>0 until the first level-up.</summary>
    [JsonProperty]
    private int m_currentResortLevel;

    [JsonProperty]
    private int m_currentAppealXp;

    public int CurrentResortLevel
    {
        get => Level.Within(m_currentResortLevel);
        set => (m_currentResortLevel, IsDirty) = (value, true);
    }

    /// <summary>Not the appeal in use, which is counted from the map at every load.</summary>
    public int CurrentAppealXp
    {
        get => m_currentAppealXp;
        set => (m_currentAppealXp, IsDirty) = (value, true);
    }

    /// <summary>The levels whose rewards wait for their screen, the oldest first.</summary>
    [JsonProperty("m_levelsToCollectRewards", NullValueHandling = NullValueHandling.Ignore)]
    public Queue<int> LevelsToCollectRewards { get; private set; } = [];
}
