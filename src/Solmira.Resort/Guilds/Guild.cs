using Corvane.Models.Enums;

namespace Solmira.Resort.Guilds;

/// <summary>A guild with its people, as it was last loaded.</summary>
/// <param name="GuildMembers">The join requests, which only the leader gets, and then the members.</param>
internal sealed record Guild(
    string Id,
    string Name,
    string Description,
    string VisualIdentification,
    string LeaderId,
    int MinLevel,
    GuildAccessPolicy AccessPolicy,
    List<GuildMember> GuildMembers
)
{
    public int MemberCount => GuildMembers.Count(entry => !entry.IsRequest);

    public GuildMember? Find(string playerId) => GuildMembers.Find(entry => entry.PlayerId == playerId);

    public void AddMembersRequest(IEnumerable<GuildMember> requests) => GuildMembers.InsertRange(0, requests);

    /// <summary>Turns a request into a member.</summary>
    public void AddMember(string memberId) => Find(memberId)?.IsRequest = false;

    public void RemoveMember(string memberId) => GuildMembers.Remove(Find(memberId)!);
}

/// <summary>A member of a guild, or a player who has asked to become one.</summary>
internal sealed class GuildMember(string playerId, string nickname, int playerLevel, bool isLeader, bool isRequest)
{
    public string PlayerId { get; } = playerId;
    public string Nickname { get; set; } = nickname;

    /// <summary>0 when it is not known.</summary>
    public int PlayerLevel { get; set; } = playerLevel;
    public bool IsLeader { get; } = isLeader;
    public bool IsRequest { get; set; } = isRequest;
    public string? AvatarKey { get; set; }
    public int ResortLevel { get; set; }
}

/// <summary>A row of a guild search.</summary>
internal sealed record GuildHub(
    string Id,
    string Name,
    string VisualIdentification,
    int MinLevel,
    GuildAccessPolicy AccessPolicy,
    int MembersCount
);
