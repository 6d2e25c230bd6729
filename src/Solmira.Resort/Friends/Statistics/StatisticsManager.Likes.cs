namespace Solmira.Resort.Friends.Statistics;

// The likes that may be given in a day, which ends at midnight UTC.
internal sealed partial class StatisticsManager
{
    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private int m_maxResortLikes;
    private int m_remainingResortLikes;
    private Routine? m_timer;

    public IReadOnlySet<string> PlayerIdsLiked => m_persistence.PlayerIdsLiked;

    /// <summary>Whether the visited resort has had its like for today.</summary>
    public bool HasLiked => PlayerIdsLiked.Contains(VisitedId);

    /// <summary>The showplace has a number in place of a player's id.</summary>
    private string VisitedId =>
        m_friendModeManager.FriendPlayerId is not "" and var playerId
            ? playerId
            : $"{m_friendModeManager.NpcSnapshotId}";

    public void SetRemainingLikesAmount()
    {
        m_maxResortLikes = m_settings.Get("", "max_likes_per_day", 1);
        CountRemainingLikes();
    }

    /// <summary>Of the resort that is visited, as of the last <see cref="SetRemainingLikesAmount"/>.</summary>
    public bool CanLike() =>
        m_remainingResortLikes >= 1
        && m_friendModeManager is { FriendPlayerId: not "" } or { NpcSnapshotId: >= 1 }
        && !HasLiked;

    /// <summary>One of the day's likes. The player's own save counts it, as nobody lives there to do so.</summary>
    public void LikeShowplace()
    {
        m_persistence.AddShowplaceLike();
        m_signalBus.Fire(new OnLikeFriendResortSignal(VisitedId));
    }

    public void OnLikeFriendResort(OnLikeFriendResortSignal signal)
    {
        m_persistence.AddLikedPlayerId(signal.PlayerID);
        m_persistence.SetLikeRewards(true);
        CountRemainingLikes();
        RearmTimer(m_timer is null);
    }

    public void OnFriendLikesReset() => m_persistence.ClearLikedPlayerIds();

    public void StartScheduledTimer(Action callback)
    {
        RemoveScheduledTimer();
        if (m_persistence.TimeToResetLikes is not { } resetTime)
            return;
        var seconds = (int)(resetTime - m_timeManager.UtcNow).TotalSeconds;
        m_timer = Coroutiner.DoCoroutine(WaitForFinish(callback, seconds));
        Log.Info($"Resort likes reset scheduled to {seconds} seconds from now.");
    }

    public void RemoveScheduledTimer()
    {
        m_timer?.Stop();
        m_timer = null;
    }

    private void CountRemainingLikes() => m_remainingResortLikes = m_maxResortLikes - PlayerIdsLiked.Count;

    private void RearmTimer(bool isDue)
    {
        if (isDue)
            StartScheduledTimer(OnFriendLikesReset);
    }

    private IEnumerator<Wait> WaitForFinish(Action callback, int seconds)
    {
        yield return Wait.Seconds(seconds);
        callback();
        m_timer = null;
    }
}
