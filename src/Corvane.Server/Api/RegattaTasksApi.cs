/*
 * Reads a guild's regatta board and lets players fill it and start, speed up, complete or discard
 * its tasks. Each handler opens a Board for one regatta and guild, with Board.ToRead for queries
 * and Board.ToChange where rows may be written. Start marks a free task as taken and adds a new
 * one to the board; End later gives the taken task its outcome. Changed rows go through
 * Regattas.Put and new ones through board.Add, and the changing handlers answer with the board's
 * tasks.
 */
using Corvane.Models.Requests.RegattaGroups;
using Corvane.Models.Requests.RegattaGuild;
using Corvane.Server.Regattas;
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>The guilds' task boards. The games make the tasks, and the server checks them.</summary>
internal sealed class RegattaTasksApi(RegattaContent content)
{
    public void Map(ApiRoutes api)
    {
        api.Map<GetAllRegattaTasks.Request>(List);
        api.Map<GetRegattaTaskById.Request>(Read);
        api.Map<GetRegattaTasksInfo.Request>(ReadCounters);
        api.Map<GetAllRegattaPlayersByGuild.Request>(ListPlayers);
        api.Map<GetRegattaPlayer.Request>(ReadPlayer);
        api.Map<CreateAllRegattaTasks.Request>(Create);
        api.Map<PlayerStartTask.Request>(Start);
        api.Map<PlayerSpeedUpTask.Request>(SpeedUp);
        api.Map<PlayerCompleteTask.Request>(Complete);
        api.Map<PlayerDiscardTask.Request>(Discard);
    }

    private static GetAllRegattaTasks.Response List(Caller caller, GetAllRegattaTasks.Request request) =>
        new(Board.ToRead(caller, request.RegattaId, request.GuildId).Tasks);

    private static GetRegattaTaskById.Response Read(Caller caller, GetRegattaTaskById.Request request)
    {
        var board = Board.ToRead(caller, request.RegattaId, request.GuildId);
        return new(board.Require(caller.FromPath("taskId", request.TaskId)).ToEntity());
    }

    private static GetRegattaTasksInfo.Response ReadCounters(Caller caller, GetRegattaTasksInfo.Request request)
    {
        var board = Board.ToRead(caller, request.RegattaId, request.GuildId);
        // The counters are kept as JSON text in the board's entry and are parsed at each read.
        return new(new RegattaTasksInfo(Wire.Read<Dictionary<string, int>>(board.Entry.Counters)));
    }

    private static GetAllRegattaPlayersByGuild.Response ListPlayers(
        Caller caller,
        GetAllRegattaPlayersByGuild.Request request
    ) => new(Board.ToRead(caller, request.RegattaId, request.GuildId).Players());

    private static GetRegattaPlayer.Response ReadPlayer(Caller caller, GetRegattaPlayer.Request request)
    {
        var players = Board.ToRead(caller, request.RegattaId, request.GuildId).Players();
        var playerId = caller.FromPath("playerId", request.PlayerId);
        // A player without an entry gets a blank one that carries only the id, not a 404.
        return new(players.Find(player => player.PlayerId == playerId) ?? new() { PlayerId = playerId });
    }

    /// <summary>Of two members who come at once, the second gets the first one's board. Nobody may replace it.</summary>
    private CreateAllRegattaTasks.Response Create(Caller caller, CreateAllRegattaTasks.Request request)
    {
        var board = Board.ToChange(caller, request.RegattaId, request.GuildId);
        // Once the board has any history, the tasks in the request are ignored, even if their
        // number is wrong.
        if (board.History is not [])
            return new(board.Tasks);
        if (request.Tasks.Count != content.BoardOf(board.Race).MaxTasks)
            throw Refusal.BadRequest("The board has the wrong number of tasks.");

        var rules = content.Tasks;
        // These first tasks get no wait, unlike the one that Start adds. If a later task is
        // refused, the Refusal undoes the ones already written.
        request.Tasks.ForEach(task => board.Add(task, rules, waitSeconds: 0));
        board.KeepCounters(request.RegattaTasksInfo);
        return new(board.Tasks);
    }

    private PlayerStartTask.Response Start(Caller caller, PlayerStartTask.Request request)
    {
        caller.RequireSelf(request.PlayerId);
        var board = Board.ToChange(caller, request.RegattaId, request.GuildId);
        var task = board.Require(caller.FromPath("taskGuid", request.TaskGuid));
        // A repeated start gets the board again. This must come before RequireFree, which would
        // refuse the task because the caller has taken it.
        if (task.PlayerId == caller.PlayerId)
            return new(board.Tasks);

        var rules = content.BoardOf(board.Race);
        RequireFree(task);
        // Both sides are ticks, and a task can be started from exactly its Available tick on.
        if (task.Available > caller.Now.Ticks)
            throw Refusal.Conflict("The task is not available yet.");
        // One task at a time. LastTaken may have ended already, so IsOn decides whether it still
        // stands in the way.
        if (board.LastTaken is { } own && board.IsOn(own))
            throw Refusal.Conflict("The player has a task already.");
        // Counted by race and player, without the guild. With a limit of 10, nine started tasks
        // allow a tenth, and ten allow no more.
        if (caller.Tables.Regattas.CountStarted(board.Race.Id, caller.PlayerId) >= rules.PlayerTaskLimit)
            throw Refusal.Conflict("The player may start no more tasks.");

        caller.Tables.Regattas.Put(task with { PlayerId = caller.PlayerId, Started = caller.Now.Ticks });
        // The new task takes its waiting time from the race's rules, so it cannot be started at
        // once unless that time is zero.
        board.Add(request.NewTask, content.Tasks, rules.WaitSeconds);
        board.KeepCounters(request.RegattaTasksInfo);
        return new(board.Tasks);
    }

    private static PlayerSpeedUpTask.Response SpeedUp(Caller caller, PlayerSpeedUpTask.Request request)
    {
        var board = Board.ToChange(caller, request.RegattaId, request.GuildId);
        var task = RequireFree(board.Require(caller.FromPath("taskGuid", request.TaskGuid)));
        // The minimum only ever moves the time forward to now: at tick 300, an Available of 500
        // becomes 300, while one of 200 stays. The task remains free, so speeding it up does not
        // reserve it.
        caller.Tables.Regattas.Put(task with { Available = Math.Min(task.Available, caller.Now.Ticks) });
        return new(board.Tasks);
    }

    private static PlayerCompleteTask.Response Complete(Caller caller, PlayerCompleteTask.Request request)
    {
        var board = End(caller, request.RegattaId, request.GuildId, request.PlayerId, TaskOutcome.Completed);
        // End does nothing when no task is running, so the last outcome decides. A repeated
        // completion finds Completed and succeeds; a player whose last task was discarded, or who
        // had none, is refused.
        return board.LastTaken?.Outcome == TaskOutcome.Completed
            ? new(board.Tasks)
            : throw Refusal.Conflict("The player has no task.");
    }

    /// <summary>
    /// Unlike Complete, this succeeds even when there was nothing to discard.
    /// </summary>
    private static PlayerDiscardTask.Response Discard(Caller caller, PlayerDiscardTask.Request request) =>
        new(End(caller, request.RegattaId, request.GuildId, request.PlayerId, TaskOutcome.Discarded).Tasks);

    /// <summary>Ends the caller's running task, if there is one.</summary>
    private static Board End(Caller caller, int regattaId, string guildId, string playerId, TaskOutcome outcome)
    {
        caller.RequireSelf(caller.FromPath("playerId", playerId));
        var board = Board.ToChange(caller, regattaId, guildId);
        // Only a running task is written, so an outcome once set stays: discarding after
        // completing leaves it Completed.
        if (board.LastTaken is { } task && board.IsOn(task))
            caller.Tables.Regattas.Put(task with { Outcome = outcome });
        return board;
    }

    /// <summary>
    /// Hands the task back so that SpeedUp can use it directly, while Start calls this only for the
    /// check.
    /// </summary>
    private static TaskRow RequireFree(TaskRow task) =>
        task.IsFree ? task : throw Refusal.Conflict("The task is taken.");
}
