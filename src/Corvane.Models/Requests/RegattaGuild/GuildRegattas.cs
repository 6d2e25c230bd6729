/*
 * Declares calls that read a guild's part in regattas: past and current regattas, members'
 * standings, tasks and goal countdowns. Each Request uses GET and hands its ids to Route in the
 * order of the placeholders. The namespace ends in RegattaGuild, which hides the entity of that
 * name from sibling namespaces that use the bare name.
 */
namespace Corvane.Models.Requests.RegattaGuild;

/// <summary>Lists the regattas in which a guild has raced.</summary>
public static class GetAllRegattaByGuild
{
    public sealed record Request(string Id) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattas/guilds/{guildId}";
        /// <summary>
        /// Id stands for {guildId}: the names differ, and only the position links them.
        /// </summary>
        protected override Route Route => Route.Get(END_POINT, Id);
    }

    public sealed record Response(List<RegattaDTO> Regatta) : CorvaneResponse;
}

/// <summary>Reads the regatta in which a guild races now.</summary>
public static class GetCurrentRegattaByGuild
{
    public sealed record Request(string Id) : CorvaneRequest<Response>
    {
        /// <summary>
        /// Ends in the fixed word "current" where GetRegattaGuild has a guild id; both GET paths
        /// have two parts after "regattaguilds".
        /// </summary>
        public const string END_POINT = "regattaguilds/{guildId}/current";
        protected override Route Route => Route.Get(END_POINT, Id);
    }

    /// <summary>
    /// May be null, unlike the list of GetAllRegattaByGuild, so check it before use.
    /// </summary>
    public sealed record Response(RegattaDTO? Regatta) : CorvaneResponse;
}

/// <summary>Reads the standings of a guild's members.</summary>
public static class GetAllRegattaPlayersByGuild
{
    public sealed record Request(int RegattaId, string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/players";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GuildId);
    }

    public sealed record Response(List<RegattaPlayer> RegattaPlayers) : CorvaneResponse;
}

/// <summary>Reads one member's standing.</summary>
public static class GetRegattaPlayer
{
    public sealed record Request(int RegattaId, string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/players/{playerId}";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GuildId, PlayerId);
    }

    public sealed record Response(RegattaPlayer RegattaPlayer) : CorvaneResponse;
}

/// <summary>Reads one task.</summary>
public static class GetRegattaTaskById
{
    public sealed record Request(int RegattaId, string GuildId, string TaskId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// Singular "task" with an id here, while the whole board is read under "tasks".
        /// </summary>
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/task/{taskId}";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GuildId, TaskId);
    }

    public sealed record Response(RegattaTask Task) : CorvaneResponse;
}

/// <summary>Reads a guild's goal countdowns.</summary>
public static class GetRegattaTasksInfo
{
    public sealed record Request(int RegattaId, string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/tasksinfo";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GuildId);
    }

    /// <summary>
    /// The same type is sent by CreateAllRegattaTasks and PlayerStartTask, so a change to it
    /// touches this read and both writes.
    /// </summary>
    public sealed record Response(RegattaTasksInfo RegattaTasksInfo) : CorvaneResponse;
}
