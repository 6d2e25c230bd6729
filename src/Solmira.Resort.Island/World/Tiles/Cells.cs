namespace Solmira.Resort.World.Tiles;

/// <summary>The conventions that every tilemap of the map keeps.</summary>
internal static class Cells
{
    /// <summary>How saves and the log write a cell.</summary>
    public static string Text(Int2 cell) => $"({cell.X}, {cell.Y}, 0)";

    /// <summary>The offsets of a footprint from its origin, column by column.</summary>
    public static IEnumerable<Int2> Offsets(Int2 size)
    {
        for (var x = 0; x < size.X; x++)
        for (var y = 0; y < size.Y; y++)
            yield return new Int2(x, y);
    }

    /// <summary>The cells of a tilemap's bounds, counted from its back corner. Walking the result goes back to front.</summary>
    public static Int2[,] BackToFront(this Tilemap tilemap)
    {
        var bounds = tilemap.CellBounds;
        var cells = new Int2[bounds.Size.X, bounds.Size.Y];
        foreach (var offset in Offsets(bounds.Size))
            cells[offset.X, offset.Y] = bounds.Max - new Int2(1, 1) - offset;
        return cells;
    }

    /// <summary>Whether a tile with its origin on the cell is mirrored. That outlives the tile.</summary>
    public static bool IsFlipped(this Tilemap tilemap, Int2 cell) => tilemap.GetTransformMatrix(cell).M11 < 0;

    /// <summary>The origin of the footprint that covers a cell, or else the cell itself.</summary>
    public static Int2 OriginOf(this Tilemap tilemap, Int2 cell) => tilemap.GetTile<IsoLinkTile>(cell)?.Origin ?? cell;
}
