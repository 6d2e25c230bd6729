namespace Solmira.Game.BattleMeta.Feedback;

/// <summary>Where the templates of effect views are found.</summary>
internal static class VFXAssets
{
    public const string LABEL = "VFX";
    public const string ART_FOLDER = "effects/";
    public const string DEFAULT_KEY = "Default";

    public static void Register(string key, Func<Node> template) =>
        AssetCatalogue.Current.AddTemplate(AssetService.ROOT + PathOf(key), template, LABEL);

    private static string PathOf(string key) => $"Battle/VFXs/{key}VFX.prefab";

    extension(AssetService assets)
    {
        /// <summary>The key's template, or else the default one, which shows nothing.</summary>
        public Func<Node>? GetFeedbackView(string feedbackKey) =>
            assets.GetTemplate(PathOf(assets.HasAsset(PathOf(feedbackKey)) ? feedbackKey : DEFAULT_KEY));
    }
}
