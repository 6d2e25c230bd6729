using System.Collections;

namespace Solmira.Engine.Tilemaps;

/// <summary>A block of cells. Walking it goes row by row from <see cref="Min"/>, X fastest.</summary>
public readonly record struct CellBounds(Int2 Min, Int2 Size) : IEnumerable<Int2>
{
    /// <summary>One past the last cell on both axes.</summary>
    public Int2 Max => Min + Size;
    public bool IsEmpty => Size.X <= 0 || Size.Y <= 0;

    public bool Contains(Int2 cell) => cell.X >= Min.X && cell.Y >= Min.Y && cell.X < Max.X && cell.Y < Max.Y;

    public CellBounds Including(Int2 cell) => Union(new CellBounds(cell, new Int2(1, 1)));

    public CellBounds Union(CellBounds other)
    {
        if (IsEmpty || other.IsEmpty)
            return IsEmpty ? other : this;
        var min = new Int2(Math.Min(Min.X, other.Min.X), Math.Min(Min.Y, other.Min.Y));
        return new CellBounds(min, new Int2(Math.Max(Max.X, other.Max.X), Math.Max(Max.Y, other.Max.Y)) - min);
    }

    public IEnumerator<Int2> GetEnumerator()
    {
        for (var y = Min.Y; y < Max.Y; y++)
        for (var x = Min.X; x < Max.X; x++)
            yield return new Int2(x, y);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
