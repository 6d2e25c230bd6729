using Corvane.Models.Requests.RegattaGroups;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Joining a regatta, and the groups that race in it.</summary>
public sealed class RegattaGroupController
{
    public void JoinRegatta(
        int regattaId,
        string guildId,
        Action<JoinRegatta.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new JoinRegatta.Request(regattaId, guildId), onSuccess, onFailure);

    public void GetGroupByRegattaAndGuild(
        int regattaId,
        string guildId,
        Action<GetGroupByRegattaAndGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetGroupByRegattaAndGuild.Request(regattaId, guildId), onSuccess, onFailure);

    public void GetGroupByGroupId(
        int regattaId,
        string groupId,
        Action<GetGroupByGroupId.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetGroupByGroupId.Request(groupId, regattaId), onSuccess, onFailure);

    public void GetAllGuildsFinishRegatta(
        int regattaId,
        string groupId,
        string guildId,
        Action<GetAllGuildsFinishRegatta.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetAllGuildsFinishRegatta.Request(regattaId, groupId, guildId), onSuccess, onFailure);
}
