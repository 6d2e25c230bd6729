namespace Solmira.Campaign.Battle.Grid;

/// <summary>How cells are laid out. The rules of a fight assume <see cref="HexagonSpiky"/>.</summary>
internal enum GridFormat
{
    HexagonFlat,
    HexagonSpiky,
    Squared,
}

internal sealed partial class BattleGridService
{
    private const int WIDEST_RADIUS = 9;
    private const float NEIGHBOR_TOLERANCE = 1.001f;

    private static readonly float s_rowPitch = MathF.Sqrt(0.75f);

    private static readonly Directions[] s_ringSides =
    [
        Directions.TopRight,
        Directions.Right,
        Directions.BottomRight,
        Directions.BottomLeft,
        Directions.Left,
        Directions.TopLeft,
    ];

    public enum Directions
    {
        Right,
        Left,
        TopRight,
        TopLeft,
        BottomRight,
        BottomLeft,
        Top,
        Bottom,
    }

    internal GridFormat m_gridFormat = GridFormat.HexagonSpiky;

    /// <summary>World units from a cell's centre to its neighbour's.</summary>
    internal float m_scale = BattleSpace.CELL_DISTANCE;

    /// <summary>Counts lines from 1: when set, the rows with an odd index are the shifted ones.</summary>
    internal bool m_shiftEven = true;

    public bool IsNeighbor(BattleGridNode a, BattleGridNode b) =>
        Vector2.Distance(a.WorldPosition, b.WorldPosition) <= m_scale * NEIGHBOR_TOLERANCE;

    /// <summary>The index one step away, which may be off the board.</summary>
    public Int2 Dislocate(Int2 origin, Directions directions)
    {
        var right = IsShifted(origin.Y) ? 1 : 0;
        var step = directions switch
        {
            Directions.Right => new Int2(1, 0),
            Directions.Left => new Int2(-1, 0),
            Directions.TopRight => new Int2(right, -1),
            Directions.TopLeft => new Int2(right - 1, -1),
            Directions.BottomRight => new Int2(right, 1),
            Directions.BottomLeft => new Int2(right - 1, 1),
            Directions.Top => throw NoStep("A PointyTop grid have no define upward neighbor"),
            Directions.Bottom => throw NoStep("A PointyTop grid have no define downward neighbor"),
            _ => throw NoStep(null),
        };
        return origin + step;

        static ArgumentOutOfRangeException NoStep(string? message) => new(nameof(directions), message);
    }

    /// <summary>The centre, then ring after ring, clockwise from the upper left. Indexes off the board are included.</summary>
    public IEnumerable<Int2> NodesInRadius(Int2 index, int radius)
    {
        yield return index;
        for (var ring = 1; ring <= radius; ring++)
        {
            yield return index = Dislocate(index, Directions.TopLeft);
            foreach (var side in s_ringSides)
            {
                // The step out of the last ring has already covered one cell of the first side.
                for (var step = side == Directions.TopRight ? 1 : 0; step < ring; step++)
                    yield return index = Dislocate(index, side);
            }
        }
    }

    /// <summary>A cell's place, measured from the middle of the grid.</summary>
    public Vector2 GetPositionByIndex(Int2 index)
    {
        var x = index.X - (Width - 1) * 0.5f;
        var y = (Height - 1) * 0.5f - index.Y;
        var position = m_gridFormat switch
        {
            GridFormat.HexagonSpiky => new Vector2(IsShifted(index.Y) ? x + 0.5f : x, y * s_rowPitch),
            GridFormat.HexagonFlat => new Vector2(x * s_rowPitch, IsShifted(index.X) ? y + 0.5f : y),
            GridFormat.Squared => new Vector2(x, y),
            _ => Vector2.Zero,
        };
        return position * m_scale;
    }

    private bool IsShifted(int line) => m_shiftEven ^ int.IsEvenInteger(line);
}
