namespace Solmira.Resort.World.Tiles;

/// <summary>
/// Something that stands on the map. It lies on its origin, the cell of its footprint with the lowest X and Y; the
/// others hold <see cref="IsoLinkTile"/>s. One tile serves every copy.
/// </summary>
internal class IsoTile : TileBase
{
    private SpecialTileDef[,]? m_specialTileInfoCache;
    private SpecialTileDef[,]? m_flippedSpecialTileInfo;

    /// <summary>The names are parts of asset addresses; the values are the least areas.</summary>
    public enum SizeDef
    {
        Undefined = 0,
        Small = 1,
        Big = 5,
    }

    /// <summary>The ground that a cell of the footprint needs.</summary>
    public enum SpecialTileDef
    {
        Terrain,
        Water,
        Hybrid,
    }

    /// <summary>Names the tile in saves, so it must never change.</summary>
    public required string Guid { get; init; }

    /// <summary>Spawned on the origin below a <see cref="TileInjector"/>. Its components may ask for this tile by injection.</summary>
    public Func<Node>? Template { get; init; }

    /// <summary>Drawn only by a tile without a template.</summary>
    public Sprite? Sprite { get; init; }

    /// <summary>The footprint in cells, unflipped.</summary>
    public Int2 Size { get; init; } = new(1, 1);

    /// <summary>The key of the building model; empty for scenery.</summary>
    public string ModelKey { get; init; } = "";
    public bool IsMovable { get; init; }
    public bool IsWalkable { get; init; }
    public bool IsFlipLocked { get; init; }

    /// <summary>Whether buying one goes straight on to placing another.</summary>
    public bool ShouldPlaceNext { get; init; } = true;

    /// <summary>The ground of each cell, row by row from the highest Y; empty where all of it is land.</summary>
    public IReadOnlyList<SpecialTileDef> SpecialTileInfos { get; init; } = [];

    /// <summary>The tilemap on which a copy started last. One that is being bought counts as a building.</summary>
    public TilemapEnum TilemapEnum { get; set; }

    public bool HasSpecialTile => SpecialTileInfos.Count > 0;
    public bool IsBuilding => Template is not null && ModelKey != "";

    public static SpecialTileDef[,] FlipMatrix(SpecialTileDef[,] matrix)
    {
        var mirrored = new SpecialTileDef[matrix.GetLength(1), matrix.GetLength(0)];
        for (var x = 0; x < matrix.GetLength(0); x++)
        for (var y = 0; y < matrix.GetLength(1); y++)
            mirrored[y, x] = matrix[x, y];
        return mirrored;
    }

    /// <summary>Mirroring swaps the two axes.</summary>
    public Int2 GetSize(bool isFlipped) => isFlipped ? new Int2(Size.Y, Size.X) : Size;

    public int CalculateArea() => Size.X * Size.Y;

    public SizeDef GetSizeDefinition()
    {
        var area = CalculateArea();
        if (area < 0)
            Log.Error($"SizeDef could not be calculated for object '{Name}'. It's area is '{area}' is that correct?");
        return Enum.GetValues<SizeDef>().LastOrDefault(size => (int)size <= area);
    }

    /// <summary><see cref="SpecialTileInfos"/> by offset from the origin.</summary>
    public SpecialTileDef[,] GetCells() => m_specialTileInfoCache ??= ReadSpecialTiles();

    public SpecialTileDef[,] GetSpecialTileInfo(bool isFlipped) =>
        isFlipped ? m_flippedSpecialTileInfo ??= FlipMatrix(GetCells()) : GetCells();

    public SpecialTileDef GetTileDef(Int2 offset, bool isFlipped) =>
        HasSpecialTile ? GetSpecialTileInfo(isFlipped)[offset.X, offset.Y] : SpecialTileDef.Terrain;

    public override TileData GetTileData(Int2 cell, Tilemap tilemap) =>
        Template is null ? new(Sprite, HasCollider: true) : new(Template: TileInjector.Template, HasCollider: true);

    public override void StartUp(Int2 cell, Tilemap tilemap, Node? spawned)
    {
        if (Enum.TryParse(tilemap.Name, out TilemapEnum host))
            TilemapEnum = host == TilemapEnum.Shop ? TilemapEnum.Buildings : host;
        if (Template is not null)
            spawned?.Find<TileInjector>()?.Create(cell, Template(), this, tilemap.GetTransformMatrix(cell));
    }

    private SpecialTileDef[,] ReadSpecialTiles()
    {
        var cells = new SpecialTileDef[Size.X, Size.Y];
        foreach (var (index, ground) in SpecialTileInfos.Index())
            cells[index % Size.X, Size.Y - 1 - index / Size.X] = ground;
        return cells;
    }
}
