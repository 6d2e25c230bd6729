namespace Solmira.Resort.Economy.Levels;

/// <summary>The pictures of ranks. A badge is named by its rank, or more closely by <see cref="LevelBadge.Picture"/>.</summary>
internal static class RankAssets
{
    private const string FIRST_RANK = "copper";
    private const string RANK_SCREEN = "UI/Screens/ResortLevel/Sprites[{0}]";
    private const string RANK_BADGE = "UI/Screens/ResortLevel/Sprites[resort_rank_badge_{0}]";
    private const string UPPER_BADGE = "UI/Screens/ResortLevelUpScreen/Sprites[resort_rank_badge_{0}]";
    private const string HUD_ICON = "UI/Screens/HUD/Sprites[hud_resort_level_{0}_outline_icon]";
    private const string ICON = "UI/Icons/generic[resort_level_{0}_icon]";
    private const string LAND_ICON = "UI/Screens/ResortLevelUpScreen/Sprites[unlock_neighborhood_icon]";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.Add(AssetService.ROOT + LAND_ICON, Art.Get("resort/icons/land"));
        foreach (var path in (string[])[RANK_BADGE, UPPER_BADGE, HUD_ICON, ICON])
            catalogue.Map(
                AssetService.ROOT + path.ToLowerInvariant(),
                badge =>
                    ArtAddresses.FindArt($"resort/ranks/{badge}") ?? ArtAddresses.FindArt($"resort/ranks/{badge}-3")
            );
        catalogue.Map(
            AssetService.ROOT + RANK_SCREEN.ToLowerInvariant(),
            name => ArtAddresses.FindArt($"resort/places/levels/{name.Replace('_', '-')}")
        );
    }

    extension(AssetService assets)
    {
        public Sprite? GetResortLevelIcon(string badgeType, bool isHud) =>
            Badge(assets, isHud ? HUD_ICON : ICON, badgeType);

        /// <summary>Nothing calls this yet.</summary>
        public Sprite? GetResortLevelUpUpperBadge(string badgeType) => Badge(assets, UPPER_BADGE, badgeType);

        public Sprite? GetResortRankBadge(string resortLevelRank) => Badge(assets, RANK_BADGE, resortLevelRank);

        public Sprite? GetNeighborhoodUnlockIcon() => assets.GetSprite(LAND_ICON);

        public Sprite? GetResortTierTagBackground(bool active) =>
            assets.GetSprite(string.Format(RANK_SCREEN, active ? "resortlevel_tag_active" : "resortlevel_tag"));

        public Sprite? GetResortRankBackground(bool active) =>
            assets.GetSprite(string.Format(RANK_SCREEN, active ? "resort_rank_active" : "resort_rank"));
    }

    private static Sprite? Badge(AssetService assets, string path, string badge) =>
        assets.GetSprite(string.Format(path, badge)) ?? assets.GetSprite(string.Format(path, FIRST_RANK));
}
