using Solmira.Resort.Loading;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.World.Island.Ground;

/// <summary>Draws the sea, its foam, the sand and the grass, as far as they are in view.</summary>
internal sealed class IslandGround : Visual, IOnLoadComplete, IOnFriendLoadComplete
{
    private const float FOAM_SECONDS = 4;
    private const float FOAM_SLIDE = 0.13f;
    private const float WAVE_SECONDS = 6;
    private const int WAVE_GROUPS = 10;

    /// <summary>From further off, the rims of the faint patches and the trails' edges are about a pixel thin.</summary>
    private const float NEAR_PIXELS_PER_UNIT = 36;

    private static readonly Vector2 s_waveSpacing = new(4.2f, 2.1f);
    private static readonly Color s_lipShade = new(0.58f, 0.76f, 0.8f);

    private readonly Sprite m_scallop = Art.Get("resort/ground/scallop");
    private readonly Sprite m_wave = Art.Get("resort/ground/wave");

    [Inject]
    private readonly IslandMap m_map = null!;

    [Inject]
    private readonly Grid m_grid = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    // Other cores work both out while the scene loads. A game without a window never needs them.
    private Task<Landscape>? m_landscape;
    private Task<Landscape.Land>? m_land;

    internal required Tide m_tide;

    /// <summary>Each holds a share of the waves, which show while it is active.</summary>
    internal required IReadOnlyList<Node> m_waves;

    /// <summary>The waves have no end.</summary>
    public override Rect LocalBounds => Rect.Around(Vector2.Zero, new Vector2(1000));

    private static bool HasWindow => Runtime.Current.Get<Renderer>().HasWindow;
    private Landscape Landscape => Survey().Result;

    public static Node Template()
    {
        var tide = new Tide();
        Node[] waves = [.. Enumerable.Range(1, WAVE_GROUPS).Select(number => new Node($"Waves{number}"))];
        return new Node("Ground")
            .With(
                new IslandGround
                {
                    SortingLayer = SortingLayers.TILEMAP_GROUND,
                    SortingOrder = 10,
                    m_tide = tide,
                    m_waves = waves,
                }
            )
            .Add([new Node(nameof(Tide)).With(tide), .. waves]);
    }

    public void OnLoadComplete() => m_land = HasWindow ? PaintLand() : null;

    protected override void OnCreate()
    {
        Listen<OnNeighborhoodUnlockedSignal>(() => m_land = null);
        if (HasWindow)
            Survey();
    }

    protected override void Draw(Painter painter)
    {
        var view = painter.LocalWindow.Inflate(1);
        var land = (m_land ??= PaintLand()).Result;
        Landscape.Sea.Draw(painter);
        DrawWaves(painter, view);
        DrawFoam(painter, view);
        land.Sand.Draw(painter);
        DrawLip(land, painter, view, drop: 0.17f, new Color(0.55f, 0.4f, 0.3f, 0.16f));
        DrawLip(land, painter, view, drop: 0.09f, s_lipShade);
        DrawLip(land, painter, view, drop: 0, Color.White);
        land.Grass.Draw(painter);
        var isNear = painter.PixelsPerUnit >= NEAR_PIXELS_PER_UNIT;
        land.Patches.Draw(painter, hasRims: isNear);
        (isNear ? land.Trails : land.FarTrails).Draw(painter);
    }

    private float Swell(float seconds, float phase) => (float)Math.Sin(m_tide.Seconds / seconds * Math.Tau + phase);

    private Task<Landscape> Survey() => m_landscape ??= Task.Run(() => new Landscape(m_map, m_grid));

    private Task<Landscape.Land> PaintLand()
    {
        var landscape = Survey();
        var locked = m_neighborhoodManager
            .Neighborhoods.Select(one => one.NeighborhoodId)
            .Where(id => !m_neighborhoodManager.IsUnlocked(id))
            .ToHashSet();
        return Task.Run(() => landscape.Result.PaintLand(cell => locked.Contains(m_map.NeighborhoodAt(cell))));
    }

    private void DrawScallop(Painter painter, Vector2 point, float size, Color color) =>
        painter.Draw(m_scallop, Matrix3x2.CreateScale(size) with { Translation = point }, color);

    private void DrawLip(Landscape.Land land, Painter painter, Rect view, float drop, Color shade)
    {
        foreach (var (point, _, size, color) in land.TurfLip)
            if (view.Contains(point))
                DrawScallop(painter, point with { Y = point.Y - drop }, size, color * shade);
    }

    private void DrawFoam(Painter painter, Rect view)
    {
        foreach (var (point, inwards, size, color) in Landscape.Foam)
            if (view.Contains(point))
            {
                var slide = FOAM_SLIDE * Swell(FOAM_SECONDS, (point.X + point.Y) * 0.45f);
                DrawScallop(painter, point + inwards * slide, size, color);
            }
    }

    private void DrawWaves(Painter painter, Rect view)
    {
        var (first, last) = (view.Min / s_waveSpacing, view.Max / s_waveSpacing);
        for (var x = MathX.FloorToInt(first.X); x <= last.X; x++)
        for (var y = MathX.FloorToInt(first.Y); y <= last.Y; y++)
        {
            var dice = new Dice(new Int2(x, y));
            var point = new Vector2(x + dice.Next(), y + dice.Next()) * s_waveSpacing;
            var phase = dice.Between(0, MathF.Tau);
            var alpha = 0.16f + 0.24f * Swell(WAVE_SECONDS, phase);
            if (alpha <= 0 || !dice.Pick(m_waves).IsActiveSelf || Landscape.ShoreDepth(point) > -2.6f)
                continue;
            point.X += 0.25f * Swell(WAVE_SECONDS, phase + MathF.PI / 2);
            painter.Draw(m_wave, Matrix3x2.CreateTranslation(point), Color.White.WithAlpha(alpha));
        }
    }
}
