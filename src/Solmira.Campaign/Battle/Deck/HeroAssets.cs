namespace Solmira.Campaign.Battle.Deck;

/// <summary>The heroes' class icons, and the shape of a hero who is still to come.</summary>
internal static class HeroAssets
{
    private const string ROOT = AssetService.ROOT + "ui/ostrel/";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.MapArt(ROOT + "charactersilhouettes/ch_silhouette_{0}.png", "units/silhouette");
        catalogue.MapArt(ROOT + "icon_flat_{0}[icon_flat_{0}]", "classes/{0}");
        catalogue.MapArt(ROOT + "icon_flat_{0}", "classes/{0}");
    }

    extension(AssetService assets)
    {
        public Sprite? GetNonImplementedCharacterSilhouetteImage(int characterNumber) =>
            assets.GetSprite($"ui/ostrel/charactersilhouettes/ch_silhouette_{characterNumber}.png")
            ?? assets.GetSprite("ui/ostrel/charactersilhouettes/ch_silhouette_9.png");

        public Sprite? GetClassIconSprite(string key) => assets.GetSprite($"ui/ostrel/icon_flat_{key}");
    }
}
