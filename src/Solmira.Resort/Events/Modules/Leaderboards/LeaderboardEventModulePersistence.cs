using Newtonsoft.Json;

namespace Solmira.Resort.Events.Modules.Leaderboards;

/// <summary>A row of a board. A saved one has only the player and the rank.</summary>
[StoredAs("EventPlayerRank")]
[JsonObject(MemberSerialization.OptIn)]
internal sealed class EventPlayerRank()
{
    public EventPlayerRank(string playerId, int rank, long score, string? nickname, int playerLevel)
        : this() =>
        (PlayerId, Rank, Score, Nickname, PlayerLevel) = (playerId, rank, score, nickname ?? "", playerLevel);

    [JsonProperty("player_id")]
    public string PlayerId { get; private set; } = "";

    [JsonProperty("rank")]
    public int Rank { get; private set; }

    public long Score { get; }

    /// <summary>Another player wrote it, so it is shown literally.</summary>
    public string Nickname { get; } = "";
    public int PlayerLevel { get; }
    public string? AvatarKey { get; private set; }

    public void SetAvatarKey(string key) => AvatarKey = key;
}

[StoredAs("LeaderboardEventModulePersistence")]
internal sealed class LeaderboardEventModulePersistence : BaseEventModulePersistence
{
    [JsonProperty("progress")]
    public long Progress { get; private set; }

    /// <summary>The player has joined, and has not seen the board since.</summary>
    [JsonProperty("need_show_notification")]
    public bool NeedShowNotification { get; private set; }

    [JsonProperty("was_collected")]
    public bool WasCollected { get; private set; }

    /// <summary>The final ranks have been fetched, or were refused.</summary>
    [JsonProperty("finished_event")]
    public bool FinishedEvent { get; private set; }

    /// <summary>Those of the refresh before the latest while the event runs, and the final ones afterwards.</summary>
    [JsonProperty("event_player_ranks", NullValueHandling = NullValueHandling.Ignore)]
    public List<EventPlayerRank>? EventPlayerRanks { get; private set; }

    /// <summary>Those of the latest refresh, so that the first one after a restart has something to be compared with.</summary>
    [JsonProperty("latest_player_ranks", NullValueHandling = NullValueHandling.Ignore)]
    public List<EventPlayerRank>? LatestPlayerRanks { get; private set; }

    public void UpdateProgress(long quantity)
    {
        Progress += quantity;
        MakeDirty();
    }

    public void SetEventPlayerRanks(List<EventPlayerRank> ranks)
    {
        EventPlayerRanks = ranks;
        MakeDirty();
    }

    public void SetLatestPlayerRanks(List<EventPlayerRank> ranks)
    {
        LatestPlayerRanks = ranks;
        MakeDirty();
    }

    public void SetToCollected()
    {
        WasCollected = true;
        MakeDirty();
    }

    public void SetFinishedEvent()
    {
        FinishedEvent = true;
        MakeDirty();
    }

    public void SetNeedShowNotification(bool isNeeded)
    {
        NeedShowNotification = isNeeded;
        MakeDirty();
    }
}
