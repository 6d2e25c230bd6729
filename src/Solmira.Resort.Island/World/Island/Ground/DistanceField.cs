namespace Solmira.Resort.World.Island.Ground;

/// <summary>
/// How many cells deep a point lies inside a set of cells, negative outside. It is smoothed, so its contours are curves
/// where the cells have steps.
/// </summary>
internal sealed class DistanceField
{
    private const int MARGIN = 12;

    private readonly CellBounds m_bounds;
    private readonly float[,] m_depths;

    /// <param name="blurs">Each one rounds the corners further.</param>
    public DistanceField(CellBounds cells, Func<Int2, bool> isInside, int blurs)
    {
        var margin = new Int2(MARGIN, MARGIN);
        m_bounds = new CellBounds(cells.Min - margin, cells.Size + margin * 2);
        m_depths = new float[m_bounds.Size.X, m_bounds.Size.Y];
        var inside = m_bounds.Where(isInside).ToHashSet();
        var borders = BordersOf(inside);
        foreach (var cell in m_bounds)
        {
            var (middle, nearest) = (Middle(cell), (float)MARGIN * MARGIN);
            foreach (var border in borders)
                nearest = MathF.Min(nearest, Vector2.DistanceSquared(middle, border));
            m_depths[cell.X - m_bounds.Min.X, cell.Y - m_bounds.Min.Y] =
                MathF.Sqrt(nearest) * (inside.Contains(cell) ? 1 : -1);
        }
        for (var i = 0; i < blurs; i++)
            m_depths = Blurred();
    }

    /// <param name="point">In cells: (0.5, 0.5) is the middle of cell (0, 0).</param>
    public float this[Vector2 point]
    {
        get
        {
            var place = point - new Vector2(m_bounds.Min.X, m_bounds.Min.Y);
            var (x, y) = (MathX.FloorToInt(place.X), MathX.FloorToInt(place.Y));
            return Weighted(x, y, Spline(place.X - x), Spline(place.Y - y));
        }
    }

    public static Vector2 Middle(Int2 cell) => new(cell.X + 0.5f, cell.Y + 0.5f);

    /// <summary>Points along every contour of a depth, evenly spaced, each with the direction that leads inwards.</summary>
    public List<(Vector2 Point, Vector2 Inwards)> Trace(float depth, float spacing)
    {
        List<(Vector2 Point, Vector2 Inwards)> marks = [];
        foreach (var seed in m_bounds.Select(Middle).Where(seed => MathF.Abs(this[seed] - depth) < 0.4f))
            for (var point = Settle(seed, depth); IsFree(point); )
            {
                var inwards = Slope(point).Normalized();
                marks.Add((point, inwards));
                point = Settle(point + new Vector2(inwards.Y, -inwards.X) * spacing, depth);
            }
        return marks;

        bool IsFree(Vector2 point) =>
            MathF.Abs(this[point] - depth) < 0.05f
            && !marks.Exists(mark => Vector2.Distance(mark.Point, point) < spacing * 0.7f);
    }

    /// <summary>The middles of the sides that part the cells from the others.</summary>
    private static Vector2[] BordersOf(HashSet<Int2> cells) =>
        [
            .. from cell in cells
            from side in (Int2[])[new(1, 0), new(0, 1), new(-1, 0), new(0, -1)]
            where !cells.Contains(cell + side)
            select (Middle(cell) + Middle(cell + side)) / 2,
        ];

    /// <summary>The shares of the cell before, the cell itself and the one after, for a place within the cell.</summary>
    private static Vector3 Spline(float t) => new((1 - t) * (1 - t) / 2, 0.5f + t * (1 - t), t * t / 2);

    private Vector2 Slope(Vector2 point) =>
        new Vector2(
            this[point + Vector2.UnitX / 20] - this[point - Vector2.UnitX / 20],
            this[point + Vector2.UnitY / 20] - this[point - Vector2.UnitY / 20]
        ) * 10;

    private Vector2 Settle(Vector2 point, float depth)
    {
        for (var i = 0; i < 4; i++)
            point += Slope(point).Normalized() * (depth - this[point]);
        return point;
    }

    private float Weighted(int x, int y, Vector3 across, Vector3 along) =>
        across.X * Column(x - 1, y, along) + across.Y * Column(x, y, along) + across.Z * Column(x + 1, y, along);

    private float Column(int x, int y, Vector3 shares)
    {
        (x, y) = (Math.Clamp(x, 0, m_bounds.Size.X - 1), Math.Clamp(y, 1, m_bounds.Size.Y - 2));
        return shares.X * m_depths[x, y - 1] + shares.Y * m_depths[x, y] + shares.Z * m_depths[x, y + 1];
    }

    private float[,] Blurred()
    {
        var shares = new Vector3(0.25f, 0.5f, 0.25f);
        var blurred = new float[m_bounds.Size.X, m_bounds.Size.Y];
        for (var x = 0; x < m_bounds.Size.X; x++)
        for (var y = 0; y < m_bounds.Size.Y; y++)
            blurred[x, y] = Weighted(x, y, shares, shares);
        return blurred;
    }
}
