/*
 * Handles login, changes to the caller's own account, its deletion, and lookups of other players.
 * Login and Delete are registered with Open and work from a bare Call, while the other handlers
 * receive a Caller. Those that change the account assign a new record to caller.Account; only
 * Login calls Players.Update directly. The two list requests share Known, which turns ids into
 * accounts.
 */
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>Login, the player's own record, and what is public of others.</summary>
internal static class PlayersApi
{
    private const int MAX_NICKNAME_LENGTH = 64;

    public static void Map(ApiRoutes api)
    {
        // Open, because a device that logs in for the first time has no account yet.
        api.Open<LoginPlayer.Request>(Login);
        api.Map<UpdatePlayer.Request>(Update);
        api.Map<UpdateNickname.Request>(Rename);
        api.Map<ReportNickname.Request>(Report);
        api.Map<ResetPlayer.Request>(Reset);
        // Open, so that Delete itself can answer a device that is no longer known.
        api.Open<DeletePlayer.Request>(Delete);
        api.Map<UpdateSocialId.Request>(SetSocialId);
        api.Map<RemoveSocialId.Request>(ClearSocialId);
        api.Map<GetPlayersNickname.Request>(ListNicknames);
        api.Map<GetPlayersWithAttributes.Request>(List);
        api.Map<PlayerDebugger.Request>((caller, _) => new PlayerDebugger.Response(caller.Options.DebuggerTime));
    }

    private static LoginPlayer.Response Login(Call call, LoginPlayer.Request request)
    {
        var (players, devices) = (call.Tables.Players, call.Tables.Devices);
        var isOwner = call.IsFromOwner;
        // A known device keeps its account. An unknown one joins the owner's account if the call
        // is from the owner and such an account exists; otherwise a new account is created, and
        // only then.
        var device =
            devices.Find(call.DeviceDigest)
            ?? new Device
            {
                Digest = call.DeviceDigest,
                PlayerId = (isOwner ? players.FindOwner()?.Id : null) ?? players.Create(call.Now),
            };
        // Ownership follows the device: if the owner logs in on a device that already has an
        // account, that account becomes the owner's.
        if (isOwner)
            players.SetOwner(device.PlayerId);
        // Written at each login, which stores a new device and keeps a known one's model up to
        // date.
        devices.Put(device with { Model = RequestBody.OptionalName(request.DeviceModel, "The device model") });

        var account = call.RequirePlayer(device.PlayerId);
        // A login that names no language leaves the stored one in place.
        account = account with
        {
            Language = RequestBody.OptionalName(request.Language, "The language") ?? account.Language,
        };
        players.Update(account);
        return new(account.SeenBy(device));
    }

    private static UpdatePlayer.Response Update(Caller caller, UpdatePlayer.Request request)
    {
        caller.Accept(request.Language, request.IsFTUE, request.DeviceCacheInvalid);
        return new(caller.Record);
    }

    private static UpdateNickname.Response Rename(Caller caller, UpdateNickname.Request request)
    {
        caller.Account = caller.Account with
        {
            Nickname = RequestBody.Name(request.Nickname, "A nickname", MAX_NICKNAME_LENGTH),
        };
        return new(caller.Record);
    }

    private static ReportNickname.Response Report(Caller caller, ReportNickname.Request request)
    {
        var reported = caller.RequirePlayer(caller.FromPath("playerId", request.ReportedPlayerId));
        return new(caller.Tables.Players.ReportName(reported, caller.PlayerId));
    }

    private static ResetPlayer.Response Reset(Caller caller, ResetPlayer.Request request)
    {
        SavesApi.Erase(caller);
        // Only this flag changes here, so the player keeps the same account, nickname and social
        // id.
        caller.Account = caller.Account with { IsFtue = true };
        return new();
    }

    /// <summary>An account takes its devices along, so one that is unknown has only missed the answer.</summary>
    private static DeletePlayer.Response Delete(Call call, DeletePlayer.Request request)
    {
        if (call.Tables.Devices.Find(call.DeviceDigest) is null)
            return new();

        // Built only once the device is known to exist, since the steps below need the account
        // behind it.
        var caller = new Caller(call);
        // The rule in GuildsApi that a leader may not leave other members behind is not applied
        // here, so RemoveMember can also be given the leader of a guild that still has members.
        if (caller.Tables.Guilds.Of(caller.PlayerId) is { } guild)
            caller.Tables.Guilds.RemoveMember(guild, caller.PlayerId);
        caller.Tables.Purchases.Forget(caller.PlayerId);
        // The account goes last, after the guild membership and purchases that refer to it by id.
        caller.Tables.Players.Delete(caller.PlayerId);
        return new();
    }

    private static UpdateSocialId.Response SetSocialId(Caller caller, UpdateSocialId.Request request)
    {
        var socialId = RequestBody.Name(caller.FromPath("socialId", request.SocialId), "A social id");
        caller.Account = caller.Account with { SocialId = socialId };
        return new(caller.Record);
    }

    private static RemoveSocialId.Response ClearSocialId(Caller caller, RemoveSocialId.Request request)
    {
        caller.Account = caller.Account with { SocialId = null };
        return new(caller.Record);
    }

    private static GetPlayersNickname.Response ListNicknames(Caller caller, GetPlayersNickname.Request request) =>
        new([
            .. Known(caller, request.PlayerIds).Select(account => new PlayerNicknameDTO(account.Id, account.Nickname)),
        ]);

    private static GetPlayersWithAttributes.Response List(Caller caller, GetPlayersWithAttributes.Request request)
    {
        var names = request.Attributes.ToHashSet();
        // Only the exact lower-case "true" counts; with anything else Guild stays null.
        var withGuild = caller.Http.Query["withGuild"] == "true";
        return new([
            .. Known(caller, request.PlayerIds)
                .Select(account => new PlayerDTO(account.ToPublic())
                {
                    Attributes = [.. AttributesApi.Named(caller, account.Id, names)],
                    Guild = withGuild ? caller.Tables.Guilds.Of(account.Id)?.ToEntity() : null,
                }),
        ]);
    }

    /// <summary>
    /// Repeated ids are looked up once, and OfType drops the nulls of unknown ones, so the result
    /// can be shorter than the request: a, a and an unknown x give one account.
    /// </summary>
    private static IEnumerable<Account> Known(Caller caller, List<string> playerIds) =>
        playerIds.Distinct().Select(caller.Tables.Players.Find).OfType<Account>();
}
