using Corvane.Models.Entities;
using Corvane.SDK;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Events.Modules.Leaderboards;

/// <summary>
/// A contest held on the backend. From a target on, the player is on a board and every gain is sent; the final rank
/// picks the prize, which the result screen pays. In an offline event it only counts.
/// </summary>
internal sealed partial class LeaderboardEventModule(
    string instanceId,
    LeaderboardEventModuleData data,
    LeaderboardEventModulePersistence persistence
) : BaseEventModule<LeaderboardEventModuleData, LeaderboardEventModulePersistence>(instanceId, data, persistence)
{
    private const string SOURCE = "[LeaderboardEventModule]";

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly PlayerPersistenceManager m_playerPersistenceManager = null!;

    private bool m_isRunning;
    private bool m_isJoinPending;
    private bool m_isSavePending;
    private Routine? m_sendRoutine;

    /// <summary>By rising start rank.</summary>
    public List<LeaderboardGroup> LeaderboardGroups { get; } =
    [.. data.LeaderboardGroups.OrderBy(group => group.StartRank)];

    /// <summary>Whether the player is on the board. The backend is asked at each activation.</summary>
    public bool IsJoiningEvent { get; private set; }
    public long Progress => Persistence.Progress;
    public bool FinishedEvent => Persistence.FinishedEvent;
    public int RequirementTargetAmount => Data.RequirementTargetAmount;
    public override IItem EventItem => m_itemManager.GetItem(Data.ItemId);
    public override string ViewTabName => m_i18N.Get("events.modules.leaderboard.title");
    public override string Name => m_i18N.Get("modules.leaderboard.name");

    private static string? OwnId => CorvaneSDK.Player.Player?.PlayerId;

    /// <summary>Only of the dates: events are told of their end up to half a second later.</summary>
    private bool IsOver => !Event.DateRange.IsTimeInBetween(m_timeManager.UtcNow);

    private int? BackendId => Event.IsOnline && int.TryParse(Event.InstanceId, out var id) ? id : null;
    private string KeyPrefix => $"{Event.Data.Id}.{Event.InstanceId}";
    private string ScoreAttribute => $"{KeyPrefix}.{EventItem.Key}";
    private string LevelAttribute => $"{KeyPrefix}.current_level";

    public override void OnActivated()
    {
        m_isRunning = true;
        if (BackendId is { } id)
            CorvaneSDK.EventController.OnPlayerIsInTheEvent(id, answer => StartCounting(answer.IsJoin), OnFailure);
        else
            StartCounting(isJoined: false);

        // Joining again is harmless.
        void OnFailure(CorvaneError error)
        {
            LogFailure(error);
            StartCounting(isJoined: false);
        }
    }

    public override void OnDeactivated()
    {
        m_isRunning = false;
        m_signalBus.Unsubscribe<OnStorageAddItemSignal>(OnStorageAddItem);

        // One that is only kept away by the starter event goes on later.
        if (FinishedEvent)
            Log.Info($"{SOURCE}[OnDeactivated] is finished");
        else if (IsOver)
            FetchFinalRanks();
    }

    public override bool HasRewardToCollect() =>
        FinishedEvent
            ? m_isCorrectFinish && !Persistence.WasCollected && CalculateRewards() is not []
            : Persistence.NeedShowNotification;

    public override Reward[] CalculateRewards() => [.. GetRewardGroupByRank(OwnRank)];

    public override void CollectAllRemainingRewards()
    {
        if (IsJoiningEvent && BackendId is { } id)
            CorvaneSDK.EventPlayerController.LeaveEvent(id, _ => Log.Info($"Leaved leaderbord {Data.Id}"), OnJoinError);
        Persistence.SetToCollected();
    }

    /// <summary>The table's own list, which must not be changed.</summary>
    public List<Reward> GetRewardGroupByRank(int rank) =>
        LeaderboardGroups.FindLast(group => group.StartRank <= rank)?.Rewards ?? [];

    private static void LogFailure(CorvaneError error) => Log.Error($"{SOURCE} {error.Message}");

    private void StartCounting(bool isJoined)
    {
        IsJoiningEvent = isJoined;
        m_signalBus.Unsubscribe<OnStorageAddItemSignal>(OnStorageAddItem);
        if (!m_isRunning)
            return;
        m_signalBus.Subscribe<OnStorageAddItemSignal>(OnStorageAddItem);

        // The last gains may not have got through.
        if (isJoined)
            SendAttributes();
    }

    private void OnStorageAddItem(OnStorageAddItemSignal signal)
    {
        if (signal.Item.Id != Data.ItemId)
            return;
        Persistence.UpdateProgress(signal.Amount);
        if (IsJoiningEvent)
            m_sendRoutine ??= Coroutiner.DoCoroutine(DelaySendAtributes());
        else if (Progress >= RequirementTargetAmount && !m_isJoinPending && !IsOver && BackendId is { } id)
            Join(id);
    }

    private void Join(int id)
    {
        m_isJoinPending = true;
        Persistence.SetNeedShowNotification(true);
        CorvaneSDK.EventPlayerController.JoinEventAndLeaderboards(id, _ => OnJoinSuccess(), OnJoinError);
    }

    private void OnJoinSuccess()
    {
        (IsJoiningEvent, m_isJoinPending, m_isRefreshDue) = (true, false, true);
        SendAttributes();
        m_signalBus.Fire(new OnLeaderboardJoinSignal(Event.Data.Id, Event.InstanceId, Progress));
    }

    private void OnJoinError(CorvaneError error)
    {
        m_isJoinPending = false;
        LogFailure(error);
    }

    /// <summary>One send carries all that is gained until the last has been answered.</summary>
    private IEnumerator<Wait> DelaySendAtributes()
    {
        yield return Wait.Frame;
        yield return Wait.While(() => m_isSavePending);
        SendAttributes();
        m_sendRoutine = null;
    }

    private void SendAttributes()
    {
        m_isSavePending = true;
        m_playerPersistenceManager.SyncSaveAttributes(
            [Attribute(ScoreAttribute, Progress), Attribute(LevelAttribute, m_playerManager.CurrentLevel)],
            _ =>
            {
                (m_isSavePending, m_isRefreshDue) = (false, true);
                Log.Info($"{SOURCE} Successfully updated player score on the Corvane!");
            },
            error =>
            {
                m_isSavePending = false;
                Log.Error($"{SOURCE} Failed to update player score on the Corvane!\nMessage: {error.Message}");
            }
        );

        static AttributeItem Attribute(string name, double value) =>
            new()
            {
                PlayerId = OwnId,
                Name = name,
                Value = value,
            };
    }
}
