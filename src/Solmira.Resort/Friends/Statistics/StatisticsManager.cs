using Corvane.Models.Entities;
using Newtonsoft.Json.Linq;
using Solmira.Resort.Friends.Likes;
using Solmira.Resort.Loading;
using Solmira.Resort.Production;
using Solmira.Resort.Quests;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Friends.Statistics;

/// <summary>Counts what the player achieves, and knows the same of a visited one.</summary>
internal sealed partial class StatisticsManager : IOnLoadComplete, IOnFriendLoadComplete
{
    public const string LIKES_ATTRIBUTE_KEY = "likes_amount";

    [Inject]
    private readonly StatisticsPersistence m_persistence = null!;

    [Inject]
    private readonly FriendModeManager m_friendModeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly Dictionary<StatisticType, int> m_friendStatisticsData = [];
    private bool m_isSubscribed;

    public static string AttributeOf(StatisticType type) => type.ToString().ToLowerInvariant();

    public void OnLoadComplete()
    {
        if (m_isSubscribed)
            return;
        m_isSubscribed = true;
        if (m_friendModeManager.IsFriendMode)
        {
            m_signalBus.Subscribe<OnLikeFriendResortSignal>(OnLikeFriendResort);
            m_signalBus.Subscribe<OnLikeFriendResortSignal>(ShowOwnLike);
        }
        else
            SubscribeAtHome();
        while (m_friendModeManager.LateLikes.TryDequeue(out var playerId))
            OnLikeFriendResort(new(playerId));
        StartScheduledTimer(OnFriendLikesReset);
    }

    /// <summary>Of whoever's resort is shown.</summary>
    public int GetStatisticsByType(StatisticType type) =>
        (m_friendModeManager.IsFriendMode ? m_friendStatisticsData : m_persistence.StatisticsData).GetValueOrDefault(
            type
        );

    public void AddStatistics(StatisticType type) => m_persistence.AddStatistic(type);

    public void LoadFriendStatistics(
        IEnumerable<AttributeItem> attributeItems,
        IReadOnlyList<StatisticType> statisticTypes
    )
    {
        foreach (var item in attributeItems)
        foreach (var type in statisticTypes)
            if (AttributeOf(type).Contains(item.Name) && m_friendStatisticsData.TryAdd(type, (int)item.Value))
                break;
    }

    /// <summary>Of somebody without an account, whose save tells all.</summary>
    public void LoadFriendStatistics(ILocalDataSaver visitedSave)
    {
        var counters = JObject.Parse(visitedSave.GetString(nameof(StatisticsPersistence), "{}"))["m_statisticsData"];
        foreach (var type in Enum.GetValues<StatisticType>())
            m_friendStatisticsData[type] = (int?)counters?[$"{type}"] ?? 0;
        m_friendStatisticsData[StatisticType.LIKES_AMOUNT] += m_persistence.ShowplaceLikes;
    }

    private void SubscribeAtHome()
    {
        m_signalBus.Subscribe<OnApplicationFocusSignal>(signal => RearmTimer(signal.Focus));
        m_signalBus.Subscribe<OnApplicationPauseSignal>(signal => RearmTimer(!signal.Paused));
        m_signalBus.Subscribe<OnTradeDealFinishedSignal>(OnTradeDealFinished);
        Count<OnCargoShipCompleteSignal>(StatisticType.CARGO_SHIP_SENT);
        Count<OnJobDoneAutomaticallySignal>(StatisticType.PRODUCTS_PRODUCED);
        Count<OnSpeedUpProductSignal>(StatisticType.PRODUCTS_PRODUCED);
        Count<OnCompleteQuest>(StatisticType.QUESTS_COMPLETED);
        Count<OnLikeReceivedSignal>(StatisticType.LIKES_AMOUNT);
    }

    /// <summary>The visited resort's count was asked for on arrival.</summary>
    private void ShowOwnLike() =>
        m_friendStatisticsData[StatisticType.LIKES_AMOUNT] = GetStatisticsByType(StatisticType.LIKES_AMOUNT) + 1;

    // An event's end also finishes deals, which nobody has made.
    private void OnTradeDealFinished(OnTradeDealFinishedSignal signal)
    {
        if (signal.WasCompleted)
            AddStatistics(StatisticType.DEALS_MADE_TP);
    }

    private void Count<TSignal>(StatisticType type)
        where TSignal : class => m_signalBus.Subscribe<TSignal>(() => AddStatistics(type));
}

internal sealed class StatisticsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<StatisticsManager>();
        container.Bind<StatisticsPersistence>();
    }
}
