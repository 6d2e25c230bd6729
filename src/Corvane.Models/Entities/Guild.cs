/*
 * Holds a stored guild, its conversions to and from the transfer record, and the checked ways to
 * change it. Stored values enter through the primary constructor, while founding a guild goes
 * through the shorter one, which makes the id and the group key itself. The Modify methods change
 * the guild in place and save nothing.
 */
namespace Corvane.Models.Entities;

/// <summary>A guild as the backend stores it.</summary>
[method: JsonConstructor]
public sealed class Guild(
    string id,
    string name,
    string? description,
    string? visualIdentification,
    string leaderId,
    string groupKey,
    int minLevel,
    GuildAccessPolicy accessPolicy,
    Group? group
)
{
    /// <summary>A new guild, whose fresh id is also the key of its group.</summary>
    public Guild(
        string name,
        string? description,
        string? visualIdentification,
        string leaderId,
        int minLevel,
        GuildAccessPolicy accessPolicy
    )
        : this(
            Guid.NewGuid().ToString(),
            name,
            description,
            visualIdentification,
            leaderId,
            "",
            minLevel,
            accessPolicy,
            null
        ) => GroupKey = Id;

    public string Id { get; set; } = id;
    public string Name { get; set; } = name;
    public string? Description { get; private set; } = description;
    public string? VisualIdentification { get; private set; } = visualIdentification;
    public string LeaderId { get; set; } = leaderId;
    /// <summary>
    /// The founding constructor passes "" first and copies Id in its body, since an instance's own
    /// members can't be read in a this(...) call.
    /// </summary>
    public string GroupKey { get; set; } = groupKey;
    public int MinLevel { get; set; } = minLevel;
    public GuildAccessPolicy AccessPolicy { get; set; } = accessPolicy;
    public Group? Group { get; set; } = group;
    public Player? Leader { get; set; }

    /// <summary>
    /// The group key, Group and Leader are not carried over.
    /// </summary>
    public static explicit operator GuildDTO(Guild guild) =>
        new(
            guild.Id,
            guild.Name,
            guild.Description,
            guild.VisualIdentification,
            guild.LeaderId,
            guild.MinLevel,
            guild.AccessPolicy
        );

    /// <summary>
    /// Founds a new guild: the record's Id is ignored, so converting a guild to a record and back
    /// gives a different Id and GroupKey.
    /// </summary>
    public static explicit operator Guild(GuildDTO guild) =>
        new(
            guild.Name,
            guild.Description,
            guild.VisualIdentification,
            guild.LeaderId,
            guild.MinLevel,
            guild.AccessPolicy
        );

    public void ModifyName(string? name) => Name = NotBlank(name, "name");

    public void ModifyLeaderId(string? leaderId) => LeaderId = NotBlank(leaderId, "leader");

    /// <summary>The two texts are always taken; the level and the policy only when given.</summary>
    public void ModifyInformation(
        string? description,
        string? visualIdentification,
        int? minLevel,
        GuildAccessPolicy? memberAccess
    )
    {
        // Null clears these two, so a caller changing just the level must pass the current texts
        // again.
        Description = description;
        VisualIdentification = visualIdentification;
        // Null keeps the old level, but 0 is taken as a value: from 5, null leaves 5 and 0 gives
        // 0.
        MinLevel = minLevel ?? MinLevel;
        AccessPolicy = memberAccess ?? AccessPolicy;
    }

    /// <summary>
    /// Throws before the caller assigns, so a refused change leaves the old value; accepted text is
    /// returned untrimmed.
    /// </summary>
    private static string NotBlank(string? text, string what) =>
        string.IsNullOrWhiteSpace(text) ? throw new InvalidOperationException($"A guild needs a {what}.") : text;
}
