namespace Solmira.Resort.World.Tiles;

internal interface ITileDatabase
{
    bool HasTile(string guid);

    /// <summary>The address of a tile that <see cref="HasTile"/> knows.</summary>
    string GetTilePath(string guid);
}

/// <summary>Knows the address of every tile by its GUID.</summary>
internal sealed class TileDatabase(IReadOnlyList<TileDatabase.TileData> tiles) : ITileDatabase
{
    /// <summary>Of all tiles, among the game's assets.</summary>
    public const string LABEL = "tiles";

    private Dictionary<string, string> Cache => field ??= BuildCache();

    /// <summary>Gives each tile an address among the game's assets.</summary>
    public static TileDatabase Of(IEnumerable<IsoTile> tiles)
    {
        List<TileData> entries = [];
        foreach (var tile in tiles)
        {
            var entry = new TileData(tile.Guid, $"tiles/{entries.Count}/{tile.Guid}");
            AssetCatalogue.Current.Add(entry.Path, tile, LABEL);
            entries.Add(entry);
        }
        return new TileDatabase(entries);
    }

    public bool HasTile(string guid) => Cache.ContainsKey(guid);

    public string GetTilePath(string guid) => Cache[guid];

    private Dictionary<string, string> BuildCache()
    {
        Dictionary<string, string> paths = [];
        foreach (var (guid, path) in tiles)
            if (!paths.TryAdd(guid, path))
                Log.Error(
                    "There are two or more tiles with the same Guid. Please review the TileDatabase.asset. Duplicated: "
                        + guid
                );
        return paths;
    }

    public sealed record TileData(string Guid, string Path);
}

internal static class TileLoading
{
    /// <summary>Null, with a line in the log, for a tile that this version does not have.</summary>
    public static IsoTile? LoadTile(
        this ITileDatabase database,
        IAssetManager assets,
        string guid,
        Action<string> reportUnknown
    )
    {
        if (!database.HasTile(guid))
        {
            reportUnknown($"Couldn't find building '{guid}' in TileDatabase");
            return null;
        }
        var path = database.GetTilePath(guid);
        if (assets.HasAsset(path))
            return assets.GetAsset<IsoTile>(path);
        Log.Error($"Couldn't find asset for the building '{guid}' in the path '{path}'");
        return null;
    }
}
