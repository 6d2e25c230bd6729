using Solmira.Resort.World.Design;

namespace Solmira.Resort.World.Island.Ground;

/// <summary>Draws the sea and what moves in it, as far as they are in view. The <see cref="IslandLand"/> lies on top.</summary>
internal sealed class IslandGround : Visual
{
    private const float FOAM_SECONDS = 4;
    private const float FOAM_SLIDE = 0.13f;
    private const float WAVE_SECONDS = 6;
    private const int WAVE_GROUPS = 10;

    private static readonly Vector2 s_waveSpacing = new(4.2f, 2.1f);

    private readonly Sprite m_scallop = Art.Get("resort/ground/scallop");
    private readonly Sprite m_wave = Art.Get("resort/ground/wave");

    [Inject]
    private readonly IslandMap m_map = null!;

    [Inject]
    private readonly Grid m_grid = null!;

    // Another core works it out while the scene loads. A game without a window never needs it.
    private Task<Landscape>? m_landscape;

    internal required Tide m_tide;

    /// <summary>Each holds a share of the waves, which show while it is active.</summary>
    internal required IReadOnlyList<Node> m_waves;

    /// <summary>The waves have no end.</summary>
    public override Rect LocalBounds => Rect.Around(Vector2.Zero, new Vector2(1000));

    private Landscape Landscape => Survey().Result;

    public static Node Template()
    {
        var tide = new Tide();
        Node[] waves = [.. Enumerable.Range(1, WAVE_GROUPS).Select(number => new Node($"Waves{number}"))];
        var ground = new IslandGround
        {
            SortingLayer = SortingLayers.TILEMAP_GROUND,
            SortingOrder = 10,
            m_tide = tide,
            m_waves = waves,
        };
        return new Node("Ground")
            .With(ground, new IslandLand(ground) { SortingLayer = SortingLayers.TILEMAP_GROUND, SortingOrder = 11 })
            .Add([new Node(nameof(Tide)).With(tide), .. waves]);
    }

    public Task<Landscape> Survey() => m_landscape ??= Task.Run(() => new Landscape(m_map, m_grid));

    protected override void OnCreate()
    {
        if (Runtime.Current.Get<Renderer>().HasWindow)
            Survey();
    }

    protected override void Draw(Painter painter)
    {
        var view = painter.LocalWindow.Inflate(1);
        Landscape.Sea.Draw(painter);
        DrawWaves(painter, view);
        DrawFoam(painter, view);
    }

    private float Swell(float seconds, float phase) => (float)Math.Sin(m_tide.Seconds / seconds * Math.Tau + phase);

    private void DrawFoam(Painter painter, Rect view)
    {
        foreach (var scallop in Landscape.Foam)
            if (view.Contains(scallop.Point))
            {
                var slide = FOAM_SLIDE * Swell(FOAM_SECONDS, (scallop.Point.X + scallop.Point.Y) * 0.45f);
                scallop.Draw(painter, m_scallop, scallop.Inwards * slide, Color.White);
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
