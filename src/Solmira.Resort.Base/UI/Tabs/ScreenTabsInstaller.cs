namespace Solmira.Resort.UI.Tabs;

internal sealed class ScreenTabsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        TabAssets.Register(AssetCatalogue.Current);
        container.Bind<ITabButtonFactory, TabButton.Factory>();
    }
}

/// <summary>The pictures of tabs. A screen has the usual ones unless it registers its own.</summary>
internal static class TabAssets
{
    private const string SELECTED = "ui/screens/{0}/sprites[{0}_tab_selected]";
    private const string UNSELECTED = "ui/screens/{0}/sprites[{0}_tab_unselected]";
    private const string ICON = "UI/Screens/Storage/Sprites[tab_{0}_icon]";

    extension(AssetService assets)
    {
        public Sprite? GetTabSelectedSprite(string screenName) => assets.GetSprite(string.Format(SELECTED, screenName));

        public Sprite? GetTabUnselectedSprite(string screenName) =>
            assets.GetSprite(string.Format(UNSELECTED, screenName));

        public Sprite? GetTabIconSprite(string key) => assets.GetSprite(string.Format(ICON, key));
    }

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.MapArt(AssetService.ROOT + SELECTED, "resort/cells/tab-on");
        catalogue.MapArt(AssetService.ROOT + UNSELECTED, "resort/cells/tab-off");
        catalogue.MapArt(AssetService.ROOT + ICON, "resort/icons/{0}");
    }
}
