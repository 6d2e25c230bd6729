namespace Solmira.Resort.World.Tiles.Sorting;

/// <summary>
/// Numbers the tiles from the back to the front. A footprint shares one number, and an empty cell has that of the tile
/// before it, which is where somebody standing there belongs.
/// </summary>
/// <param name="fixtures">The origin of each cell on which something stands that is no tile.</param>
internal sealed class CellNumbering(Tilemap tilemap, IReadOnlyDictionary<Int2, Int2>? fixtures)
{
    private static readonly Int2 s_alongX = new(1, 0);
    private static readonly Int2 s_alongY = new(0, 1);

    private readonly SortData m_sort = new(tilemap.CellBounds);
    private readonly HashSet<Int2> m_met = [];
    private int m_count;

    public ISortData NumberAll()
    {
        foreach (var cell in tilemap.BackToFront())
            Number(cell);
        return m_sort;
    }

    /// <summary>A wide building is met in its last column, and must wait for what lies behind its other ones.</summary>
    private void Number(Int2 cell)
    {
        var origin = OriginOf(cell);
        if (!tilemap.CellBounds.Contains(cell) || !m_met.Add(origin))
            return;
        var size = new Int2(Extent(origin, s_alongX), Extent(origin, s_alongY));
        for (var y = size.Y - 1; y >= 0; y--)
            Number(origin + new Int2(size.X, y));
        for (var x = size.X - 1; x >= 0; x--)
            Number(origin + new Int2(x, size.Y));

        if (tilemap.GetTile(cell) is IsoTile or IsoLinkTile || fixtures?.ContainsKey(cell) == true)
            m_count++;
        else if (tilemap.GetInstantiatedObject(cell) is { } stray)
            Log.Warning($"Tile must be IsoTile: {stray.Name}");
        foreach (var offset in Cells.Offsets(size))
            m_sort.SetValue(origin + offset, m_count);
    }

    private int Extent(Int2 origin, Int2 step)
    {
        var cells = 1;
        while (OriginOf(origin + step * cells) == origin)
            cells++;
        return cells;
    }

    private Int2 OriginOf(Int2 cell) =>
        fixtures?.TryGetValue(cell, out var origin) == true ? origin : tilemap.OriginOf(cell);
}
