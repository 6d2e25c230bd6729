using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;
using static Solmira.Resort.World.Tiles.IsoTile;

namespace Solmira.Resort.World.Layout;

/// <summary>One cell of the marker under a lifted building.</summary>
internal readonly record struct PlacementTile(bool CanPlaceTile, SpecialTileDef TileDef);

/// <summary>
/// Decides where a tile may stand: on free cells, on the right ground, and for the player on unlocked land. The placed
/// object is the one made from the tile's template; its own cells count as free.
/// </summary>
internal sealed class PlaceTileUtility
{
    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject(nameof(TilemapEnum.Slots))]
    private readonly Tilemap m_slotsTilemap = null!;

    public bool IsValidSlot(SpecialTileDef tileDef, Int2 cell) =>
        m_slotsTilemap.GetTile(cell) switch
        {
            null => tileDef is SpecialTileDef.Terrain or SpecialTileDef.Hybrid,
            WaterTile => tileDef is SpecialTileDef.Water or SpecialTileDef.Hybrid,
            _ => false,
        };

    public bool IsValidSlot(IsoTile isoTile, Int2 origin) =>
        Footprint(isoTile, origin).All(part => IsValidSlot(part.Ground, part.Cell));

    /// <summary>Whether a cell is free. A link that has lost its origin is cleared away.</summary>
    public bool CanPlaceTile(Tilemap tilemap, Int2 cell, Node? placedObject)
    {
        if (!tilemap.HasTile(cell))
            return true;
        if (placedObject is null)
            return false;
        if (m_isoTilemapUtility.GetInstantiatedObjectAt(tilemap, cell) is { } spawned)
            return (spawned.Find<TileInjector>()?.Instance ?? spawned) == placedObject;
        if (tilemap.GetTile(cell) is not IsoLinkTile link || tilemap.GetTile(link.Origin) is IsoTile)
            return false;

        Log.Warning(
            "Not found base tile for IsoLinkTile, this could happen when clearing fixables and moving building in "
                + "neighborhood intersections"
        );
        m_isoTilemapUtility.RemoveTileAt(tilemap, cell);
        return true;
    }

    public bool CanPlaceAt(Tilemap tilemap, IsoTile isoTile, Int2 origin, Node? placedObject = null) =>
        Footprint(isoTile, origin).All(part => Fits(tilemap, part, placedObject));

    public bool CanPlaceBuildingAt(IsoTile isoTile, Int2 origin, Node? placedObject = null) =>
        CanPlaceAt(m_buildingsTilemap, isoTile, origin, placedObject);

    public bool CanPlaceAtNeighborhood(Tilemap tilemap, IsoTile isoTile, Int2 origin, Node? placedObject = null) =>
        Footprint(isoTile, origin).All(part => FitsOnOwnLand(tilemap, part, placedObject));

    /// <summary>Whether the player may put a new copy there, which is not mirrored whatever stood there before.</summary>
    public bool CanStartAt(IsoTile isoTile, Int2 origin) =>
        Footprint(isoTile, origin, isFlipped: false).All(part => FitsOnOwnLand(m_buildingsTilemap, part, null));

    public bool CanPlaceAtForLoading(Tilemap tilemap, IsoTile isoTile, Int2 origin, bool isFlipped) =>
        Footprint(isoTile, origin, isFlipped).All(part => Fits(tilemap, part, placedObject: null));

    /// <summary>The verdict on each cell of the footprint, by offset from the origin.</summary>
    public PlacementTile[,] GetPlacementTilesInfo(Tilemap tilemap, IsoTile isoTile, Int2 origin, Node? placedObject)
    {
        var size = isoTile.GetSize(m_isoTilemapUtility.IsTileFlipped(origin));
        var tiles = new PlacementTile[size.X, size.Y];
        foreach (var part in Footprint(isoTile, origin))
        {
            var (x, y) = part.Cell - origin;
            tiles[x, y] = new PlacementTile(FitsOnOwnLand(tilemap, part, placedObject), part.Ground);
        }
        return tiles;
    }

    private static IEnumerable<Part> Footprint(IsoTile tile, Int2 origin, bool isFlipped) =>
        Cells.Offsets(tile.GetSize(isFlipped)).Select(at => new Part(origin + at, tile.GetTileDef(at, isFlipped)));

    private IEnumerable<Part> Footprint(IsoTile tile, Int2 origin) =>
        Footprint(tile, origin, m_isoTilemapUtility.IsTileFlipped(origin));

    private bool Fits(Tilemap tilemap, Part part, Node? placedObject) =>
        CanPlaceTile(tilemap, part.Cell, placedObject) && IsValidSlot(part.Ground, part.Cell);

    private bool FitsOnOwnLand(Tilemap tilemap, Part part, Node? placedObject) =>
        Fits(tilemap, part, placedObject) && m_neighborhoodManager.IsNeighborhoodUnlocked(part.Cell);

    private readonly record struct Part(Int2 Cell, SpecialTileDef Ground);
}

/// <summary>Lists the tilemaps that the objects of its own tilemap collide with.</summary>
internal sealed class TilemapLayerCollision(params Tilemap[] tilemaps) : Component
{
    public IReadOnlyList<Tilemap> GetTilemapsCollision() => tilemaps;
}
