namespace Solmira.Common.Core.Assets;

/// <summary>Loads assets by their complete address or by label. What it has loaded stays loaded.</summary>
public interface IAssetManager
{
    bool HasAsset(string path);

    T? GetAsset<T>(string path)
        where T : class;

    T[] GetAllAssetsAtPath<T>(string searchPattern);

    /// <summary>Prepares the assets of a label in the background, so that their first use does not stall.</summary>
    void StartWarmingForLabel(string label);
}

public sealed class AddressablesBasedAssetManager : IAssetManager
{
    private readonly AssetCatalogue m_catalogue = AssetCatalogue.Current;

    public bool HasAsset(string path) => m_catalogue.Find(path) is not null;

    public T? GetAsset<T>(string path)
        where T : class
    {
        try
        {
            var asset = (T?)m_catalogue.Find(path);
            if (asset is null)
                Log.Warning($"Trying to get asset {path}, this asset dont exist");
            return asset;
        }
        catch
        {
            Log.Error($"Error Loading Asset from address {path}");
            throw;
        }
    }

    public T[] GetAllAssetsAtPath<T>(string searchPattern) =>
        [.. m_catalogue.WithLabel(searchPattern).Select(entry => entry.Asset).OfType<T>()];

    public void StartWarmingForLabel(string label)
    {
        Report($"Start Warming for label \"{label}\"");
        foreach (var (address, asset) in m_catalogue.WithLabel(label))
        {
            Runtime.Current.Get<Renderer>().Warm([.. SpritesOf(asset)]);
            Report($"Finish loading for asset \"{address}\" Warming for label \"{label}\"");
        }
        Report($"Finish loading for label \"{label}\"");
    }

    private static IEnumerable<Sprite> SpritesOf(object asset) =>
        asset switch
        {
            Sprite sprite => [sprite],
            Func<Node> template => template()
                .FindAll<Visual>(includeInactive: true)
                .Select(visual => (visual as SpriteRenderer)?.Sprite ?? (visual as Image)?.Sprite)
                .OfType<Sprite>(),
            _ => [],
        };

    private static void Report(string progress) =>
        Log.Info($"[AddressablesBasedAssetManager] {progress} at time {Time.UnscaledNow:0.00}");
}

/// <summary>Sprites that are picked by name from one address.</summary>
public sealed record SpriteAtlas(params Sprite[] Sprites);
