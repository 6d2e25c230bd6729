namespace Corvane.Models.DTO;

/// <summary>A guild without its members.</summary>
[method: JsonConstructor]
public sealed record GuildDTO(
    string? Id,
    string Name,
    string? Description,
    string? VisualIdentification,
    string LeaderId,
    int MinLevel,
    GuildAccessPolicy AccessPolicy
)
{
    /// <summary>A guild that is yet to be founded, and so has no id.</summary>
    public GuildDTO(
        string name,
        string? description,
        string? visualIdentification,
        string leaderId,
        int minLevel,
        GuildAccessPolicy accessPolicy
    )
        : this(null, name, description, visualIdentification, leaderId, minLevel, accessPolicy) { }
}

/// <summary>A row of a guild search.</summary>
public sealed record GuildHubDTO(
    string Id,
    string Name,
    string? VisualIdentification,
    int MinLevel,
    GuildAccessPolicy AccessPolicy,
    int MembersCount
);

/// <summary>A player waiting to be let into a guild.</summary>
public sealed record GuildJoinRequest(string PlayerId, string? Nickname, DateTime CreationDate);
