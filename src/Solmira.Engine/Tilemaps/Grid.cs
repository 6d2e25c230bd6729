namespace Solmira.Engine.Tilemaps;

/// <summary>
/// An isometric grid, shared by the tilemaps below its node. X runs up and to the right, Y up and to the left, and a
/// cell's place is its bottom corner.
/// </summary>
public sealed class Grid : Component
{
    // A corner belongs to its own cell, however the sums that led to it were rounded.
    private const float EPSILON = 0.001f;

    /// <summary>The width and height of a cell's diamond.</summary>
    public Vector2 CellSize { get; init; } = new(1.72f, 1);

    public Vector2 CellToWorld(Int2 cell) => CellToWorld(new Vector2(cell.X, cell.Y));

    /// <summary>For places between the corners: (0.5, 0.5) is the middle of cell (0, 0).</summary>
    public Vector2 CellToWorld(Vector2 cells) => Node.ToWorld(CellToLocal(cells));

    public Vector2 GetCellCenterWorld(Int2 cell) => CellToWorld(new Vector2(cell.X + 0.5f, cell.Y + 0.5f));

    public Int2 WorldToCell(Vector2 point) => LocalToCell(Node.ToLocal(point));

    public Vector2 CellToLocal(Int2 cell) => CellToLocal(new Vector2(cell.X, cell.Y));

    public Vector2 CellToLocal(Vector2 cells) => new Vector2(cells.X - cells.Y, cells.X + cells.Y) * CellSize / 2;

    public Int2 LocalToCell(Vector2 point)
    {
        var steps = point / CellSize;
        return new Int2((int)MathF.Floor(steps.Y + steps.X + EPSILON), (int)MathF.Floor(steps.Y - steps.X + EPSILON));
    }

    /// <summary>The upright rectangle around a block of cells, in the grid's own space.</summary>
    public Rect LocalRectOf(CellBounds cells) =>
        Rect.Between(
            new Vector2(CellToLocal(new Int2(cells.Min.X, cells.Max.Y)).X, CellToLocal(cells.Min).Y),
            new Vector2(CellToLocal(new Int2(cells.Max.X, cells.Min.Y)).X, CellToLocal(cells.Max).Y)
        );
}
