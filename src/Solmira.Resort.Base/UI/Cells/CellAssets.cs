using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Features;

namespace Solmira.Resort.UI.Cells;

/// <summary>The pictures of everything that a cell can show.</summary>
internal static class CellAssets
{
    public const string XP_ICON = "ui/icons/generic[icon_experience]";

    private const string DEFAULT_FEATURE = "default_feature";

    private static readonly Dictionary<string, string> s_featureIcons = new()
    {
        [DEFAULT_FEATURE] = "icons/info",
        [FeatureKeys.PUSH_NOTIFICATION] = "icons/mail",
        [FeatureKeys.EVENT] = "resort/icons/ribbon",
        [FeatureKeys.GUILD] = "resort/icons/guild-banner",
        [FeatureKeys.DAILY_TASK] = "resort/icons/calendar",
        [FeatureKeys.PARTY_ROOM] = "resort/icons/party",
        [FeatureKeys.DAILY_REWARDS] = "resort/icons/gift",
        [FeatureKeys.SOCIAL] = "resort/icons/friends",
        [FeatureKeys.TRADING_POST] = "resort/icons/trade",
        [FeatureKeys.CARGO_SHIP] = "resort/icons/cargo",
        [FeatureKeys.REGATTA] = "icons/trophy",
        [FeatureKeys.DRUG_DEALER] = "resort/icons/tag",
        [FeatureKeys.FIXABLE] = "resort/icons/broom",
        [FeatureKeys.TECHNOLOGY_CENTER] = "resort/icons/flask",
        [FeatureKeys.RUIN] = "resort/icons/monument",
    };

    extension(AssetService assets)
    {
        public Sprite? GetXpIcon() => assets.GetIcon("generic[icon_experience]");

        public Sprite? GetEventIcon() => assets.GetSprite(FeatureIconPath(FeatureKeys.EVENT));

        public Sprite? GetShopEventCategorySprite(
            string iconName,
            string fallbackBuildingKey,
            bool forceBuildingSprite
        ) =>
            (forceBuildingSprite ? null : assets.GetSprite($"ui/icons/feature[{iconName}]"))
            ?? assets.GetBuildingSpriteByLevel(fallbackBuildingKey, 1);

        public Sprite? GetFeatureIconSprite(string key, out bool isDefaultSprite)
        {
            isDefaultSprite = !assets.HasAsset(FeatureIconPath(key));
            if (isDefaultSprite)
                Log.Warning($"Feature icon sprite not found to the {key}. Returning default feature icon.");
            return assets.GetSprite(FeatureIconPath(isDefaultSprite ? DEFAULT_FEATURE : key));
        }

        /// <summary>The picture of that level if there is one, or else the building's usual one.</summary>
        public Sprite? GetBuildingSpriteByLevel(string buildingKey, int level)
        {
            string[] paths = [BuildingIconPath($"{buildingKey}_{level}"), BuildingIconPath(buildingKey)];
            var path = Array.Find(paths, assets.HasAsset);
            if (path is null)
                Log.Warning($"[AssetService] Building {buildingKey} has no icon for level {level}");
            return assets.GetSprite(path ?? BuildingIconPath("default_building"));
        }
    }

    public static void Register(AssetCatalogue catalogue)
    {
        const string ROOT = AssetService.ROOT;
        foreach (var kind in Enum.GetValues<ItemType>())
            catalogue.MapArt(ROOT + AssetService.GetItemSpritePath("{0}", kind), "resort/goods/{0}");
        catalogue.MapArt(ROOT + AssetService.GetItemSpritePath("{0}_bigger", ItemType.CURRENCY), "resort/goods/{0}");
        catalogue.Add(ROOT + XP_ICON, Art.Get("resort/icons/xp"));
        foreach (var (feature, icon) in s_featureIcons)
            catalogue.Add(ROOT + FeatureIconPath(feature), Art.Get(icon));
        catalogue.Map(ROOT + BuildingIconPath("{0}"), FindBuildingPicture);
        // The wagon's own picture is too fine, and half smoke.
        catalogue.Add(ROOT + BuildingIconPath("drug_dealer_1"), Art.Get("resort/icons/wagon"));
    }

    private static Sprite? FindBuildingPicture(string name)
    {
        var cut = name.LastIndexOf('_');
        if (
            cut > 0
            && int.TryParse(name.AsSpan(cut + 1), out var level)
            && BuildingPictures.Picture(name[..cut], level) is { } picture
        )
            return picture;
        return name == "default_building" ? Art.Get("resort/icons/house") : BuildingPictures.Picture(name, 1);
    }

    private static string FeatureIconPath(string key) => $"UI/Icons/feature[{key}_icon]";

    private static string BuildingIconPath(string name) => $"ui/icons/buildings[{name}_icon]";
}
