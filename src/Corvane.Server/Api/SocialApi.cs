namespace Corvane.Server.Api;

/// <summary>Links between players and their social accounts.</summary>
internal static class SocialApi
{
    public static void Map(ApiRoutes api)
    {
        api.Map<ConnectMedia.Request>(Connect);
        api.Map<DisconnectSocialMedia.Request>(Disconnect);
        api.Map<MigrateSocialMedia.Request>(Migrate);
        api.Map<GetPlayerIds.Request>(FindPlayers);
        api.Map<GetPlayerSocialMedias.Request>(
            (caller, _) => new GetPlayerSocialMedias.Response(caller.Tables.Social.OfPlayer(caller.PlayerId))
        );
    }

    public static void RequireTrust(Caller caller)
    {
        if (!caller.Options.TrustSocialIds && !caller.IsFromOwner)
            throw Refusal.Forbidden("That social account belongs to another player.");
    }

    private static ConnectMedia.Response Connect(Caller caller, ConnectMedia.Request request)
    {
        if (OtherOwner(caller, request.Id, request.Platform) is { } ownerId)
        {
            var owner = new ConnectMediaDuplicatedSocialIdError(
                caller.RequirePlayer(ownerId).ToPublic(),
                caller.Tables.Attributes.Read(ownerId, caller.Now)
            );
            throw Refusal.Conflict(Wire.Write(owner));
        }
        caller.Tables.Social.Link(request.Id, request.Platform, caller.PlayerId);
        return new();
    }

    private static DisconnectSocialMedia.Response Disconnect(Caller caller, DisconnectSocialMedia.Request request)
    {
        caller.RequireSelf(OtherOwner(caller, request.Id, request.Platform));
        caller.Tables.Social.Unlink(request.Id, request.Platform, caller.PlayerId);
        return new();
    }

    private static MigrateSocialMedia.Response Migrate(Caller caller, MigrateSocialMedia.Request request)
    {
        caller.RequireSelf(request.PlayerId);
        if (OtherOwner(caller, request.Id, request.Platform) is not null)
            RequireTrust(caller);
        caller.Tables.Social.Link(request.Id, request.Platform, caller.PlayerId);
        return new();
    }

    private static GetPlayerIds.Response FindPlayers(Caller caller, GetPlayerIds.Request request) =>
        new([
            .. request
                .Identifiers.Where(media => caller.Options.HasResidents || !ResidentSocialIds.Is(media.Id))
                .Select(media => media with { PlayerId = caller.Tables.Social.OwnerOf(media.Id, media.Platform) })
                .Where(media => media.PlayerId is not null),
        ]);

    private static string? OtherOwner(Caller caller, string id, SocialMediaPlatform platform)
    {
        if (ResidentSocialIds.Is(id))
            throw Refusal.Forbidden("That social account is a resident's.");
        var ownerId = caller.Tables.Social.OwnerOf(RequestBody.Name(id, "A social id"), platform);
        return ownerId == caller.PlayerId ? null : ownerId;
    }
}
