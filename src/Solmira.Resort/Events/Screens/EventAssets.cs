using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Screens;

/// <summary>The pictures of the events' screens.</summary>
internal static class EventAssets
{
    public const string ART = "resort/places/fair/";

    private const string DEFAULT_BANNER = "prizedraw_header";

    extension(AssetService assets)
    {
        public Sprite? GetEventBannerResourceSprite(string? resource) =>
            (string.IsNullOrEmpty(resource) ? null : assets.GetSprite(PathOf(resource)))
            ?? assets.GetSprite(PathOf(DEFAULT_BANNER));

        /// <summary>None for an event that has no emblem of its own.</summary>
        public Sprite? GetEventEmblem(IEventData data) =>
            PathOf($"{data.Id}-emblem") is var path && assets.HasAsset(path) ? assets.GetSprite(path) : null;

        public Sprite? GetEventCardType(bool isGoldType) => assets.GetSprite(CardPath(isGoldType));

        public Sprite? GetEventScreenMilestoneBGColor(
            EventScreen.BackgroundType bgType,
            EventScreen.BackgroundSize bgSize
        ) => assets.GetSprite(PathOf($"prizedraw_tag_{bgSize}_{bgType}"));

        public Sprite? GetEventTrophyIcon(int rank) => assets.GetSprite(PathOf($"leaderboard_trophy-{rank}"));

        public Sprite? GetLeaderboardBarIcon(int rank) => assets.GetSprite(PathOf($"leaderboard_bar-{rank}"));
    }

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.MapArt(AssetService.ROOT + PathOf("{0}"), "resort/events/{0}");
        Add(PathOf(DEFAULT_BANNER), "resort/events/welcome-banner");
        Add(CardPath(isGold: true), ART + "card-gold");
        Add(CardPath(isGold: false), ART + "card-green");
        foreach (var size in Enum.GetValues<EventScreen.BackgroundSize>())
        foreach (var type in Enum.GetValues<EventScreen.BackgroundType>())
            Add(PathOf($"prizedraw_tag_{size}_{type}"), $"{ART}tag-{size}-{type}");
        foreach (var (rank, metal) in new[] { (1, "gold"), (2, "silver"), (3, "bronze") })
        {
            Add(PathOf($"leaderboard_trophy-{rank}"), $"resort/events/trophy-{metal}");
            Add(PathOf($"leaderboard_bar-{rank}"), $"{ART}bar-{rank}");
        }

        void Add(string path, string art) => catalogue.Add(AssetService.ROOT + path, Art.Get(art));
    }

    private static string PathOf(string name) => $"UI/Screens/Event/Sprites[{name}]";

    private static string CardPath(bool isGold) =>
        $"UI/Screens/HeroMoment/Sprites[hero_{(isGold ? "yellow" : "green")}-card]";
}
