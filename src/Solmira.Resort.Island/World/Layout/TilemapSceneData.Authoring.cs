using Solmira.Resort.World.Design;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

// A designer's commands, on the map of the active scene. The game itself calls none of them.
internal sealed partial class TilemapSceneData
{
    private static Node SceneRoot => Runtime.Current.Scenes.Active.Root;

    /// <summary>Takes every tilemap as it is now. Each building gets a new instance id.</summary>
    public void GetTileInfoFromScene()
    {
        var grid = SceneRoot.FindInChildren<Grid>() ?? throw new InvalidOperationException("The scene has no grid.");
        TilemapsInfo =
        [
            .. grid.Node.Children.Select(child => child.Find<Tilemap>()).OfType<Tilemap>().Select(CreateNewTileInfo),
        ];
    }

    public void GetSingleTileInfoFromScene(TilemapEnum target)
    {
        if (GetTilemapByName(target.ToString()) is { } tilemap)
            TilemapsInfo =
            [
                .. TilemapsInfo.Select(info => info.TilemapName == tilemap.Name ? CreateNewTileInfo(tilemap) : info),
            ];
    }

    public void PopulateSceneWithTileInfo()
    {
        foreach (var info in TilemapsInfo)
            if (GetTilemapByName(info.TilemapName) is not { } tilemap)
                Log.Error($"Tilemap with name: {info.TilemapName} does not exist");
            else
                foreach (var element in info.TileElements)
                    element.ApplyTo(tilemap);
    }

    public void ClearAllTilemaps() => SceneRoot.FindAll<Tilemap>().ForEach(tilemap => tilemap.ClearAllTiles());

    /// <summary>Logs how many cells of each neighborhood can be built on.</summary>
    public void CalculateTileCount()
    {
        if (
            GetTilemapByName(BUILDING_TILEMAP_NAME) is not { } buildings
            || GetTilemapByName(nameof(TilemapEnum.Neighborhoods)) is not { } neighborhoods
            || GetTilemapByName(nameof(TilemapEnum.Slots)) is not { } slots
        )
            return;
        var counts = buildings
            .CellBounds.Where(cell => !slots.HasTile(cell))
            .Select(neighborhoods.GetTile)
            .OfType<NeighborhoodTile>()
            .CountBy(tile => tile.NeighborhoodId);
        Log.Info(string.Concat(counts.Select(count => $"ID: {count.Key} :: Count: {count.Value} \n")));
    }

    private static Tilemap? GetTilemapByName(string name)
    {
        var tilemap = SceneRoot.FindAll<Tilemap>().Find(tilemap => tilemap.Name == name);
        if (tilemap is null)
            Log.Error($"Tilemap Not Found on Scene: {name}");
        return tilemap;
    }

    private static TilemapInfo CreateNewTileInfo(Tilemap tilemap)
    {
        List<TilemapTileInfo> elements = [];
        foreach (var cell in tilemap.CellBounds)
            if (tilemap.GetTile(cell) is { } tile and not IsoLinkTile)
                AddTileBaseByItsType(tilemap, elements, cell, tile);
        tilemap.CompressBounds();
        return new TilemapInfo(tilemap.Name, tilemap.CellBounds.Size, tilemap.CellBounds.Min, elements);
    }

    private static void AddTileBaseByItsType(Tilemap tilemap, List<TilemapTileInfo> elements, Int2 cell, TileBase tile)
    {
        if (tile is not (IsoTile or NeighborhoodTile or WaterTile or SlotTile or Tile))
        {
            Log.Error($"not supported type of tile: {tile.GetType().Name}");
            return;
        }
        var id = tilemap.Name == BUILDING_TILEMAP_NAME ? InstanceIds.New() : Guid.Empty;
        elements.Add(
            new(cell, tile, id)
            {
                TileColor = tilemap.GetColor(cell),
                TransformMatrix = tilemap.GetTransformMatrix(cell),
            }
        );
    }
}
