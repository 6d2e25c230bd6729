using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.World.Layout;

/// <summary>Puts tiles of several cells on a tilemap, flips and removes them, and keeps the saved layout in step.</summary>
internal sealed class IsoTilemapUtility
{
    [Inject]
    private readonly BuildingsTilemapCellPersistable m_buildingsTilemapCellPersistable = null!;

    [Inject]
    private readonly IEditMode m_editMode = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject(nameof(TilemapEnum.Shop))]
    private readonly Tilemap m_shopTilemap = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    /// <summary>Places a tile with its whole footprint, in place of whatever covers any of those cells.</summary>
    /// <param name="isFlipped">Null keeps the cell's own state.</param>
    public void SetIsoTileAt(
        Tilemap tilemap,
        Int2 cell,
        IsoTile isoTile,
        Guid instanceId,
        bool isDesignedBuilding = false,
        bool setAsDirty = true,
        bool? isFlipped = null
    )
    {
        var flipped = isFlipped ?? tilemap.IsFlipped(cell);
        var footprint = Cells.Offsets(isoTile.GetSize(flipped)).Select(offset => cell + offset).ToList();
        foreach (var covered in footprint.Prepend(cell).Where(tilemap.HasTile))
            RemoveTileAt(tilemap, covered);

        // The object starts on a cell that is mirrored already.
        if (flipped != tilemap.IsFlipped(cell))
            FlipTilemap(tilemap, cell);
        foreach (var covered in footprint.Skip(1))
            tilemap.SetTile(covered, new IsoLinkTile(cell));
        tilemap.SetTile(cell, isoTile);
        tilemap.GetInstantiatedObject(cell)?.Find<TileInjector>()?.SetInstanceId(instanceId);
        if (setAsDirty)
            SetAsDirty(tilemap, cell, isDesignedBuilding);
    }

    public void SetTileAt(Tilemap tilemap, Int2 cell, TileBase tile, Guid instanceId = default, bool? isFlipped = null)
    {
        if (tilemap.HasTile(cell))
            RemoveTileAt(tilemap, cell);
        if (tile is IsoTile isoTile)
            SetIsoTileAt(tilemap, cell, isoTile, instanceId, isFlipped: isFlipped);
        else
            tilemap.SetTile(cell, tile);
    }

    /// <summary>Removes the whole tile that covers a cell.</summary>
    public void RemoveTileAt(Tilemap tilemap, Int2 cell)
    {
        if (!tilemap.HasTile(cell))
        {
            Log.Warning($"Trying to remove inexistent tile at {Cells.Text(cell)}");
            return;
        }
        var origin = tilemap.OriginOf(cell);
        if (tilemap.GetTile(origin) is IsoTile)
            RemoveIsoTileAt(tilemap, origin, setAsDirty: true);

        // Also a link that its origin has forgotten.
        tilemap.SetTile(cell, null);
    }

    public void RemoveIsoTileAt(Tilemap tilemap, Int2 origin, bool setAsDirty)
    {
        // A tile may have been flipped since its links were laid, so they are looked for both ways round.
        if (tilemap.GetTile(origin) is IsoTile tile)
            foreach (var offset in Cells.Offsets(tile.GetSize(false)).Concat(Cells.Offsets(tile.GetSize(true))))
                if (tilemap.GetTile<IsoLinkTile>(origin + offset)?.Origin == origin)
                    tilemap.SetTile(origin + offset, null);
        tilemap.SetTile(origin, null);
        if (setAsDirty)
            SetAsDirty(tilemap, origin, isDesigned: false);
    }

    /// <summary>Empties a block of cells, whatever they are linked to, and leaves the save alone.</summary>
    public void RemoveTileBySize(Tilemap tilemap, Int2 cell, Int2 size)
    {
        foreach (var offset in Cells.Offsets(size))
            tilemap.SetTile(cell + offset, null);
    }

    public void FlipTilemap(Tilemap tilemap, Int2 cell)
    {
        var matrix = tilemap.GetTransformMatrix(cell);
        tilemap.SetTransformMatrix(cell, matrix with { M11 = -matrix.M11 });
    }

    /// <summary>Records a cell in the saved layout. A building that is only being bought is not recorded.</summary>
    public void SetAsDirty(Tilemap tilemap, Int2 cell, bool isDesigned)
    {
        if (tilemap != m_shopTilemap)
            m_buildingsTilemapCellPersistable.SetCellKey(cell, isDesigned);
    }

    /// <summary>The footprint of a tile at a cell. In edit mode it is mirrored if the lifted building is.</summary>
    public Int2 GetIsoTileSize(Tilemap tilemap, Int2 cell, IsoTile tile) =>
        tile.GetSize(m_editMode.IsLiftedFlipped(tilemap) ?? tilemap.IsFlipped(cell));

    public Int2 GetSize(Int2 cell, Tilemap tilemap, IsoTile isoTile, bool? isFlipped = null) =>
        isoTile.GetSize(isFlipped ?? tilemap.IsFlipped(cell));

    public Int2 GetSize(Vector2 worldPosition, Tilemap tilemap, IsoTile isoTile) =>
        GetSize(tilemap.WorldToCell(worldPosition), tilemap, isoTile);

    /// <param name="forceUseParamPos">Unless set, edit mode answers for the lifted building, whatever the position.</param>
    public bool IsTileFlipped(Vector2 worldPosition, Tilemap tilemap, bool forceUseParamPos = false) =>
        (forceUseParamPos ? null : m_editMode.IsLiftedFlipped(tilemap))
        ?? tilemap.IsFlipped(tilemap.WorldToCell(worldPosition));

    /// <inheritdoc cref="IsTileFlipped(Vector2, Tilemap, bool)"/>
    public bool IsTileFlipped(Int2 cell, bool forceUseParamPos = false) =>
        IsTileFlipped(m_buildingsTilemap.CellToWorld(cell), m_buildingsTilemap, forceUseParamPos);

    /// <summary>The <see cref="TileInjector"/>'s node of the tile that covers a cell.</summary>
    public Node? GetInstantiatedObjectAt(Tilemap tilemap, Int2 cell) =>
        tilemap.GetInstantiatedObject(tilemap.OriginOf(cell));

    public List<Node> GetInstantiatedObjectsThatOverlap(Tilemap tilemap, Int2 cell, IsoTile tile) =>
        [
            .. Cells
                .Offsets(GetIsoTileSize(tilemap, cell, tile))
                .Select(offset => GetInstantiatedObjectAt(tilemap, cell + offset))
                .OfType<Node>()
                .Distinct(),
        ];

    public TileBase? GetTileAt(Tilemap tilemap, Int2 cell) => tilemap.GetTile(tilemap.OriginOf(cell));

    /// <inheritdoc cref="Cells.BackToFront"/>
    public Int2[,] GetCells(Tilemap tilemap) => tilemap.BackToFront();

    /// <summary>Only unlocked land belongs to the player's saved map.</summary>
    public bool IsInsideSaveBounds(Int2 cell) => m_neighborhoodManager.IsNeighborhoodUnlocked(cell);

    public bool IsInsideSaveBounds(Vector2 worldPosition) =>
        IsInsideSaveBounds(m_buildingsTilemap.WorldToCell(worldPosition));

    /// <summary>Both ends are excluded.</summary>
    public bool IsInsideBounds(Int2 cell, CellBounds bounds) =>
        bounds.Contains(cell) && cell.X != bounds.Min.X && cell.Y != bounds.Min.Y;

    public bool IsInsideBoundsSize(Int2 cell, CellBounds bounds) => cell.X < bounds.Size.X && cell.Y < bounds.Size.Y;

    /// <inheritdoc cref="CellNumbering"/>
    public ISortData GetSortValues(Tilemap tilemap, IReadOnlyDictionary<Int2, Int2>? fixtures = null) =>
        new CellNumbering(tilemap, fixtures).NumberAll();
}
