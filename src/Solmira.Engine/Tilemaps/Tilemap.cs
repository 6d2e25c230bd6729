namespace Solmira.Engine.Tilemaps;

/// <summary>
/// One layer of cells on the <see cref="Tilemaps.Grid"/> above it. Each has a tile, a colour, a matrix and perhaps an
/// object that its tile spawned. A <see cref="TilemapRenderer"/> on the same node shows the tiles' sprites.
/// </summary>
public sealed class Tilemap : Component
{
    private readonly Dictionary<Int2, Cell> m_cells = [];
    private readonly Dictionary<Int2, Matrix3x2> m_matrices = [];

    public Grid Grid =>
        field ??= Node.FindInParents<Grid>() ?? throw new InvalidOperationException($"\"{Node}\" lies on no grid.");

    public string Name => Node.Name;

    /// <summary>Grows with every tile that is set, and does not shrink when tiles go.</summary>
    public CellBounds CellBounds { get; set; }

    /// <summary>Changes whenever a cell may look different.</summary>
    internal int Version { get; private set; }

    internal Dictionary<Int2, Cell> Cells => m_cells;

    public Vector2 CellToWorld(Int2 cell) => Grid.CellToWorld(cell);

    public Vector2 GetCellCenterWorld(Int2 cell) => Grid.GetCellCenterWorld(cell);

    public Int2 WorldToCell(Vector2 point) => Grid.WorldToCell(point);

    public bool HasTile(Int2 cell) => m_cells.ContainsKey(cell);

    public TileBase? GetTile(Int2 cell) => m_cells.GetValueOrDefault(cell)?.Tile;

    /// <summary>Null also for a tile of another kind.</summary>
    public T? GetTile<T>(Int2 cell)
        where T : TileBase => GetTile(cell) as T;

    /// <summary>What the cell's tile answered when it was last asked.</summary>
    public TileData GetTileData(Int2 cell) => m_cells.GetValueOrDefault(cell)?.Data ?? default;

    public Node? GetInstantiatedObject(Int2 cell) =>
        m_cells.GetValueOrDefault(cell)?.Spawned is { IsDestroyed: false } spawned ? spawned : null;

    /// <summary>Destroys the old tile's object. The new one's is spawned and started before this returns.</summary>
    public void SetTile(Int2 cell, TileBase? tile)
    {
        Version++;
        if (m_cells.Remove(cell, out var old))
            old.Spawned?.Destroy();
        if (tile is null)
            return;

        CellBounds = CellBounds.Including(cell);
        var made = m_cells[cell] = new Cell(tile);
        made.Data = tile.GetTileData(cell, this);
        if (made.Data.Template is { } template)
        {
            made.Spawned = template();
            made.Spawned.LocalPosition = Grid.CellToLocal(cell);
            Node.Add(made.Spawned);
        }
        tile.StartUp(cell, this, made.Spawned);
    }

    /// <summary>Takes the matrices too, and leaves the bounds.</summary>
    public void ClearAllTiles()
    {
        foreach (var cell in m_cells.Keys.ToList())
            SetTile(cell, null);
        m_matrices.Clear();
    }

    /// <summary>Asks the tile for its data again. Its object stays.</summary>
    public void RefreshTile(Int2 cell)
    {
        Version++;
        if (m_cells.TryGetValue(cell, out var known))
            known.Data = known.Tile.GetTileData(cell, this);
    }

    public void RefreshAllTiles()
    {
        foreach (var cell in m_cells.Keys)
            RefreshTile(cell);
    }

    public Color GetColor(Int2 cell) => m_cells.GetValueOrDefault(cell)?.Color ?? Color.White;

    /// <summary>Tints the cell's sprite, until its tile goes.</summary>
    public void SetColor(Int2 cell, Color color)
    {
        Version++;
        m_cells.GetValueOrDefault(cell)?.Color = color;
    }

    public Matrix3x2 GetTransformMatrix(Int2 cell) => m_matrices.GetValueOrDefault(cell, Matrix3x2.Identity);

    /// <summary>The matrix outlives the cell's tile. It moves the sprite about the corner, and leaves the object alone.</summary>
    public void SetTransformMatrix(Int2 cell, Matrix3x2 matrix)
    {
        Version++;
        if (matrix.IsIdentity)
            m_matrices.Remove(cell);
        else
            m_matrices[cell] = matrix;
    }

    /// <summary>Shrinks the bounds to the cells that hold a tile.</summary>
    public void CompressBounds() =>
        CellBounds = m_cells.Keys.Aggregate(default(CellBounds), (bounds, cell) => bounds.Including(cell));

    internal sealed class Cell(TileBase tile)
    {
        public TileBase Tile => tile;
        public TileData Data { get; set; }
        public Color Color { get; set; } = Color.White;
        public Node? Spawned { get; set; }
    }
}
