namespace Solmira.Resort.Events;

internal static class TrophyAssets
{
    private const string TROPHY = "ui/screens/event/sprites[leaderboard_trophy-{0}]";
    private static readonly string[] s_metals = ["gold", "silver", "bronze"];

    public static void Register(AssetCatalogue catalogue) =>
        catalogue.Map(
            AssetService.ROOT + TROPHY,
            rank => ArtAddresses.FindArt($"resort/events/trophy-{s_metals[int.Parse(rank) - 1]}")
        );

    /// <summary>Null below the third place.</summary>
    public static Sprite? GetEventTrophyIcon(this AssetService assets, int rank) =>
        rank >= 1 && rank <= s_metals.Length ? assets.GetSprite(string.Format(TROPHY, rank)) : null;
}
