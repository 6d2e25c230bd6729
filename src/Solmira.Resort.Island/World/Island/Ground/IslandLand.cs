using Solmira.Resort.Loading;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.World.Island.Ground;

/// <summary>Draws the sand and the grass, which only change when land is unlocked.</summary>
internal sealed class IslandLand(IslandGround ground) : Visual, IOnLoadComplete, IOnFriendLoadComplete
{
    /// <summary>From further off, the rims of the faint patches and the trails' edges are about a pixel thin.</summary>
    private const float NEAR_PIXELS_PER_UNIT = 36;

    private static readonly Color s_lipShade = new(0.58f, 0.76f, 0.8f);

    private readonly Sprite m_scallop = Art.Get("resort/ground/scallop");

    [Inject]
    private readonly IslandMap m_map = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    // Other cores paint it while the scene loads. A game without a window never needs it.
    private Task<Landscape.Land>? m_land;
    private int m_version;

    protected override int? StillVersion => m_version;

    public void OnLoadComplete()
    {
        Forget();
        if (Runtime.Current.Get<Renderer>().HasWindow)
            m_land = Paint();
    }

    protected override void OnCreate() => Listen<OnNeighborhoodUnlockedSignal>(Forget);

    protected override void Draw(Painter painter)
    {
        var (view, land) = (painter.LocalWindow.Inflate(1), (m_land ??= Paint()).Result);
        land.Sand.Draw(painter);
        DrawLip(land, painter, view, drop: 0.17f, new Color(0.55f, 0.4f, 0.3f, 0.16f));
        DrawLip(land, painter, view, drop: 0.09f, s_lipShade);
        DrawLip(land, painter, view, drop: 0, Color.White);
        land.Grass.Draw(painter);
        var isNear = painter.PixelsPerUnit >= NEAR_PIXELS_PER_UNIT;
        land.Patches.Draw(painter, hasRims: isNear);
        (isNear ? land.Trails : land.FarTrails).Draw(painter);
    }

    private void Forget() => (m_land, m_version) = (null, m_version + 1);

    private Task<Landscape.Land> Paint()
    {
        var landscape = ground.Survey();
        var locked = m_neighborhoodManager
            .Neighborhoods.Select(one => one.NeighborhoodId)
            .Where(id => !m_neighborhoodManager.IsUnlocked(id))
            .ToHashSet();
        return Task.Run(() => landscape.Result.PaintLand(cell => locked.Contains(m_map.NeighborhoodAt(cell))));
    }

    private void DrawLip(Landscape.Land land, Painter painter, Rect view, float drop, Color shade)
    {
        foreach (var scallop in land.TurfLip)
            if (view.Contains(scallop.Point))
                scallop.Draw(painter, m_scallop, new Vector2(0, -drop), shade);
    }
}
