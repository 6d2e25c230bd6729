using Corvane.Models.Entities;
using Corvane.SDK;
using Solmira.Resort.Economy.Avatars;

namespace Solmira.Resort.Events.Modules.Leaderboards;

// Reading the board.
internal sealed partial class LeaderboardEventModule
{
    private const float RETRY_SECONDS = 20;
    private const int MOST_FAILURES = 4;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    private bool m_isRefreshDue = true;
    private DateTime m_lastRefresh;

    /// <summary>False if the backend had no board for the player when it was last asked.</summary>
    private bool m_isCorrectFinish = true;

    /// <summary>Of the last refresh in this run of the game, if there was one.</summary>
    public List<EventPlayerRank>? CurrentEventPlayerRanks { get; private set; }

    /// <inheritdoc cref="LeaderboardEventModulePersistence.EventPlayerRanks"/>
    public List<EventPlayerRank>? OldEventPlayerRanks => Persistence.EventPlayerRanks;

    /// <inheritdoc cref="GetPlayerRankByPlayerId"/>
    public int OwnRank => GetPlayerRankByPlayerId(OwnId);

    /// <summary>Among the saved ranks; 0 for a player who is not there.</summary>
    public int GetPlayerRankByPlayerId(string? playerId) =>
        OldEventPlayerRanks?.Find(row => row.PlayerId == playerId)?.Rank ?? 0;

    public bool NeedUpdate() =>
        m_isRefreshDue
        || m_lastRefresh.AddSeconds(m_settings.Get("", "seconds_for_the_next_update", 300f)) <= m_timeManager.UtcNow;

    /// <summary>Makes the latest ranks the saved ones, which those of the next refresh are compared with.</summary>
    public void UpdatePersistence()
    {
        if (Persistence.LatestPlayerRanks is { } ranks)
            Persistence.SetEventPlayerRanks(ranks);
    }

    /// <param name="callback">Also runs when the backend has no board for the player, which leaves the ranks as they were.</param>
    public void UpdateScoresByCorvane(Action<CorvaneError>? onError, Action? callback = null)
    {
        if (BackendId is { } id)
            CorvaneSDK.LeaderboardsController.GetLeaderboardsByEvent(
                id,
                answer => CorvaneGetEventLeaderboards(answer.Leaderboards, callback),
                onError
            );
        else
            CorvaneGetEventLeaderboards([], callback);
    }

    /// <summary>Equal scores share a rank, and a score that cannot be read still takes a place.</summary>
    public List<EventPlayerRank> Rank(IEnumerable<Score> scores)
    {
        List<EventPlayerRank> rows = [];
        var (previous, rank) = (long.MaxValue, 1);
        foreach (var (index, entry) in scores.OrderByDescending(FirstValueOf).Index())
        {
            if (entry.Attributes is null || !entry.Attributes.TryGetValue(ScoreAttribute, out var score))
            {
                Log.Warning(
                    $"Leaderboard Attribute Key Not found, maybe the instaceID is different: EventAttributeKey {ScoreAttribute}"
                );
                continue;
            }
            if (score < previous)
                (previous, rank) = ((long)score, index + 1);
            if (entry.Attributes.TryGetValue(LevelAttribute, out var level))
                rows.Add(new(entry.PlayerId, rank, previous, NameOf(entry), (int)level));
            else
                Log.Warning(
                    $"Leaderboard Attribute Level Key Not found, maybe the instaceID is different: EventLevelAttributeKey {LevelAttribute}"
                );
        }
        return rows;
    }

    private static double FirstValueOf(Score entry) =>
        entry.Attributes is { Count: > 0 } values ? values.First().Value : double.NegativeInfinity;

    private string? NameOf(Score entry) => entry.PlayerId == OwnId ? m_i18N.Get("word.you") : entry.Nickname;

    /// <summary>
    /// The prize depends on them, so it asks on until the backend has answered or refused. One that fails gets a few more
    /// tries: the prizes for milestones wait for this, too.
    /// </summary>
    private IEnumerator<Wait> FetchFinalRanks()
    {
        m_failure = null;
        yield return Ask(UpdateScoresByCorvane);
        var failures = 0;
        while (IsOutOfReach && (m_failure!.IsConnectionError || ++failures < MOST_FAILURES))
        {
            yield return Wait.Seconds(RETRY_SECONDS);
            yield return Ask(UpdateScoresByCorvane);
        }
        if (m_failure is null)
            UpdatePersistence();
        Persistence.SetFinishedEvent();
    }

    private void CorvaneGetEventLeaderboards(Leaderboard[]? boards, Action? callback)
    {
        if (boards?.FirstOrDefault(one => one.Name == Data.Id) is not { } board)
        {
            Log.Warning($"{SOURCE}[CorvaneGetEventLeaderboards][{KeyPrefix}] Leaderboards count is zero");
            m_isCorrectFinish = false;
            callback?.Invoke();
            return;
        }
        var rows = Rank(board.Scores ?? []);
        CorvaneSDK.AttributesController.GetManyAttributesByPlayers(
            answer => CompleteRefresh(rows, answer.Attributes, callback),
            error =>
            {
                LogFailure(error);
                CompleteRefresh(rows, [], callback);
            },
            rows.Select(row => row.PlayerId),
            ["avatar_id"]
        );
    }

    private void CompleteRefresh(List<EventPlayerRank> rows, AttributeItem[] avatars, Action? callback)
    {
        foreach (var attribute in avatars)
            if (m_avatarManager.GetProfileDataById((int)attribute.Value) is { } avatar)
                rows.Find(row => row.PlayerId == attribute.PlayerId)?.SetAvatarKey(avatar.Key);
        (CurrentEventPlayerRanks, m_lastRefresh) = (rows, m_timeManager.UtcNow);
        (m_isRefreshDue, m_isCorrectFinish) = (false, true);
        Persistence.SetLatestPlayerRanks(rows);
        Persistence.SetNeedShowNotification(false);
        callback?.Invoke();
    }
}
