using Corvane.Models.Requests.RegattaGroups;
using Corvane.Models.Requests.RegattaGuild;
using Corvane.Models.Requests.Regattas;
using Corvane.Server.Regattas;
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>The races and their standings, which every player may read.</summary>
internal sealed class RegattasApi(Fleet fleet)
{
    public void Map(ApiRoutes api)
    {
        api.Map<GetLastRegatta.Request>(ReadLast);
        api.Map<GetRegattaById.Request>(Read);
        api.Map<GetAllRegattaByGuild.Request>(ListRaced);
        api.Map<GetCurrentRegattaByGuild.Request>(ReadRacing);
        api.Map<GetRegattaGuild.Request>(ReadEntry);
        api.Map<JoinRegatta.Request>(Join);
        api.Map<GetGroupByRegattaAndGuild.Request>(FindGroup);
        api.Map<GetGroupByGroupId.Request>(ReadGroup);
        api.Map<GetAllGuildsFinishRegatta.Request>(ReadResult);
    }

    private GetLastRegatta.Response ReadLast(Caller caller, GetLastRegatta.Request request) =>
        new(fleet.Current(caller)?.ToDTO());

    private static GetRegattaById.Response Read(Caller caller, GetRegattaById.Request request) =>
        new(caller.RequireRace(request.Id, "id").ToDTO());

    private static GetAllRegattaByGuild.Response ListRaced(Caller caller, GetAllRegattaByGuild.Request request) =>
        new(caller.Tables.Regattas.RacedBy(caller.FromPath("guildId", request.Id)).ConvertAll(race => race.ToDTO()));

    private static GetCurrentRegattaByGuild.Response ReadRacing(
        Caller caller,
        GetCurrentRegattaByGuild.Request request
    ) =>
        new(
            caller
                .Tables.Regattas.RacedBy(caller.FromPath("guildId", request.Id))
                .Find(race => race.IsRunning(caller.Now))
                ?.ToDTO()
        );

    private static GetRegattaGuild.Response ReadEntry(Caller caller, GetRegattaGuild.Request request)
    {
        var race = caller.RequireRace(request.RegattaId);
        return new(Fleet.Standing(caller, Fleet.EntryOf(caller, race, caller.FromPath("guildId", request.GuildId))));
    }

    private JoinRegatta.Response Join(Caller caller, JoinRegatta.Request request)
    {
        var board = Board.ToChange(caller, request.RegattaId, request.GuildId);
        return new(fleet.Group(caller, board.Race, fleet.Enter(caller, board.Entry)));
    }

    private GetGroupByRegattaAndGuild.Response FindGroup(Caller caller, GetGroupByRegattaAndGuild.Request request)
    {
        var race = caller.RequireRace(request.RegattaId);
        var entry = caller.Tables.Regattas.Entry(race.Id, caller.FromPath("guildId", request.GuildId));
        return new(entry?.GroupId is { } groupId ? fleet.Group(caller, race, groupId) : null);
    }

    private GetGroupByGroupId.Response ReadGroup(Caller caller, GetGroupByGroupId.Request request) =>
        new(Group(caller, request.RegattaId, request.GroupId));

    private GetAllGuildsFinishRegatta.Response ReadResult(Caller caller, GetAllGuildsFinishRegatta.Request request) =>
        new([.. Group(caller, request.RegattaId, request.GroupId).Guilds.OrderByDescending(guild => guild.Score)]);

    private RegattaGroup Group(Caller caller, int regattaId, string groupId) =>
        fleet.Group(caller, caller.RequireRace(regattaId), caller.FromPath("groupId", groupId));
}

internal static class RaceLookup
{
    public static RegattaRow RequireRace(this Caller caller, int id, string parameter = "regattaId")
    {
        caller.FromPath(parameter, $"{id}");
        return caller.Tables.Regattas.Find(id) ?? throw Refusal.NotFound("There is no such regatta.");
    }
}
