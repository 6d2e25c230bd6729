namespace Solmira.Resort.World.Tiles.Sorting;

/// <summary>The back-to-front numbers of a tilemap's cells. 0 is no number.</summary>
internal interface ISortData
{
    bool IsSet(Int2 cell);

    void SetValue(Int2 cell, int value);

    int GetValue(Int2 cell);
}

internal sealed class SortData(CellBounds bounds) : ISortData
{
    private readonly int[,] m_values = new int[bounds.Size.X, bounds.Size.Y];

    public bool IsSet(Int2 cell) => GetValue(cell) != 0;

    public int GetValue(Int2 cell) => bounds.Contains(cell) ? At(cell) : 0;

    public void SetValue(Int2 cell, int value)
    {
        if (bounds.Contains(cell))
            At(cell) = value;
    }

    private ref int At(Int2 cell) => ref m_values[cell.X - bounds.Min.X, cell.Y - bounds.Min.Y];
}
