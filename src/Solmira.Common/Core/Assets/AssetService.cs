namespace Solmira.Common.Core.Assets;

/// <summary>
/// Finds assets by path. A feature's getters are extensions in that feature's folder, beside the code that registers
/// their addresses.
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

    public Sprite? GetResourceSprite(string spriteShortPath) => GetSprite($"UI/Icons[{spriteShortPath}]");

    public Sprite? GetIcon(string icon) => GetSprite($"UI/Icons/{icon}") ?? GetSprite($"UI/Ostrel/Icon{icon}");
}
