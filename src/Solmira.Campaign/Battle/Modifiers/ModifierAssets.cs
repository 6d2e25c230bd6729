namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>The pictures of what lies on the board.</summary>
internal static class ModifierAssets
{
    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.Map(AssetService.ROOT + "gridmodifiers/{0}/{0}", key => ArtAddresses.AtlasOf(Find(key), key));
        catalogue.Map(PictureOf("{0}"), Find);
    }

    /// <summary>The address of a modifier's picture.</summary>
    public static string PictureOf(string key) => $"{AssetService.ROOT}battle/modifiers/icons[{key}]";

    private static Sprite? Find(string key) => ArtAddresses.FindArt($"modifiers/{ArtOf(key)}");

    private static string ArtOf(string key) =>
        key switch
        {
            "burningground" => "burning-ground",
            "energyboost" => "energy-boost",
            "teleport" => "teleport-a",
            _ when key.StartsWith("teleport") => $"teleport-{key[^1]}",
            _ => key,
        };

    extension(AssetService assets)
    {
        public Sprite? GetGridModifierSprite(string? key) =>
            assets.GetSpriteInAtlas($"gridmodifiers/{key}/{key}", key ?? "");
    }
}
