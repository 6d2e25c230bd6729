namespace Solmira.Campaign.Battle.Spells;

/// <summary>The pictures of spells.</summary>
internal static class SpellAssets
{
    public static void Register(AssetCatalogue catalogue) =>
        catalogue.MapArt(AssetService.ROOT + "ui/ostrel/spell/{0}", "spells/{0}");

    extension(AssetService assets)
    {
        public Sprite? GetPlayerSpellSprite(string key) => assets.GetSprite($"ui/ostrel/spell/{key}");
    }
}
