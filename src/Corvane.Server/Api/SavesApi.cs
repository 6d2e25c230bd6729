using Corvane.Server.Island;
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>
/// The player's save and its snapshots. A device may write the save only while it has seen its last change.
/// </summary>
internal static class SavesApi
{
    public static void Map(ApiRoutes api, EventsApi events, Showplaces showplaces)
    {
        api.Map<SyncGetInfo.Request>(Read);
        api.Map<SyncSaveProgress.Request>((caller, request) => Save(caller, request, events));
        api.Map<SyncConfirmCopy.Request>(Confirm);
        api.Map<SyncDeletePlayer.Request>(Delete);
        api.Map<CreateSnapshot.Request>(TakeSnapshot);
        api.Map<LoadSnapshot.Request>(RestoreSnapshot);
        api.Map<GetSnapshotPersistence.Request>(
            (caller, request) =>
                new GetSnapshotPersistence.Response(
                    showplaces.Published(request.SnapshotKey, request.SnapshotEnvironment)
                        ?? OwnSnapshot(caller, request.SnapshotKey)
                )
        );
    }

    /// <summary>
    /// Empties the save. The caller's device is outdated too, so a save still on its way cannot undo this.
    /// </summary>
    public static void Erase(Caller caller)
    {
        caller.Tables.Saves.Replace(caller.PlayerId, []);
        caller.Tables.Attributes.DeleteAll(caller.PlayerId);
        caller.Tables.Events.RemoveAll(caller.PlayerId);
        caller.Tables.Messages.ExpireCollected(caller.PlayerId);
        caller.Tables.Devices.MarkOutdated(caller.PlayerId);
        caller.Account = caller.Account with { LastSave = 0, LastSaveDevice = null };
    }

    /// <summary>Replaces a player's whole save behind the back of all their devices.</summary>
    public static void Overwrite(Caller caller, string playerId, PersistenceItem[] items)
    {
        caller.Tables.Saves.Replace(playerId, items);
        caller.Tables.Devices.MarkOutdated(playerId);
        Stamp(caller, playerId);
    }

    /// <summary>Refuses a device on which the player goes on from an earlier save.</summary>
    public static Device RequireLatest(Caller caller) =>
        caller.Device switch
        {
            { IsOutdated: true } => throw Refusal.Conflict(nameof(ErrorCode.IS_LOCAL_PERCISTENCE_OUTDATED)),
            { CacheInvalid: true } => throw Refusal.Conflict(nameof(ErrorCode.INVALID_LOCAL_DEVICE_CACHE)),
            var device => device,
        };

    private static SyncGetInfo.Response Read(Caller caller, SyncGetInfo.Request request) =>
        new(
            caller.Tables.Attributes.Read(caller.PlayerId, caller.Now),
            AttributesConfigs: [],
            Events: [],
            Messages: [],
            caller.Record,
            Offers: [],
            caller.Tables.Saves.Read(caller.PlayerId)
        );

    private static SyncConfirmCopy.Response Confirm(Caller caller, SyncConfirmCopy.Request request)
    {
        if (request.LastSaveGame.Ticks != caller.Account.LastSave)
            throw Refusal.Conflict(nameof(ErrorCode.IS_LOCAL_PERCISTENCE_OUTDATED));
        caller.Device = caller.Device with { IsOutdated = false };
        return new(caller.Record);
    }

    private static SyncSaveProgress.Response Save(Caller caller, SyncSaveProgress.Request request, EventsApi events)
    {
        caller.RequireSelf(request.Player?.PlayerId);
        var device = RequireLatest(caller);
        foreach (var item in request.Persistence)
            RequestBody.Name(item.Key, "An item's key");

        caller.Tables.Saves.Merge(caller.PlayerId, request.Persistence);
        AttributesApi.Merge(caller, request.Attributes ?? []);
        events.TakeScores(caller, request.Attributes ?? []);
        caller.Tables.Devices.MarkOutdated(caller.PlayerId, except: device);
        caller.Accept(request.Player?.Language, isFtue: false, device.CacheInvalid);
        Stamp(caller, caller.PlayerId);
        return new(caller.Record);
    }

    private static SyncDeletePlayer.Response Delete(Caller caller, SyncDeletePlayer.Request request)
    {
        Erase(caller);
        return new();
    }

    private static CreateSnapshot.Response TakeSnapshot(Caller caller, CreateSnapshot.Request request) =>
        new(caller.Tables.Saves.CreateSnapshot(caller.PlayerId, request.Description, caller.Now).ToString());

    private static LoadSnapshot.Response RestoreSnapshot(Caller caller, LoadSnapshot.Request request)
    {
        Overwrite(caller, caller.PlayerId, OwnSnapshot(caller, request.SnapshotKey));
        return new(IsLoaded: true);
    }

    private static PersistenceItem[] OwnSnapshot(Caller caller, int key) =>
        caller.Tables.Saves.ReadSnapshot(caller.PlayerId, key)
        ?? throw Refusal.NotFound("This account has no such snapshot.");

    private static void Stamp(Caller caller, string playerId) =>
        caller.Tables.Players.Update(
            caller.RequirePlayer(playerId) with
            {
                LastSave = caller.Now.Ticks,
                LastSaveDevice = caller.DeviceDigest,
                IsFtue = false,
            }
        );
}
