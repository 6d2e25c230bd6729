using Corvane.Models.Entities;
using Corvane.Runtime;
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

    /// <summary>All that it asks of the backend, one request at a time. It ends with the scene.</summary>
    private Routine? m_exchange;
    private CorvaneError? m_failure;
    private bool m_hasGained;

    /// <summary>By rising start rank.</summary>
    public List<LeaderboardGroup> LeaderboardGroups { get; } =
    [.. data.LeaderboardGroups.OrderBy(group => group.StartRank)];

    /// <summary>Whether the player is on the board. The backend is asked at each activation.</summary>
    public bool IsJoiningEvent { get; private set; }

    /// <summary>Whether the latest request found no backend, or one that failed. Both may pass, unlike a refusal.</summary>
    public bool IsOutOfReach =>
        m_failure is { IsConnectionError: true } or { CorvaneErrorCode: CorvaneErrorCode.CRITICAL_ERROR };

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
        m_signalBus.Subscribe<OnStorageAddItemSignal>(OnStorageAddItem);
        if (BackendId is { } id)
            m_exchange = Coroutiner.DoCoroutine(Compete(id));
    }

    public override void OnDeactivated()
    {
        m_signalBus.Unsubscribe<OnStorageAddItemSignal>(OnStorageAddItem);
        m_exchange?.Stop();

        // One that is only kept away by the starter event goes on later.
        if (FinishedEvent)
            Log.Info($"{SOURCE}[OnDeactivated] is finished");
        else if (IsOver)
            m_exchange = Coroutiner.DoCoroutine(FetchFinalRanks());
    }

    public override bool HasRewardToCollect() =>
        FinishedEvent
            ? m_isCorrectFinish && !Persistence.WasCollected && CalculateRewards() is not []
            : Persistence.NeedShowNotification;

    public override Reward[] CalculateRewards() => [.. GetRewardGroupByRank(OwnRank)];

    public override void CollectAllRemainingRewards()
    {
        if (IsJoiningEvent && BackendId is { } id)
            CorvaneSDK.EventPlayerController.LeaveEvent(id, _ => Log.Info($"Leaved leaderbord {Data.Id}"), LogFailure);
        Persistence.SetToCollected();
    }

    /// <summary>The table's own list, which must not be changed.</summary>
    public List<Reward> GetRewardGroupByRank(int rank) =>
        LeaderboardGroups.FindLast(group => group.StartRank <= rank)?.Rewards ?? [];

    private static void LogFailure(CorvaneError error) => Log.Error($"{SOURCE} {error.Message}");

    private void OnStorageAddItem(OnStorageAddItemSignal signal)
    {
        if (signal.Item.Id != Data.ItemId)
            return;
        Persistence.UpdateProgress(signal.Amount);
        m_hasGained = true;
    }

    /// <summary>
    /// Puts the player on the board at the target, and from then on sends the total after each gain. It begins with that: the
    /// last gains may not have got through.
    /// </summary>
    private IEnumerator<Wait> Compete(int id)
    {
        // Without an answer, the player joins again, which is harmless.
        yield return Ask(
            (fail, succeed) =>
                CorvaneSDK.EventController.OnPlayerIsInTheEvent(
                    id,
                    answer =>
                    {
                        IsJoiningEvent = answer.IsJoin;
                        succeed();
                    },
                    fail
                )
        );
        while (!IsOver)
        {
            m_hasGained = false;
            if (!IsJoiningEvent && Progress >= RequirementTargetAmount)
                yield return Ask((fail, succeed) => Join(id, fail, succeed));
            if (IsJoiningEvent)
                yield return Ask(SendAttributes, "Failed to update player score on the Corvane!\nMessage: ");

            var retry = IsOutOfReach ? Time.Now + RETRY_SECONDS : double.PositiveInfinity;
            yield return Wait.Until(() => m_hasGained || Time.Now >= retry);
        }
    }

    /// <summary>Waits for the answer to a request. One that comes after the routine has ended changes nothing here.</summary>
    private Wait Ask(Action<Action<CorvaneError>, Action> request, string trouble = "")
    {
        return Wait.For(Steps());

        IEnumerator<Wait> Steps()
        {
            var (isAnswered, failure) = (false, (CorvaneError?)null);
            request(error => (isAnswered, failure) = (true, error), () => isAnswered = true);
            yield return Wait.Until(() => isAnswered);
            m_failure = failure;
            if (failure is not null)
                Log.Error($"{SOURCE} {trouble}{failure.Message}");
        }
    }

    private void Join(int id, Action<CorvaneError> onError, Action onSuccess)
    {
        Persistence.SetNeedShowNotification(true);
        CorvaneSDK.EventPlayerController.JoinEventAndLeaderboards(
            id,
            _ =>
            {
                (IsJoiningEvent, m_isRefreshDue) = (true, true);
                m_signalBus.Fire(new OnLeaderboardJoinSignal(Event.Data.Id, Event.InstanceId, Progress));
                onSuccess();
            },
            onError
        );
    }

    private void SendAttributes(Action<CorvaneError> onError, Action onSuccess)
    {
        m_playerPersistenceManager.SyncSaveAttributes(
            [Attribute(ScoreAttribute, Progress), Attribute(LevelAttribute, m_playerManager.CurrentLevel)],
            _ =>
            {
                m_isRefreshDue = true;
                Log.Info($"{SOURCE} Successfully updated player score on the Corvane!");
                onSuccess();
            },
            onError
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
