/*
 * Logs the player in, changes the record and asks about other players. The shared state is Player,
 * which PlayerName.Current also reads. Login, UpdatePlayer and UpdateNickname wrap the caller's
 * callback with After, so UpdatePlayerInstance has stored the new record by the time the caller
 * hears of the success. The other requests pass their answers on without touching Player.
 */
using Corvane.Models.Entities;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Login, the player's own record and what is public of others.</summary>
public sealed class PlayerController
{
    /// <summary>
    /// The logged-in player, from the last answer that carried the record; null before the first login.
    /// </summary>
    public Player? Player { get; set; }

    /// <summary>
    /// An answer without a record keeps the one already held, so this method never turns a known
    /// player back into null.
    /// </summary>
    public void UpdatePlayerInstance(Player? player) => Player = player ?? Player;

    /// <summary>
    /// Of the given player only the language is sent. The record that the backend returns becomes
    /// Player.
    /// </summary>
    public void LoginPlayer(
        Action<LoginPlayer.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        Player value,
        string deviceModel
    ) =>
        DoRequest(
            new LoginPlayer.Request(value.Language, deviceModel),
            onSuccess.After(response => UpdatePlayerInstance(response?.Player)),
            onFailure
        );

    /// <summary>
    /// The values sent are not written to Player here; it changes only when the answer brings a
    /// record. DeviceCacheInvalid is sent as false in each case.
    /// </summary>
    public void UpdatePlayer(
        DateTime creationDate,
        DateTime lastSaveGame,
        int? lastEventId,
        string? language,
        bool isLocalPersistenceOutdated,
        bool isFTUE,
        Action<UpdatePlayer.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new UpdatePlayer.Request(
                creationDate,
                lastSaveGame,
                lastEventId,
                language,
                isLocalPersistenceOutdated,
                DeviceCacheInvalid: false,
                isFTUE
            ),
            onSuccess.After(response => UpdatePlayerInstance(response?.Player)),
            onFailure
        );

    /// <summary>
    /// Picks six fields from the record and calls the longer overload. Changes to other fields,
    /// such as the nickname, are not sent; UpdateNickname does that.
    /// </summary>
    public void UpdatePlayer(
        Player player,
        Action<UpdatePlayer.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        UpdatePlayer(
            player.CreationDate,
            player.LastSaveGame,
            player.LastEventId,
            player.Language,
            player.IsLocalPersistenceOutdated,
            player.IsFTUE,
            onSuccess,
            onFailure
        );

    /// <summary>
    /// Player keeps the old nickname until the answer comes. PlayerName.Change relies on this:
    /// after a failure it copies the unchanged name back to the device.
    /// </summary>
    public void UpdateNickname(
        string nickname,
        Action<UpdateNickname.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new UpdateNickname.Request(nickname),
            onSuccess.After(response => UpdatePlayerInstance(response?.Player)),
            onFailure
        );

    public void ReportPlayerBadNickname(
        string reportedPlayerId,
        Action<ReportNickname.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new ReportNickname.Request(reportedPlayerId), onSuccess, onFailure);

    /// <summary>
    /// Player still holds the last record after this call, and after ResetPlayer too.
    /// </summary>
    public void DeletePlayer(Action<DeletePlayer.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new DeletePlayer.Request(), onSuccess, onFailure);

    public void ResetPlayer(Action<ResetPlayer.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new ResetPlayer.Request(), onSuccess, onFailure);

    public void PlayerDebuggerTTL(Action<PlayerDebugger.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new PlayerDebugger.Request(), onSuccess, onFailure);

    public void GetPlayerDevices(Action<GetPlayerDevices.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetPlayerDevices.Request(), onSuccess, onFailure);

    /// <summary>
    /// Both sequences are copied into the request, so they are read in full during the call.
    /// </summary>
    public void GetPlayersWithAttributes(
        IEnumerable<string> playerIds,
        IEnumerable<string> attributes,
        Action<GetPlayersWithAttributes.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetPlayersWithAttributes.Request([.. playerIds], [.. attributes]), onSuccess, onFailure);

    /// <summary>
    /// Takes the same arguments as GetPlayersWithAttributes but sends a different request, with a
    /// response type of its own.
    /// </summary>
    public void GetPlayersWithAttributesAndGuild(
        IEnumerable<string> playerIds,
        IEnumerable<string> attributes,
        Action<GetPlayersWithAttributesAndGuild.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetPlayersWithAttributesAndGuild.Request([.. playerIds], [.. attributes]), onSuccess, onFailure);

    /// <summary>
    /// Needs no attribute names, so it suits callers who want only names for a list of ids.
    /// </summary>
    public void GetPlayersNickname(
        IEnumerable<string> playerIds,
        Action<GetPlayersNickname.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetPlayersNickname.Request([.. playerIds]), onSuccess, onFailure);

    /// <summary>
    /// Sends the social id without a platform, while DevicesController.MigrateDevice asks for both.
    /// </summary>
    public void UpdateSocialId(
        string socialId,
        Action<UpdateSocialId.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new UpdateSocialId.Request(socialId), onSuccess, onFailure);

    /// <summary>
    /// Takes no id, so the caller need not know which one is linked.
    /// </summary>
    public void RemoveSocialId(Action<RemoveSocialId.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new RemoveSocialId.Request(), onSuccess, onFailure);
}
