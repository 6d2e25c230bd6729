using Corvane.Server.Island;

namespace Corvane.Server.Api;

/// <summary>Shows a player's resort to any other player. The rest of a save is its owner's alone.</summary>
internal static class VisitsApi
{
    /// <summary>The older layout keeps each of its cells under this prefix.</summary>
    private const string OLDER_CELL = "BuildingsTilemapPersistable_";

    private static readonly HashSet<string> s_shownRecords =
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
        var save = showplaces.OfResident(hostId) ?? caller.Tables.Saves.Read(hostId);
        return new(hostId, [.. save.Where(IsShown), .. Membership(caller, hostId)]);
    }

    /// <summary>The host's own record may be stale, and names those who have asked to join.</summary>
    private static PersistenceItem[] Membership(Caller caller, string hostId) =>
        caller.Tables.Guilds.Of(hostId) is { } guild
            ? [new("GuildPersistence", $$"""{"guild_id":"{{guild.Id}}"}""")]
            : [];

    private static bool IsShown(PersistenceItem item) =>
        s_shownRecords.Contains(item.Key) || item.Key.StartsWith(OLDER_CELL, StringComparison.Ordinal);
}
