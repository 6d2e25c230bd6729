using Solmira.Resort.Shop.Store.Cards;

namespace Solmira.Resort.Shop.Store;

/// <summary>The store's pictures, and the card or the whole panel that each store group is made from.</summary>
internal static class StoreAssets
{
    public const string ART = "resort/places/store/";

    private const string CARDS = "ui/screens/iap/prefabs/iapscreenitem";
    private const string PANELS = "ui/screens/iap/prefabs/iapscreenpanel";
    private const string PAPER = "UI/Screens/IAP/Sprites[Daily dealBase_paper]";
    private const string OFFER_ICON = "UI/icons/special_offers[default_offer_icon]";

    /// <summary>A group is named without its underscores.</summary>
    private static readonly Dictionary<string, Func<Node>> s_templates = new()
    {
        [CARDS + "hardcurrency"] = IAPScreenCommonItemRealMoney.Template,
        [CARDS + "softcurrency"] = () => IAPScreenCommonItem.Template("gold"),
        [CARDS + "lootbox"] = () => IAPScreenCommonItem.Template("blue"),
        [CARDS + "specialitems"] = () => IAPScreenCommonItem.Template("teal"),
        [CARDS + "buildings"] = IAPScreenBuildingItem.Template,
        [CARDS + "specialoffer"] = IAPScreenSpecialOfferItem.Template,
        [PANELS + "freefertilizer"] = () => IAPScreenPanel.Around(IAPScreenFreeFertilizerItem.Template()),
        [PANELS + "rewardedads"] = () => IAPScreenPanel.Around(IAPScreenRewardedAdsItem.Template()),
        [PANELS + "fertilizerads"] = () => IAPScreenPanel.Around(IAPScreenFertilizerADItem.Template()),
    };

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.MapArt(AssetService.ROOT + "ui/icons[{0}]", "resort/packs/{0}");
        catalogue.Add(AssetService.ROOT + PAPER.ToLowerInvariant(), Art.Get(ART + "cabinet-paper"));
        catalogue.Add(AssetService.ROOT + OFFER_ICON.ToLowerInvariant(), Art.Get("resort/icons/gift"));
        foreach (var (path, template) in s_templates)
            catalogue.AddTemplate($"{AssetService.ROOT}{path}.prefab", template);
    }

    /// <summary>Nailed to the front of whatever sells for money.</summary>
    public static Node PretendNotice() =>
        Kit.Stack(Kit.Text(Theme.Subheading, "screen.iap.pretend_notice"))
            .Named("PretendNotice")
            .On(ART + "plate")
            .Padded(64, 0)
            .Tall(62);

    public static bool CanShow(string storeGroup) =>
        s_templates.ContainsKey(PathOf(CARDS, storeGroup)) || s_templates.ContainsKey(PathOf(PANELS, storeGroup));

    private static string PathOf(string family, string storeGroup) => family + storeGroup.Replace("_", "");

    extension(AssetService assets)
    {
        public Func<Node>? GetIAPScreenItemBase(string storeGroup) => assets.FindTemplate(PathOf(CARDS, storeGroup));

        /// <summary>Null for a group whose cards share a common panel.</summary>
        public Func<Node>? GetIAPScreenPanelSpecial(string storeGroup) =>
            assets.FindTemplate(PathOf(PANELS, storeGroup));

        public Sprite? FindPackSprite(string resource) => resource is "" ? null : assets.GetResourceSprite(resource);

        public Sprite? GetSpecialIAPBackground() => assets.GetSprite(PAPER);

        /// <summary>Of an offer that brings no picture of its own.</summary>
        public Sprite? GetSpecialOfferHudImage() => assets.GetSprite(OFFER_ICON);

        private Func<Node>? FindTemplate(string path) =>
            assets.HasAsset($"{path}.prefab") ? assets.GetTemplate($"{path}.prefab") : null;
    }
}
