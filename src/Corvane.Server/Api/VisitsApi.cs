using Corvane.Server.Island;

namespace Corvane.Server.Api;

/// <summary>Shows a player's resort to any other player. The rest of a save is its owner's alone.</summary>
internal static class VisitsApi
{
    /// <summary>The older layout keeps each of its cells under such a key.</summary>
    private const string OLDER_CELLS = "BuildingsTilemapPersistable_*";

    private static readonly string[] s_shownRecords =
    [
        "BuildingPersistence",
        "BuildingPowerupPersistence",
        "BuildingsTilemapCellPersistable",
        "BuildingsTilemapPersistable",
        "FeaturePersistence",
        "NeighborhoodPersistence",
        "PartyRoomPersistence",
        "PlayerPersistence",
        "ProfileAvatarPersistence",
        "ResortLevelPersistence",
        "StorageBuildingPersistence",
    ];

    public static void Map(ApiRoutes api, Showplaces showplaces) =>
        api.Map<GetPlayerPersistenceFromRoute.Request>((caller, _) => Read(caller, showplaces));

    private static GetPlayerPersistenceFromRoute.Response Read(Caller caller, Showplaces showplaces)
    {
        var hostId = (string)caller.Http.RouteValues["playerId"]!;
        caller.RequirePlayer(hostId);
        var save =
            showplaces.OfResident(hostId)
            ?? caller.Tables.Saves.Read(hostId, s_shownRecords, OLDER_CELLS, GetPlayerPersistenceFromRoute.LONGEST_SAVE)
            ?? throw Refusal.Forbidden("That resort is too large to be shown.");
        return new(hostId, [.. save, .. Membership(caller, hostId)]);
    }

    /// <summary>The host's own record may be stale, and names those who have asked to join.</summary>
    private static PersistenceItem[] Membership(Caller caller, string hostId) =>
        caller.Tables.Guilds.Of(hostId) is { } guild
            ? [new("GuildPersistence", $$"""{"guild_id":"{{guild.Id}}"}""")]
            : [];
}
