/*
 * Declares the calls that read, store and change a guild's task board in a regatta. Every Response
 * carries a list of RegattaTask, also after a change. Paths with {taskGuid} address a task
 * directly, while those with {playerId} address it through the player who holds it. Several calls
 * share one path and differ only in the verb, so their END_POINT values must change together.
 */
namespace Corvane.Models.Requests.RegattaGroups;

/// <summary>Reads a guild's task board.</summary>
public static class GetAllRegattaTasks
{
    public sealed record Request(int RegattaId, string GuildId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/tasks";
        protected override Route Route => Route.Get(END_POINT, RegattaId, GuildId);
    }

    public sealed record Response(List<RegattaTask> Tasks) : CorvaneResponse;
}

/// <summary>Stores a guild's whole task board.</summary>
public static class CreateAllRegattaTasks
{
    public sealed record Request(
        int RegattaId,
        string GuildId,
        bool NeedOverride,
        List<RegattaTaskDTO> Tasks,
        RegattaTasksInfo RegattaTasksInfo
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/tasks";
        /// <summary>
        /// Only the two ids go into the path; NeedOverride, Tasks and RegattaTasksInfo remain
        /// values of the record.
        /// </summary>
        protected override Route Route => Route.Post(END_POINT, RegattaId, GuildId);
    }

    public sealed record Response(List<RegattaTask> Tasks) : CorvaneResponse;
}

/// <summary>Takes a task and puts a new one in its place.</summary>
public static class PlayerStartTask
{
    /// <summary>
    /// Two tasks are involved: TaskGuid names the one being taken, NewTask describes its
    /// replacement. PlayerId is not part of the path, so it has to be read from the request's data.
    /// </summary>
    public sealed record Request(
        int RegattaId,
        string GuildId,
        string TaskGuid,
        string PlayerId,
        RegattaTaskDTO NewTask,
        RegattaTasksInfo RegattaTasksInfo
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/tasks/{taskGuid}";
        protected override Route Route => Route.Post(END_POINT, RegattaId, GuildId, TaskGuid);
    }

    public sealed record Response(List<RegattaTask> Tasks) : CorvaneResponse;
}

/// <summary>Makes a waiting task available now.</summary>
public static class PlayerSpeedUpTask
{
    public sealed record Request(int RegattaId, string GuildId, string TaskGuid) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/tasks/{taskGuid}";
        /// <summary>
        /// PUT on the path where PlayerStartTask uses POST; the wrong verb would ask to start the
        /// task instead of ending its wait.
        /// </summary>
        protected override Route Route => Route.Put(END_POINT, RegattaId, GuildId, TaskGuid);
    }

    public sealed record Response(List<RegattaTask> Tasks) : CorvaneResponse;
}

/// <summary>Completes the player's current task.</summary>
public static class PlayerCompleteTask
{
    /// <summary>
    /// No task id is given, so the call relies on the player having one current task.
    /// </summary>
    public sealed record Request(int RegattaId, string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/{playerId}/tasks";
        protected override Route Route => Route.Put(END_POINT, RegattaId, GuildId, PlayerId);
    }

    public sealed record Response(List<RegattaTask> Tasks) : CorvaneResponse;
}

/// <summary>Gives up the player's current task.</summary>
public static class PlayerDiscardTask
{
    public sealed record Request(int RegattaId, string GuildId, string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattaguilds/{regattaId}/{guildId}/{playerId}/tasks";
        /// <summary>
        /// DELETE gives the task up where PUT on the same path completes it.
        /// </summary>
        protected override Route Route => Route.Delete(END_POINT, RegattaId, GuildId, PlayerId);
    }

    public sealed record Response(List<RegattaTask> Tasks) : CorvaneResponse;
}
