using Newtonsoft.Json;

namespace Solmira.Resort.Friends.Statistics;

/// <summary>The names are saved, and in lower case they name the backend's attributes.</summary>
[StoredAs("StatisticType")]
internal enum StatisticType
{
    DEALS_MADE_TP,
    CARGO_SHIP_SENT,
    STRAIN_HARVESTED,
    WATERS_APPLIED,
    PRODUCTS_PRODUCED,
    QUESTS_COMPLETED,
    LIKES_AMOUNT,
}

/// <summary>The player's counters and the likes that they have given today. It is their own even during a visit.</summary>
[StoredAs("StatisticsPersistence")]
internal sealed class StatisticsPersistence : BasePersistable<StatisticsPersistence>
{
    [Inject("PlayerLocalDataSaver")]
    private readonly ILocalDataSaver m_playerDataSaver = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly OrderedDictionary<StatisticType, int> m_statisticsData = [];

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<string> m_playerIdsLiked = [];

    public IReadOnlyDictionary<StatisticType, int> StatisticsData => m_statisticsData;
    public IReadOnlySet<string> PlayerIdsLiked => m_playerIdsLiked;

    /// <summary>Null while no like is counted.</summary>
    [JsonProperty("m_timeToResetLikes")]
    public DateTime? TimeToResetLikes { get; private set; }

    [JsonProperty("hasPendingRewards")]
    public bool HasPendingRewards { get; private set; }

    /// <summary>The player's likes for the showplace, where nobody lives to count them.</summary>
    [JsonProperty("m_showplaceLikes")]
    public int ShowplaceLikes { get; private set; }

    protected override ILocalDataSaver LocalDataSaver => m_playerDataSaver;

    public void AddStatistic(StatisticType type) => SetStatistic(type, StatisticsData.GetValueOrDefault(type) + 1);

    public void SetStatistic(StatisticType type, int amount) => (m_statisticsData[type], IsDirty) = (amount, true);

    public void AddLikedPlayerId(string playerId)
    {
        if (playerId == "")
            return;
        if (!m_playerIdsLiked.Add(playerId))
        {
            Log.Warning($"Player id already liked. ID: {playerId}");
            return;
        }
        TimeToResetLikes ??= m_timeManager.UtcNow.Date.AddDays(1);
        SaveAtOnce();
    }

    public void AddShowplaceLike() => (ShowplaceLikes, IsDirty) = (ShowplaceLikes + 1, true);

    /// <summary>They are owed from a visit on, and paid at home, where the note must be saved with what they bring.</summary>
    public void SetLikeRewards(bool status)
    {
        (HasPendingRewards, IsDirty) = (status, true);
        if (status)
            SaveAtOnce();
    }

    public void ClearLikedPlayerIds()
    {
        m_playerIdsLiked.Clear();
        (TimeToResetLikes, IsDirty) = (null, true);
    }

    // The saver is idle during a visit. At home it finds that the backend's copy differs, and sends this one.
    private void SaveAtOnce()
    {
        IsDirty = true;
        Save();
    }
}
