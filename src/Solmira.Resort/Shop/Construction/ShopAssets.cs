namespace Solmira.Resort.Shop.Construction;

/// <summary>The construction shop's pictures.</summary>
internal static class ShopAssets
{
    public const string ART = "resort/places/construction/";

    private const string FRAME = "ui/screens/shop/sprites[frameBuilding_normal]";
    private const string LOCKED_FRAME = "ui/screens/shop/sprites[frameBuilding_locked]";

    extension(AssetService assets)
    {
        public Sprite? GetUnlockedShopItemBackground() => assets.GetSprite(FRAME);

        public Sprite? GetLockedShopItemBackground() => assets.GetSprite(LOCKED_FRAME);

        /// <summary>The disc behind a count; red for a colour that there is none of. Nothing calls this yet.</summary>
        public Sprite? GetNotificationBadgeByColorName(string color) =>
            assets.GetSprite(Badge(color)) ?? assets.GetSprite(Badge("red"));
    }

    private static string Badge(string color) => $"UI/Screens/Shop/Sprites[notif_icon_{color}]";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.Add(AssetService.ROOT + FRAME.ToLowerInvariant(), Art.Get(ART + "card"));
        catalogue.Add(AssetService.ROOT + LOCKED_FRAME.ToLowerInvariant(), Art.Get(ART + "card-locked"));
        catalogue.Add(AssetService.ROOT + Badge("red").ToLowerInvariant(), Art.Get("kit/badge"));
    }
}
