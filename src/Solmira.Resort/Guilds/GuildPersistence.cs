using Newtonsoft.Json;

namespace Solmira.Resort.Guilds;

internal interface IGuildPersistence
{
    /// <summary>Null or empty without a guild.</summary>
    string? GuildId { get; }
    bool IsLeader { get; }

    /// <summary>The requests that the leader has been shown, to tell new ones from them.</summary>
    IReadOnlyList<string> PlayersIdJoinRequests { get; }

    /// <summary>When this game first knew of the membership.</summary>
    DateTime JoinDate { get; }

    void SetGuildId(string guildId, DateTime date);

    void SetIsLeader(bool isLeader);

    void SetPlayerIdJoinRequest(IEnumerable<string> playersIdJoinRequests);
}

[StoredAs("GuildPersistence")]
internal sealed class GuildPersistence : BasePersistable<GuildPersistence>, IGuildPersistence
{
    [JsonProperty("players_id_join_requests")]
    private List<string> m_playersIdJoinRequests = [];

    [JsonProperty("guild_id")]
    public string? GuildId { get; private set; }

    [JsonProperty("is_leader")]
    public bool IsLeader { get; private set; }

    [JsonProperty("join_date")]
    public DateTime JoinDate { get; private set; }

    public IReadOnlyList<string> PlayersIdJoinRequests => m_playersIdJoinRequests;

    public void SetGuildId(string guildId, DateTime date) => (GuildId, JoinDate, IsDirty) = (guildId, date, true);

    public void SetIsLeader(bool isLeader) => (IsLeader, IsDirty) = (isLeader, true);

    public void SetPlayerIdJoinRequest(IEnumerable<string> playersIdJoinRequests) =>
        (m_playersIdJoinRequests, IsDirty) = ([.. playersIdJoinRequests], true);
}
