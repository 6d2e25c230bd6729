/*
 * Covers a guild's life from search and creation to deletion, and its members' joining and
 * leaving. Each method builds one request and gives it to DoRequest; no guild is remembered
 * between calls, so callers pass the ids each time. The class stands in the global namespace. The
 * order of callbacks and ids differs between methods, so check it at each call.
 */
using Corvane.Models.DTO;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

/// <summary>Finding, founding, running and joining guilds.</summary>
public sealed class GuildsController
{
    public void GetInfo(string guildId, Action<GetGuildInfo.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetGuildInfo.Request(guildId), onSuccess, onFailure);

    /// <summary>
    /// The result is paged by skip and take: skip 20 with take 10 asks for the third page of ten.
    /// The text filter may be null.
    /// </summary>
    public void ListGuildsHub(
        Action<ListGuildsHub.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string? filter,
        int levelFilter,
        int capacityFilter,
        int skip,
        int take
    ) => DoRequest(new ListGuildsHub.Request(filter, levelFilter, capacityFilter, skip, take), onSuccess, onFailure);

    /// <summary>
    /// The values travel in a GuildDTO. Several neighbouring arguments are strings, so the compiler
    /// would not notice if two of them changed places.
    /// </summary>
    public void CreateGuild(
        Action<CreateGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string name,
        string? description,
        string? visualIdentification,
        string leaderId,
        int minLevel,
        GuildAccessPolicy accessPolicy
    ) =>
        DoRequest(
            new CreateGuild.Request(
                new GuildDTO(name, description, visualIdentification, leaderId, minLevel, accessPolicy)
            ),
            onSuccess,
            onFailure
        );

    public void DeleteGuild(Action<DeleteGuild.Response>? onSuccess, Action<CorvaneError>? onFailure, string id) =>
        DoRequest(new DeleteGuild.Request(id), onSuccess, onFailure);

    /// <summary>
    /// Both ids are strings: the guild comes first, then the player who takes over.
    /// </summary>
    public void TransferGuild(
        string id,
        string newLeaderId,
        Action<TransferGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new TransferGuild.Request(id, newLeaderId), onSuccess, onFailure);

    /// <summary>
    /// Each of the four details may be null. The guild's name is not among them and goes through
    /// UpdateGuildName.
    /// </summary>
    public void UpdateGuild(
        Action<UpdateGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string id,
        string? description,
        string? visualIdentification,
        int? minLevel,
        GuildAccessPolicy? accessPolicy
    ) =>
        DoRequest(
            new UpdateGuild.Request(id, description, visualIdentification, minLevel, accessPolicy),
            onSuccess,
            onFailure
        );

    /// <summary>
    /// Changes the name alone, by a request of its own.
    /// </summary>
    public void UpdateGuildName(
        Action<UpdateGuildName.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string id,
        string? name
    ) => DoRequest(new UpdateGuildName.Request(id, name), onSuccess, onFailure);

    /// <summary>
    /// Only the guild is named; LeaveGuild needs the player's id as well.
    /// </summary>
    public void JoinGuild(Action<JoinGuild.Response>? onSuccess, Action<CorvaneError>? onFailure, string guildId) =>
        DoRequest(new JoinGuild.Request(guildId), onSuccess, onFailure);

    /// <summary>
    /// The player is an argument, so the caller says who leaves.
    /// </summary>
    public void LeaveGuild(
        Action<LeaveGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string guildId,
        string playerId
    ) => DoRequest(new LeaveGuild.Request(guildId, playerId), onSuccess, onFailure);

    /// <summary>
    /// Looks from the player's side: it takes a player's id and no guild.
    /// </summary>
    public void PlayerIsMemberToGuild(
        Action<PlayerIsMemberTo.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string playerId
    ) => DoRequest(new PlayerIsMemberTo.Request(playerId), onSuccess, onFailure);

    public void GetGuildJoinRequests(
        Action<GetGuildJoinRequests.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string guildId
    ) => DoRequest(new GetGuildJoinRequests.Request(guildId), onSuccess, onFailure);

    /// <summary>
    /// Guild and player together name the join request, as in DeclineGuildJoinRequest; there is no
    /// separate request id.
    /// </summary>
    public void AcceptGuildJoinRequest(
        Action<AcceptGuildJoinRequest.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string guildId,
        string playerId
    ) => DoRequest(new AcceptGuildJoinRequest.Request(guildId, playerId), onSuccess, onFailure);

    public void DeclineGuildJoinRequest(
        Action<DeclineGuildJoinRequest.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        string guildId,
        string playerId
    ) => DoRequest(new DeclineGuildJoinRequest.Request(guildId, playerId), onSuccess, onFailure);
}
