using Solmira.Common.Startup.Content;

namespace Solmira.Resort.UI.Help;

internal sealed class HelperInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<HelperManager>();
        container.Bind<HelperPersistence>();
        container.BindScreen<HelperScreen>(HelperScreen.Template);
        AssetCatalogue.Current.Map(
            AssetService.ROOT + "ui/screens/helperscreen/sprites[{0}/{1}]",
            (folder, name) => ArtAddresses.FindArt($"resort/{folder}/{name}")
        );
    }
}

internal static class HelperAssets
{
    extension(AssetService assets)
    {
        public Sprite? GetHelperResource(string resource) =>
            assets.GetSprite(
                $"UI/Screens/HelperScreen/Sprites[{resource}]" is var path && assets.HasAsset(path)
                    ? path
                    : "UI/Screens/Mail/Sprites[inbox-picture1]"
            );
    }
}

/// <summary>Loads the helps of the player's language, or else the English ones.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class HelpersLoadingOperation(ICacheManager cache, IHelperManager helperManager)
    : LanguageLoadingOperation<Helper>(nameof(HelpersLoadingOperation))
{
    public override string FailTitle => "Failed to load helpers file";
    public override string FailDescription => "There was an error getting helpers file." + TRY_AGAIN;

    protected override bool TryRead(string language, ref Dictionary<string, Helper> table) =>
        cache.TryGetLatestHelperMessageData(language, ref table);

    protected override void Use(Dictionary<string, Helper> table) => helperManager.SetHelpers([], table);
}
