/*
 * Describes the guild calls: searching, reading, founding, editing and dissolving guilds, and
 * managing members and join requests. Each Request turns its values into a verb and path, and its
 * base type names the Response that answers it. Several operations share a path and differ only by
 * verb, so a path alone does not identify a call. Route arguments are passed without names, so
 * they have to stand in the order of the placeholders in END_POINT. Route is computed on each read
 * from the record's current values.
 */
namespace Corvane.Models.Requests;

/// <summary>Reads a guild with the ids of its members.</summary>
public static class GetGuildInfo
{
    public sealed record Request(string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}";
        protected override Route Route => Route.Get(END_POINT, GuildId);
    }

    /// <summary>
    /// Members holds ids only, and LeaderId is given separately.
    /// </summary>
    public sealed record Response(
        string Id,
        string Name,
        string? Description,
        string? VisualIdentification,
        string LeaderId,
        int MinLevel,
        GuildAccessPolicy AccessPolicy,
        List<string> Members
    ) : CorvaneResponse;
}

/// <summary>Reads a page of a guild search.</summary>
public static class ListGuildsHub
{
    /// <summary>
    /// Skip and Take choose the page: with Take 20, the third page has Skip 40.
    /// </summary>
    public sealed record Request(string? Filter, int LevelFilter, int CapacityFilter, int Skip, int Take)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/search";
        /// <summary>
        /// Only the text filter is optional. The two numeric filters and the paging values are
        /// added whatever they are, including 0.
        /// </summary>
        protected override Route Route =>
            Route
                .Get(END_POINT)
                .OptionalQuery("filter", Filter)
                .Query("levelFilter", LevelFilter)
                .Query("capacityFilter", CapacityFilter)
                .Query("skip", Skip)
                .Query("take", Take);
    }

    /// <summary>
    /// The page's guilds come with a separate total, so the list's length need not equal Total.
    /// </summary>
    public sealed record Response(List<GuildHubDTO> Guilds, int Total) : CorvaneResponse;
}

/// <summary>Founds a guild.</summary>
public static class CreateGuild
{
    public sealed record Request(GuildDTO Guild) : CorvaneRequest<Response>
    {
        /// <summary>
        /// UpdateGuild uses this same path with PUT; the POST is what makes this call a creation.
        /// </summary>
        public const string END_POINT = "guilds";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(string GuildId) : CorvaneResponse;
}

/// <summary>Dissolves a guild.</summary>
public static class DeleteGuild
{
    public sealed record Request(string Id) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}";
        /// <summary>
        /// Id fills the {guildId} placeholder; the match is by position, not by name.
        /// </summary>
        protected override Route Route => Route.Delete(END_POINT, Id);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Hands the lead to another member.</summary>
public static class TransferGuild
{
    public sealed record Request(string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}/transfer/{newLeaderId}";
        /// <summary>
        /// PlayerId is the member who takes the lead and fills {newLeaderId}. Both arguments are
        /// strings, so swapping them would still compile and address the wrong guild.
        /// </summary>
        protected override Route Route => Route.Put(END_POINT, GuildId, PlayerId);
    }

    public sealed record Response(GuildDTO Guild) : CorvaneResponse;
}

/// <summary>Edits a guild; a level or policy without a value stays as it is.</summary>
public static class UpdateGuild
{
    /// <summary>
    /// Null in MinLevel or AccessPolicy means no change, which keeps a real 0 or PUBLIC, whose
    /// value is also 0, distinct from "not given".
    /// </summary>
    public sealed record Request(
        string Id,
        string? Description,
        string? VisualIdentification,
        int? MinLevel,
        GuildAccessPolicy? AccessPolicy
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds";
        /// <summary>
        /// The path carries no guild id, so the record's Id is what tells which guild to edit.
        /// </summary>
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response(GuildDTO Guild) : CorvaneResponse;
}

/// <summary>Renames a guild.</summary>
public static class UpdateGuildName
{
    public sealed record Request(string GuildId, string? Name) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}/name";
        /// <summary>
        /// The guild id goes into the path, but the new name travels in the query.
        /// </summary>
        protected override Route Route => Route.Put(END_POINT, GuildId).OptionalQuery("name", Name);
    }

    public sealed record Response(GuildDTO Guild) : CorvaneResponse;
}

/// <summary>Joins a guild, or asks to.</summary>
public static class JoinGuild
{
    public sealed record Request(string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}/members";
        protected override Route Route => Route.Put(END_POINT, GuildId);
    }

    /// <summary>
    /// Only the guild id comes back, so the answer does not show whether the player is now a member
    /// or still waiting.
    /// </summary>
    public sealed record Response(string GuildId) : CorvaneResponse;
}

/// <summary>Leaves a guild, or removes another member.</summary>
public static class LeaveGuild
{
    /// <summary>
    /// The player is named even when leaving oneself; the same call serves both cases.
    /// </summary>
    public sealed record Request(string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}/members/{playerId}";
        protected override Route Route => Route.Delete(END_POINT, GuildId, PlayerId);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Finds a player's guild, if any.</summary>
public static class PlayerIsMemberTo
{
    public sealed record Request(string PlayerId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// The literal "members" stands where the other paths have a guild id, because here the
        /// guild is what is being looked up.
        /// </summary>
        public const string END_POINT = "guilds/members/{playerId}";
        protected override Route Route => Route.Get(END_POINT, PlayerId);
    }

    /// <summary>
    /// Guild is null when the player belongs to none, so check it before using GuildSize.
    /// </summary>
    public sealed record Response(GuildDTO? Guild, int GuildSize) : CorvaneResponse;
}

/// <summary>Lists who is waiting to join.</summary>
public static class GetGuildJoinRequests
{
    public sealed record Request(string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}/requests";
        protected override Route Route => Route.Get(END_POINT, GuildId);
    }

    public sealed record Response(List<GuildJoinRequest> JoinRequests) : CorvaneResponse;
}

/// <summary>Lets a waiting player in.</summary>
public static class AcceptGuildJoinRequest
{
    public sealed record Request(string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// Accepting is a POST to a sub-path of the join request, while declining is a DELETE of
        /// the request itself.
        /// </summary>
        public const string END_POINT = "guilds/{guildId}/requests/{requestPlayerId}/accept";
        protected override Route Route => Route.Post(END_POINT, GuildId, PlayerId);
    }

    /// <summary>
    /// The outcome is a flag in the response, so a caller has to read Success; the decline response
    /// has no such member.
    /// </summary>
    public sealed record Response(bool Success) : CorvaneResponse;
}

/// <summary>Turns a waiting player away.</summary>
public static class DeclineGuildJoinRequest
{
    public sealed record Request(string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "guilds/{guildId}/requests/{requestPlayerId}";
        protected override Route Route => Route.Delete(END_POINT, GuildId, PlayerId);
    }

    public sealed record Response : CorvaneResponse;
}
