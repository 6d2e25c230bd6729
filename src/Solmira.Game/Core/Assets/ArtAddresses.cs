namespace Solmira.Game.Core.Assets;

/// <summary>Says which picture of content/art, or which rig, stands behind each of the shared addresses.</summary>
public static class ArtAddresses
{
    private const string ROOT = AssetService.ROOT;

    // "BossKlak", "EvilKlak" and "NutkinMini" are drawn by the rigs "klak" and "nutkin".
    private static readonly string[] s_variantWords = ["boss", "evil", "mini"];

    public static Rig? FindRig(string prefabKey) =>
        Rigs.Find(s_variantWords.Aggregate(prefabKey.ToLowerInvariant(), (key, word) => key.Replace(word, "")));

    /// <summary>Registers a family of addresses for pictures: both patterns hold "{0}" for the key.</summary>
    public static void MapArt(this AssetCatalogue catalogue, string addresses, string artKeys) =>
        catalogue.Map(addresses, key => FindArt(string.Format(artKeys, key)));

    internal static void Register(AssetCatalogue catalogue)
    {
        catalogue.Map("{0}_battle_SkeletonData", FindRig);
        catalogue.Map(ROOT + "actors/{0}/sprites/ch_hud_{0}", key => FindRig(key)?.GetPortrait(Portrait.Head));
        catalogue.Map(ROOT + "actors/{0}/sprites/ch_menu_{0}", key => Portraits(key, Portrait.Bust, "CH_Menu_"));
        catalogue.Map(ROOT + "actors/{0}/sprites/ch_{0}", key => Portraits(key, Portrait.Full, "CH_"));
        catalogue.Map(ROOT + "gridmodifiers/{0}/{0}", key => AtlasOf(FindArt($"modifiers/{ModifierArt(key)}"), key));
        catalogue.Map(ROOT + "ui/ostrel/charactersilhouettes/ch_silhouette_{0}.png", _ => FindArt("units/silhouette"));
        catalogue.Map(ROOT + "ui/ostrel/icons/{0}_icon_reward.png", _ => FindArt("icons/coins"));
        catalogue.Map(ROOT + "battle/stages/icons[{0}]", _ => FindArt("icons/skull"));
        catalogue.MapArt(ROOT + "ui/ostrel/icons/reward_{0}.png", "kit/item-{0}");
        catalogue.MapArt(ROOT + "ui/ostrel/spell/{0}", "spells/{0}");
        catalogue.MapArt(ROOT + "ui/ostrel/icon_flat_{0}[icon_flat_{0}]", "classes/{0}");
        catalogue.MapArt(ROOT + "ui/ostrel/icon_flat_{0}", "classes/{0}");
        catalogue.Map(
            ROOT + "ui/ostrel/textbattleicons/icon_text_{0}",
            key => FindArt(key == "critical" ? "status/critical-damage" : $"status/{key}")
        );
        catalogue.MapArt(ROOT + "ui/ostrel/icon{0}", "icons/{0}");
        catalogue.MapArt(ROOT + "ui/icons[{0}]", "icons/{0}");
    }

    private static Sprite? FindArt(string key) => Art.Has(key) ? Art.Get(key) : null;

    private static SpriteAtlas? Portraits(string key, Portrait kind, string prefix) =>
        AtlasOf(FindRig(key)?.GetPortrait(kind), prefix + key);

    private static SpriteAtlas? AtlasOf(Sprite? sprite, string name) =>
        sprite is null ? null : new SpriteAtlas(sprite with { Name = name });

    private static string ModifierArt(string key) =>
        key switch
        {
            "burningground" => "burning-ground",
            "energyboost" => "energy-boost",
            _ when key.StartsWith("teleport") => $"teleport-{key[^1]}",
            _ => key,
        };
}
