using Solmira.Resort.World.Design;

namespace Solmira.Resort.World.Island.Ground;

/// <summary>A bump of a scalloped edge, in the world.</summary>
/// <param name="Inwards">One cell towards the land.</param>
internal readonly record struct Scallop(Vector2 Point, Vector2 Inwards, float Size, Color Color)
{
    public void Draw(Painter painter, Sprite bump, Vector2 offset, Color shade) =>
        painter.Draw(bump, Matrix3x2.CreateScale(Size) with { Translation = Point + offset }, Color * shade);
}

/// <summary>The island's sea, sand and grass as shapes and colours. Depths are in cells from the edge of each.</summary>
internal sealed class Landscape
{
    /// <summary>The water's edge lies a little outside the land's cells, so that what stands on them stays dry.</summary>
    private const float WATERLINE = -0.45f;
    private const float EDGE = 0.035f;
    private const float FAR = 99;
    private const float SHALLOWS_REACH = 10;

    private static readonly Color s_frost = Color.Hex(0xAFC6DE);

    /// <summary>The cell round which the sand is white.</summary>
    private static readonly Vector2 s_lagoon = new(-16, -14);

    private static readonly Stop[] s_sea = Bands(
        (-8.6f, Color.Hex(0x1890D8)),
        (-6.4f, Color.Hex(0x1D9FE0)),
        (-4.6f, Color.Hex(0x25B3E6)),
        (-3.1f, Color.Hex(0x3ACBE8)),
        (-2.1f, Color.Hex(0x5FDFE6)),
        (-1.5f, Color.Hex(0xC9F8F2)),
        (-1.41f, Color.Hex(0x8AEDE2)),
        (WATERLINE - 0.2f, Color.White),
        (WATERLINE + EDGE, Color.White)
    );

    private static readonly Stop[] s_sand = Bands(
        (WATERLINE, Color.Hex(0xEFCF94)),
        (WATERLINE + 0.45f, Color.Hex(0xFFE8B0)),
        (FAR, Color.Hex(0xFFE8B0))
    );

    private static readonly Stop[] s_grass = Bands((0, Color.White), (FAR, Color.White));

    /// <summary>Strong only where they are wide: of the smallest one would see the triangles.</summary>
    private static readonly Stop[] s_patches =
    [
        new(-FAR, Color.Hex(0x3BA23A, 0.17f)),
        new(-0.45f, Color.Hex(0x3BA23A, 0.17f)),
        new(-0.33f, Color.Hex(0x3BA23A, 0.07f)),
        new(-0.3f, Color.Hex(0x3BA23A, 0)),
        new(0.3f, Color.Hex(0xD8FA78, 0)),
        new(0.33f, Color.Hex(0xD8FA78, 0.08f)),
        new(0.48f, Color.Hex(0xD8FA78, 0.25f)),
        new(FAR, Color.Hex(0xD8FA78, 0.25f)),
    ];

    /// <summary>A footpath is a cell wide, so its smoothed middle lies a little outside it.</summary>
    private static readonly Stop[] s_trails = Bands(
        (-0.5f, Color.Hex(0x6DB63C, 0.55f)),
        (-0.38f, Color.Hex(0xDDB273)),
        (-0.27f, Color.Hex(0xEFCB90)),
        (FAR, Color.Hex(0xEFCB90))
    );

    /// <summary>The same from so far off that its narrow bands blend into each other.</summary>
    private static readonly Stop[] s_farTrails =
    [
        new(-0.535f, Color.Hex(0x6DB63C, 0)),
        new(-0.46f, Color.Hex(0x6DB63C, 0.55f)),
        new(-0.34f, Color.Hex(0xDDB273)),
        new(-0.25f, Color.Hex(0xEFCB90)),
        new(FAR, Color.Hex(0xEFCB90)),
    ];

    private readonly Grid m_grid;
    private readonly IslandMap m_map;
    private readonly DistanceField m_shore;

    /// <summary>The same smoothed so far that it is round where the waters of two coasts meet.</summary>
    private readonly DistanceField m_offing;
    private readonly DistanceField m_turf;
    private readonly DistanceField m_woods;
    private readonly DistanceField m_trails;
    private readonly Rect m_land;

    public Landscape(IslandMap map, Grid grid)
    {
        (m_map, m_grid) = (map, grid);
        var turf = Task.Run(() => new DistanceField(map.Bounds, map.IsGrass, blurs: 3));
        var woods = Task.Run(() => new DistanceField(map.Bounds, map.IsWooded, blurs: 6));
        var trails = Task.Run(() => new DistanceField(map.Bounds, map.IsTrail, blurs: 1));
        var offing = Task.Run(() => new DistanceField(map.Bounds, map.IsLand, blurs: 9));
        m_shore = new DistanceField(map.Bounds, map.IsLand, blurs: 3);
        m_land = map
            .Bounds.Where(map.IsLand)
            .Select(cell => Rect.Around(grid.CellToLocal(DistanceField.Middle(cell)), grid.CellSize * 2))
            .Aggregate((a, b) => a.Union(b));
        m_offing = offing.Result;
        var sea = Task.Run(() => new ContourMesh(m_land.Inflate(SHALLOWS_REACH * 1.3f), step: 0.7f, SeaBed, s_sea));
        Foam = Scallops(m_shore, WATERLINE - 0.12f, 0.62f, _ => Color.White);
        (m_turf, m_woods, m_trails, Sea) = (turf.Result, woods.Result, trails.Result, sea.Result);
    }

    public ContourMesh Sea { get; }
    public Scallop[] Foam { get; }

    public float ShoreDepth(Vector2 point) => m_shore[ToCells(point)];

    /// <summary>What changes with the frost that lies on locked land.</summary>
    public Land PaintLand(Func<Int2, bool> isLocked)
    {
        var locked = new DistanceField(m_map.Bounds, isLocked, blurs: 0);
        var sand = Cut(0.5f, BareSand, s_sand, (point, color) => Frosted(point, Bleached(point, color), 0.55f));
        var grass = Cut(0.8f, TurfDepth, s_grass, (point, color) => Frosted(point, Meadow(point) * color));
        var patches = Cut(0.65f, Patchiness, s_patches, (point, color) => Frosted(point, color));
        var trails = Cut(0.4f, Wear, s_trails, (point, color) => Frosted(point, color));
        var farTrails = Cut(0.65f, Wear, s_farTrails, (point, color) => Frosted(point, color));
        var lip = Scallops(m_turf, 0.12f, 0.42f, point => Frosted(point, Meadow(point)));
        return new Land(sand.Result, lip, grass.Result, patches.Result, trails.Result, farTrails.Result);

        Task<ContourMesh> Cut(
            float step,
            Func<Vector2, float> height,
            Stop[] stops,
            Func<Vector2, Color, Color> shade
        ) => Task.Run(() => new ContourMesh(m_land, step, height, stops, shade));

        Color Frosted(Vector2 point, Color color, float strength = 0.9f)
        {
            var light = 0.3f * color.R + 0.59f * color.G + 0.11f * color.B + 0.27f;
            var share = strength * MathX.InverseLerp(-0.5f, 0.6f, locked[ToCells(point)]);
            return Color.Lerp(color, s_frost * new Color(light, light, light, color.A), share);
        }
    }

    /// <summary>Flat colours with smooth edges, each from its height to the next; the last height ends them.</summary>
    private static Stop[] Bands(params (float From, Color Color)[] bands) =>
        [
            .. bands.SelectMany<(float From, Color Color), Stop>(
                (band, i) =>
                    [
                        new(band.From - EDGE, i == 0 ? band.Color.WithAlpha(0) : bands[i - 1].Color),
                        new(band.From, band.Color),
                    ]
            ),
        ];

    private Vector2 ToCells(Vector2 point)
    {
        var steps = point / m_grid.CellSize;
        return new Vector2(steps.Y + steps.X, steps.Y - steps.X);
    }

    private float TurfDepth(Vector2 point) => m_turf[ToCells(point)];

    /// <summary>The further out, the more the shallows wander from the line of the coast.</summary>
    private float SeaBed(Vector2 point)
    {
        var depth = ShoreDepth(point);
        depth = MathX.Lerp(depth, m_offing[ToCells(point)], MathX.InverseLerp(-1.5f, -3, depth));
        return depth > -1.2f ? depth : depth + (depth + 1.2f) * 0.22f * Dice.Noise(ToCells(point) / 4.5f, salt: 1);
    }

    /// <summary>Sand is left out well under the grass, where it would be filled for nothing.</summary>
    private float BareSand(Vector2 point) => TurfDepth(point) > 1.2f ? FAR * 2 : ShoreDepth(point);

    private Color Bleached(Vector2 point, Color sand) =>
        Color.Lerp(
            sand,
            Color.Hex(0xFFFBEA, sand.A),
            0.55f * MathX.InverseLerp(19, 11, Vector2.Distance(ToCells(point), s_lagoon))
        );

    /// <summary>Light in the open, and darker under trees.</summary>
    private Color Meadow(Vector2 point)
    {
        var cells = ToCells(point);
        var open = Color.Lerp(Color.Hex(0x9BDE4E), Color.Hex(0x7FCE48), 0.5f + 0.5f * Dice.Noise(cells / 11, salt: 2));
        return Color.Lerp(open, Color.Hex(0x45A84C), MathX.InverseLerp(-3.5f, 1.5f, m_woods[cells]));
    }

    private float Patchiness(Vector2 point)
    {
        var (cells, inland) = (ToCells(point), MathX.InverseLerp(0.2f, 1.2f, TurfDepth(point)));
        return inland == 0 ? 0 : inland * (Dice.Noise(cells / 2.6f, 3) + Dice.Noise(point / 1.7f, 4) * 0.45f) * 0.8f;
    }

    private float Wear(Vector2 point)
    {
        var cells = ToCells(point);
        return m_trails[cells] + 0.12f * Dice.Noise(cells * 1.3f, salt: 7);
    }

    private Scallop[] Scallops(DistanceField field, float depth, float spacing, Func<Vector2, Color> color) =>
        [
            .. field
                .Trace(depth, spacing)
                .Select(
                    (mark, index) =>
                        new Scallop(
                            m_grid.CellToLocal(mark.Point),
                            m_grid.CellToLocal(mark.Inwards),
                            spacing * (new Dice(new Int2(index, 0)).Chance(0.4f) ? 1.95f : 1.6f),
                            color(m_grid.CellToLocal(mark.Point))
                        )
                ),
        ];

    public sealed record Land(
        ContourMesh Sand,
        Scallop[] TurfLip,
        ContourMesh Grass,
        ContourMesh Patches,
        ContourMesh Trails,
        ContourMesh FarTrails
    );
}
