namespace Solmira.Common.Core.Assets;

/// <summary>The rigs of fighters and speakers, and the portraits cut from them.</summary>
public static class CharacterAssets
{
    private const string SPRITES = AssetService.ROOT + "actors/{0}/sprites/";

    // "BossKlak", "EvilKlak" and "NutkinMini" are drawn by the rigs "klak" and "nutkin".
    private static readonly string[] s_variantWords = ["boss", "evil", "mini"];

    public static Rig? FindRig(string prefabKey) =>
        Rigs.Find(s_variantWords.Aggregate(prefabKey.ToLowerInvariant(), (key, word) => key.Replace(word, "")))
        ?? Rigs.Find($"resort/{prefabKey}");

    internal static void Register(AssetCatalogue catalogue)
    {
        catalogue.Map("{0}_battle_SkeletonData", FindRig);
        catalogue.Map(SPRITES + "ch_hud_{0}", key => FindRig(key)?.GetPortrait(Portrait.Head));
        catalogue.Map(SPRITES + "ch_menu_{0}", key => Portraits(key, Portrait.Bust, "CH_Menu_"));
        catalogue.Map(SPRITES + "ch_{0}", key => Portraits(key, Portrait.Full, "CH_"));
    }

    private static SpriteAtlas? Portraits(string key, Portrait kind, string prefix) =>
        ArtAddresses.AtlasOf(FindRig(key)?.GetPortrait(kind), prefix + key);

    extension(AssetService assets)
    {
        /// <summary>A character's head.</summary>
        public Sprite? GetCharacterImage(string characterName) =>
            assets.GetSprite($"Actors/{characterName}/Sprites/CH_HUD_{characterName}");

        /// <summary>A character's whole figure.</summary>
        public Sprite? GetBattleCharacterSprite(string key) =>
            assets.GetSpriteInAtlas($"Actors/{key}/Sprites/CH_{key}", $"CH_{key}");

        /// <summary>A character's bust, as on its card.</summary>
        public Sprite? GetBattleCharacterMenuSprite(string key) =>
            assets.GetSpriteInAtlas($"Actors/{key}/Sprites/CH_Menu_{key}", $"CH_Menu_{key}");

        /// <summary>What an event of a rig's clip lets off.</summary>
        public Func<Node>? GetSpineParticle(string key) => assets.GetTemplate($"Particles/Prefabs/{key}.prefab");
    }
}
