using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Requests.RegattaGroups;
using Corvane.Models.Requests.RegattaGuild;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>A guild's standing, tasks and members in a regatta.</summary>
public sealed class RegattaGuildController
{
    public void GetAllRegattaByGuild(
        string id,
        Action<GetAllRegattaByGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetAllRegattaByGuild.Request(id), onSuccess, onFailure);

    public void GetCurrentRegattaByGuild(
        string guildId,
        Action<GetCurrentRegattaByGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetCurrentRegattaByGuild.Request(guildId), onSuccess, onFailure);

    public void GetRegattaGuild(
        int regattaId,
        string guildId,
        Action<GetRegattaGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetRegattaGuild.Request(regattaId, guildId), onSuccess, onFailure);

    public void GetAllTasks(
        int regattaId,
        string guildId,
        Action<GetAllRegattaTasks.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetAllRegattaTasks.Request(regattaId, guildId), onSuccess, onFailure);

    public void CreateAllTasks(
        int regattaId,
        string guildId,
        bool needOverride,
        List<RegattaTaskDTO> tasks,
        RegattaTasksInfo tasksInfo,
        Action<CreateAllRegattaTasks.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new CreateAllRegattaTasks.Request(regattaId, guildId, needOverride, tasks, tasksInfo),
            onSuccess,
            onFailure
        );

    public void PlayerStartTask(
        int regattaId,
        string guildId,
        string taskGuid,
        string playerId,
        RegattaTaskDTO newTask,
        RegattaTasksInfo tasksInfo,
        Action<PlayerStartTask.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new PlayerStartTask.Request(regattaId, guildId, taskGuid, playerId, newTask, tasksInfo),
            onSuccess,
            onFailure
        );

    public void SpeedUpTask(
        int regattaId,
        string guildId,
        string taskGuid,
        Action<PlayerSpeedUpTask.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new PlayerSpeedUpTask.Request(regattaId, guildId, taskGuid), onSuccess, onFailure);

    public void CompleteTask(
        int regattaId,
        string guildId,
        string playerId,
        Action<PlayerCompleteTask.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new PlayerCompleteTask.Request(regattaId, guildId, playerId), onSuccess, onFailure);

    public void DiscardTask(
        int regattaId,
        string guildId,
        string playerId,
        Action<PlayerDiscardTask.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new PlayerDiscardTask.Request(regattaId, guildId, playerId), onSuccess, onFailure);

    public void GetTaskById(
        int regattaId,
        string guildId,
        string taskId,
        Action<GetRegattaTaskById.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetRegattaTaskById.Request(regattaId, guildId, taskId), onSuccess, onFailure);

    public void GetRegattaTasksInfo(
        int regattaId,
        string guildId,
        Action<GetRegattaTasksInfo.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetRegattaTasksInfo.Request(regattaId, guildId), onSuccess, onFailure);

    public void GetRegattaPlayer(
        int regattaId,
        string guildId,
        string playerId,
        Action<GetRegattaPlayer.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetRegattaPlayer.Request(regattaId, guildId, playerId), onSuccess, onFailure);

    public void GetAllRegattaPlayersByGuild(
        int regattaId,
        string guildId,
        Action<GetAllRegattaPlayersByGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetAllRegattaPlayersByGuild.Request(regattaId, guildId), onSuccess, onFailure);
}
