using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Requests.RegattaGroups;
using Corvane.Models.Requests.RegattaGuild;
using Corvane.Models.Requests.Regattas;
using Corvane.Runtime.Controllers;
using Corvane.SDK;

namespace Solmira.Resort.Guilds.Regattas;

internal sealed partial class RegattaEndPointManager
{
    private static RegattaGuildController Boards => CorvaneSDK.RegattaGuildController;
    private static RegattaGroupController Groups => CorvaneSDK.RegattaGroupController;

    public void RequestGetLastRegatta(
        Action<GetLastRegatta.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            CorvaneSDK.RegattaController.GetLastRegatta,
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateRegattaDTO(answer.Regatta)
        );

    public void RequestGetRegattaByID(
        int regattaId,
        Action<GetRegattaById.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) => Send((ok, fail) => CorvaneSDK.RegattaController.GetRegattaById(regattaId, ok, fail), onSuccess, onError, tab);

    public void RequestGetRegattaGuild(
        Action<GetRegattaGuild.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Boards.GetRegattaGuild(RegattaID, GuildID, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateRegattaGuildItem(answer.RegattaGuild)
        );

    public void RequestJoinRegatta(
        Action<JoinRegatta.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Groups.JoinRegatta(RegattaID, GuildID, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateRegattaGroup(answer.RegattaGroup)
        );

    public void RequestGetGroupByRegattaAndGuild(
        int regattaId,
        string guildID,
        Action<GetGroupByRegattaAndGuild.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Groups.GetGroupByRegattaAndGuild(regattaId, guildID, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateRegattaGroup(answer.RegattaGroup)
        );

    public void RequestGetGroupByID(
        string groupID,
        Action<GetGroupByGroupId.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Groups.GetGroupByGroupId(RegattaID, groupID, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateRegattaGroup(answer.RegattaGroup)
        );

    public void RequestGetAllGuildsFinishRegatta(
        string groupID,
        Action<GetAllGuildsFinishRegatta.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Groups.GetAllGuildsFinishRegatta(RegattaID, groupID, GuildID, ok, fail),
            onSuccess,
            onError,
            tab
        );

    public void RequestGetAllRegattasByGuild(
        Action<GetAllRegattaByGuild.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) => Send((ok, fail) => Boards.GetAllRegattaByGuild(GuildID, ok, fail), onSuccess, onError, tab);

    public void RequestGetCurrentRegattaByGuild(
        Action<GetCurrentRegattaByGuild.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) => Send((ok, fail) => Boards.GetCurrentRegattaByGuild(GuildID, ok, fail), onSuccess, onError, tab);

    public void RequestGetAllTasks(
        Action<GetAllRegattaTasks.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Boards.GetAllTasks(RegattaID, GuildID, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateTasksList(answer.Tasks)
        );

    public void RequestStartTask(
        string taskGuid,
        RegattaTaskDTO newTask,
        RegattaTasksInfo regattaTaskInfo,
        Action<PlayerStartTask.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) =>
                Boards.PlayerStartTask(
                    RegattaID,
                    GuildID,
                    taskGuid,
                    LocalPlayer.Id,
                    newTask,
                    regattaTaskInfo,
                    ok,
                    fail
                ),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateTasksList(answer.Tasks)
        );

    public void RequestCompleteTask(
        Action<PlayerCompleteTask.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Boards.CompleteTask(RegattaID, GuildID, LocalPlayer.Id, ok, fail),
            onSuccess,
            (error, retry) =>
            {
                m_regattaManager.OnCompleteTaskFailed(error);
                onError?.Invoke(error, retry);
            },
            tab,
            answer => m_regattaManager.UpdateTasksList(answer.Tasks)
        );

    public void RequestDiscardTask(
        Action<PlayerDiscardTask.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Boards.DiscardTask(RegattaID, GuildID, LocalPlayer.Id, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateTasksList(answer.Tasks)
        );

    public void RequestSpeedUpTask(
        string taskGuid,
        Action<PlayerSpeedUpTask.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Boards.SpeedUpTask(RegattaID, GuildID, taskGuid, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateTasksList(answer.Tasks)
        );

    public void RequestCreateAllTasks(
        List<RegattaTaskDTO> createdTasks,
        RegattaTasksInfo regattaTasksInfo,
        Action<CreateAllRegattaTasks.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab,
        bool needOverride
    ) =>
        Send(
            (ok, fail) =>
                Boards.CreateAllTasks(RegattaID, GuildID, needOverride, createdTasks, regattaTasksInfo, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateTasksList(answer.Tasks)
        );

    public void RequestGetRegattaTasksInfo(
        Action<GetRegattaTasksInfo.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) =>
        Send(
            (ok, fail) => Boards.GetRegattaTasksInfo(RegattaID, GuildID, ok, fail),
            onSuccess,
            onError,
            tab,
            answer => m_regattaManager.UpdateRegattaTasksInfo(answer.RegattaTasksInfo)
        );

    public void RequestGetAllRegattaPlayersByGuild(
        Action<GetAllRegattaPlayersByGuild.Response>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab
    ) => Send((ok, fail) => Boards.GetAllRegattaPlayersByGuild(RegattaID, GuildID, ok, fail), onSuccess, onError, tab);
}
