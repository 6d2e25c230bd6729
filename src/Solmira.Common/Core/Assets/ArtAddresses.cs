namespace Solmira.Common.Core.Assets;

/// <summary>Lets a feature say which pictures of content/art stand behind its addresses.</summary>
public static class ArtAddresses
{
    public static Sprite? FindArt(string key) => Art.Has(key) ? Art.Get(key) : null;

    /// <summary>An atlas that holds nothing but the sprite, under the given name.</summary>
    public static SpriteAtlas? AtlasOf(Sprite? sprite, string name) =>
        sprite is null ? null : new SpriteAtlas(sprite with { Name = name });

    /// <summary>Registers a family of addresses for pictures: both patterns hold "{0}" for the key.</summary>
    public static void MapArt(this AssetCatalogue catalogue, string addresses, string artKeys) =>
        catalogue.Map(addresses, key => FindArt(string.Format(artKeys, key)));

    internal static void RegisterIcons(AssetCatalogue catalogue)
    {
        catalogue.MapArt(AssetService.ROOT + "ui/ostrel/icon{0}", "icons/{0}");
        catalogue.MapArt(AssetService.ROOT + "ui/icons[{0}]", "icons/{0}");
    }
}
