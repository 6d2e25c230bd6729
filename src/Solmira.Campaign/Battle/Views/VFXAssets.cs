namespace Solmira.Campaign.Battle.Views;

/// <summary>Where the templates of effect views and the icons of floating texts are found.</summary>
internal static class VFXAssets
{
    public const string LABEL = "VFX";
    public const string ART_FOLDER = "effects/";
    public const string DEFAULT_KEY = "Default";

    public static void Register(string key, Func<Node> template) =>
        AssetCatalogue.Current.AddTemplate(AssetService.ROOT + PathOf(key), template, LABEL);

    public static void RegisterTextIcons(AssetCatalogue catalogue) =>
        catalogue.Map(
            AssetService.ROOT + "ui/ostrel/textbattleicons/icon_text_{0}",
            key => ArtAddresses.FindArt(key == "critical" ? "status/critical-damage" : $"status/{key}")
        );

    private static string PathOf(string key) => $"Battle/VFXs/{key}VFX.prefab";

    extension(AssetService assets)
    {
        /// <summary>The key's template, or else the default one, which shows nothing.</summary>
        public Func<Node>? GetFeedbackView(string feedbackKey) =>
            assets.GetTemplate(PathOf(assets.HasAsset(PathOf(feedbackKey)) ? feedbackKey : DEFAULT_KEY));

        public Sprite? GetBattleTextIconSprite(string key) =>
            assets.GetSprite($"ui/ostrel/textbattleicons/icon_text_{key}");
    }
}
