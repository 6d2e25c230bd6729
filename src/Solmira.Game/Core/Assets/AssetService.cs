namespace Solmira.Game.Core.Assets;

/// <summary>
/// Turns a feature's keys into asset addresses, and falls back to a default where a key has no art. Getters that need a
/// feature's own types are extensions in that feature's folder.
/// </summary>
public sealed class AssetService(IAssetManager assetManager)
{
    /// <summary>What every path is prefixed with to make its address.</summary>
    public const string ROOT = "assets/assets/dynamic/";

    public bool HasAsset(string path) => assetManager.HasAsset(ROOT + path.ToLowerInvariant());

    public T? GetAsset<T>(string path)
        where T : class
    {
        if (path.Contains(".png"))
            Log.Warning($"[AssetService] trying to load sprite at {path} without using atlas");
        var address = ROOT + path.ToLowerInvariant();
        var asset = assetManager.GetAsset<T>(address);
        if (asset is null)
            Log.Warning($"[AssetService] was not able to load asset at {address}");
        return asset;
    }

    public Sprite? GetSprite(string path) => GetAsset<Sprite>(path);

    public Func<Node>? GetTemplate(string path) => GetAsset<Func<Node>>(path);

    /// <summary>The atlas's first sprite whose name contains the given one.</summary>
    public Sprite? GetSpriteInAtlas(string atlasPath, string spriteName) =>
        GetAsset<SpriteAtlas>(atlasPath)
            ?.Sprites.FirstOrDefault(sprite => sprite.Name.Contains(spriteName, StringComparison.OrdinalIgnoreCase));

    public void StartWarmingForLabel(string label) => assetManager.StartWarmingForLabel(label);

    public Func<Node>? GetSpineParticle(string key) => GetTemplate($"Particles/Prefabs/{key}.prefab");

    /// <summary>A character's head.</summary>
    public Sprite? GetCharacterImage(string characterName) =>
        GetSprite($"Actors/{characterName}/Sprites/CH_HUD_{characterName}");

    /// <summary>A character's whole figure.</summary>
    public Sprite? GetBattleCharacterSprite(string key) =>
        GetSpriteInAtlas($"Actors/{key}/Sprites/CH_{key}", $"CH_{key}");

    /// <summary>A character's bust, as on its card.</summary>
    public Sprite? GetBattleCharacterMenuSprite(string key) =>
        GetSpriteInAtlas($"Actors/{key}/Sprites/CH_Menu_{key}", $"CH_Menu_{key}");

    public Sprite? GetNonImplementedCharacterSilhouetteImage(int characterNumber) =>
        GetSprite($"ui/ostrel/charactersilhouettes/ch_silhouette_{characterNumber}.png")
        ?? GetSprite("ui/ostrel/charactersilhouettes/ch_silhouette_9.png");

    public Sprite? GetGridModifierSprite(string? key) => GetSpriteInAtlas($"gridmodifiers/{key}/{key}", key ?? "");

    public Sprite? GetPlayerSpellSprite(string key) => GetSprite($"ui/ostrel/spell/{key}");

    public Sprite? GetClassIconSprite(string key) => GetSprite($"ui/ostrel/icon_flat_{key}");

    public Sprite? GetBattleTextIconSprite(string key) => GetSprite($"ui/ostrel/textbattleicons/icon_text_{key}");

    public Sprite? GetRewardContainerImage(string rarity) => GetSprite($"ui/ostrel/icons/reward_{rarity}.png");

    public Sprite? GetCurrencyIcon() => GetSprite("ui/ostrel/icons/currency_icon_reward.png");

    /// <summary>All stages share one icon.</summary>
    public Sprite? GetStageIcon(string stageName) => GetSprite("Battle/Stages/Icons[monsterIcon]");

    public Sprite? GetResourceSprite(string spriteShortPath) => GetSprite($"UI/Icons[{spriteShortPath}]");

    public Sprite? GetIcon(string icon) => GetSprite($"UI/Icons/{icon}") ?? GetSprite($"UI/Ostrel/Icon{icon}");
}
