/*
 * Declares the calls by which guilds enter a regatta, are placed in groups and have their
 * standings read. Each Request passes its ids to Route as bare values, so they must stand in the
 * order of the placeholders in END_POINT, whatever the order of the record's parameters. Paths
 * under "regattagroups" deal with groups, those under "regattaguilds" with one guild and its crew.
 */
namespace Corvane.Models.Requests.RegattaGroups;

/// <summary>Lists a regatta's groups. Nothing calls this yet.</summary>
public static class GetAllGroups
{
    public sealed record Request(int RegattaId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattagroups/{regattaId}";
        protected override Route Route => Route.Get(END_POINT, RegattaId);
    }

    public sealed record Response(List<RegattaGroup> RegattaGroup) : CorvaneResponse;
}

/// <summary>Reads a group's final standings.</summary>
public static class GetAllGuildsFinishRegatta
{
    public sealed record Request(int RegattaId, string GroupId, string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattagroups/{regattaId}/{groupId}/{guildId}";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GroupId, GuildId);
    }

    /// <summary>
    /// Entities.RegattaGuild must stay qualified: from this namespace the bare name RegattaGuild
    /// finds the sibling namespace Corvane.Models.Requests.RegattaGuild before the entity, and the
    /// code would not compile.
    /// </summary>
    public sealed record Response(List<Entities.RegattaGuild> RegattaGuildItems) : CorvaneResponse;
}

/// <summary>Reads one group.</summary>
public static class GetGroupByGroupId
{
    public sealed record Request(string GroupId, int RegattaId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// The fixed word "group" tells this path from the one for final standings, which also has
        /// three parts after "regattagroups".
        /// </summary>
        public const string END_POINT = "regattagroups/{regattaId}/group/{groupId}";
        /// <summary>
        /// Swaps the record's order to match the path: GroupId "g1" and RegattaId 5 stand for
        /// "regattagroups/5/group/g1".
        /// </summary>
        protected override Route Route => Route.Get(END_POINT, RegattaId, GroupId);
    }

    public sealed record Response(RegattaGroup RegattaGroup) : CorvaneResponse;
}

/// <summary>Reads the group in which a guild races; none until it has joined.</summary>
public static class GetGroupByRegattaAndGuild
{
    public sealed record Request(int RegattaId, string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattagroups/{regattaId}/{guildId}";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GuildId);
    }

    /// <summary>
    /// Null means that the guild is in no group yet, so test it before use.
    /// </summary>
    public sealed record Response(RegattaGroup? RegattaGroup) : CorvaneResponse;
}

/// <summary>Enters a guild and answers the group it was placed in.</summary>
public static class JoinRegatta
{
    public sealed record Request(int RegattaId, string GuildId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// Same path as GetGroupByRegattaAndGuild; PUT instead of GET turns the lookup into an
        /// entry, so change both paths together.
        /// </summary>
        public const string END_POINT = "regattagroups/{regattaId}/{guildId}";
        protected override Route Route => Route.Put(END_POINT, RegattaId, GuildId);
    }

    public sealed record Response(RegattaGroup RegattaGroup) : CorvaneResponse;
}

/// <summary>Reads a guild's standing.</summary>
public static class GetRegattaGuild
{
    public sealed record Request(int RegattaId, string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GuildId);
    }

    public sealed record Response(Entities.RegattaGuild RegattaGuild) : CorvaneResponse;
}

/// <summary>Adds a member to a guild's crew. Nothing calls this yet.</summary>
public static class AddMember
{
    public sealed record Request(string RegattaId, string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// GetRegattaPlayer uses the same path with GET, so the verb alone separates adding a
        /// member from reading one.
        /// </summary>
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/players/{playerId}";
        protected override Route Route => Route.Post(END_POINT, RegattaId, GuildId, PlayerId);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Takes a member off a guild's crew. Nothing calls this yet.</summary>
public static class RemoveMember
{
    public sealed record Request(int RegattaId, string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/members/{playerId}";
        protected override Route Route => Route.Delete(END_POINT, RegattaId, GuildId, PlayerId);
    }

    public sealed record Response : CorvaneResponse;
}
