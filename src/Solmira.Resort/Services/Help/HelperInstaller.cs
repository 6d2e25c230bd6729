using Solmira.Common.Startup.Content;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Services.Help;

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
