namespace Solmira.Resort.Events;

internal static class TrophyAssets
{
    private const string TROPHY = "ui/screens/event/sprites[leaderboard_trophy-{0}]";
    private static readonly string[] s_metals = ["gold", "silver", "bronze"];

    public static void Register(AssetCatalogue catalogue)
    {
        foreach (var (index, metal) in s_metals.Index())
            catalogue.MapArt(AssetService.ROOT + string.Format(TROPHY, index + 1), $"resort/events/trophy-{metal}");
    }

    /// <summary>Null below the third place.</summary>
    public static Sprite? GetEventTrophyIcon(this AssetService assets, int rank) =>
        rank >= 1 && rank <= s_metals.Length ? assets.GetSprite(string.Format(TROPHY, rank)) : null;
}
