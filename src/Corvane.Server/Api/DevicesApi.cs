using Corvane.Server.Island;
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>The devices of the caller's account.</summary>
internal static class DevicesApi
{
    public static void Map(ApiRoutes api)
    {
        api.Map<GetPlayerDevices.Request>(List);
        api.Map<GetDevice.Request>(Read);
        api.Map<UpdateDevice.Request>(Update);
        api.Map<RemoveDevice.Request>(Remove);
        api.Open<MigrateAccountWithSocialId.Request>(MigrateOnce);
    }

    private static GetPlayerDevices.Response List(Caller caller, GetPlayerDevices.Request request) =>
        new([.. caller.Tables.Devices.OfPlayer(caller.PlayerId).Select(device => device.ToWire())]);

    private static GetDevice.Response Read(Caller caller, GetDevice.Request request) =>
        new(Own(caller, caller.FromPath("deviceId", request.DeviceId)).ToWire());

    private static UpdateDevice.Response Update(Caller caller, UpdateDevice.Request request)
    {
        caller.RequireSelf(request.PlayerId);
        return new(caller.Device.ToWire());
    }

    private static RemoveDevice.Response Remove(Caller caller, RemoveDevice.Request request)
    {
        caller.Tables.Devices.Delete(Own(caller, caller.FromPath("deviceId", request.DeviceId)));
        return new();
    }

    /// <summary>
    /// A device that is on the social account already has missed the answer, so it still names its former player. It gets the
    /// answer again.
    /// </summary>
    private static MigrateAccountWithSocialId.Response MigrateOnce(
        Call call,
        MigrateAccountWithSocialId.Request request
    ) =>
        call.Tables.Devices.Find(call.DeviceDigest) is { } device
        && device.PlayerId == call.Tables.Social.OwnerOf(request.SocialId, request.Platform)
        && device.Digest == Device.DigestOf(request.DeviceId)
            ? new(device.ToWire())
            : Migrate(new Caller(call), request);

    /// <summary>With <c>OverrideAccount</c> the save of the social account is kept, otherwise the caller's.</summary>
    private static MigrateAccountWithSocialId.Response Migrate(
        Caller caller,
        MigrateAccountWithSocialId.Request request
    )
    {
        var tables = caller.Tables;
        var device = Own(caller, request.DeviceId);
        var ownerId =
            tables.Social.OwnerOf(request.SocialId, request.Platform)
            ?? throw Refusal.NotFound(nameof(ErrorCode.PLAYER_NOT_EXISTS));
        if (ownerId == caller.PlayerId)
            return new(device.ToWire());

        if (Resident.Is(ownerId))
            throw Refusal.Forbidden("That social account is a resident's.");
        SocialApi.RequireTrust(caller);
        if (!request.OverrideAccount)
        {
            tables.Saves.CreateSnapshot(ownerId, "Before another device's save replaced it", caller.Now);
            SavesApi.Overwrite(caller, ownerId, tables.Saves.Read(caller.PlayerId));
        }
        device = device with { PlayerId = ownerId, IsOutdated = request.OverrideAccount };
        tables.Devices.Put(device);

        if (!tables.Devices.OfPlayer(caller.PlayerId).Any())
            Vacate(tables, caller.PlayerId, ownerId);
        return new(device.ToWire());
    }

    /// <summary>
    /// Left on an account that nobody plays, the player's other social ids would offer its save at every start, and a guild
    /// would have a leader who never comes.
    /// </summary>
    private static void Vacate(Tables tables, string playerId, string newId)
    {
        foreach (var link in tables.Social.OfPlayer(playerId))
            tables.Social.Link(link.Id, link.Platform, newId);
        if (tables.Guilds.Of(playerId) is { } guild)
            tables.Guilds.ReplaceMember(guild, playerId, newId);
    }

    /// <summary>A device is named by its id or, as the account's other devices know it, by its digest.</summary>
    private static Device Own(Caller caller, string name)
    {
        var digest = Device.DigestOf(name);
        return caller
                .Tables.Devices.OfPlayer(caller.PlayerId)
                .FirstOrDefault(device => device.Digest == digest || device.Digest == name)
            ?? throw Refusal.NotFound("This account has no such device.");
    }
}
