namespace Solmira.Resort.World.Neighborhoods.Locking;

/// <summary>Covers one locked neighborhood: a haze that takes the colour out of any ground, and clouds further in.</summary>
internal sealed class NeighborhoodLockedMesh : Component
{
    private const float DESTROY_MESH_DELAY = 15;
    private const float PARTING_SECONDS = 2.2f;

    /// <summary>In cells, from the land that opens earlier.</summary>
    private const int CLEAR_DEPTH = 6;
    private const int CLOUD_SPACING = 5;

    internal required int m_neighborhoodLockedMeshId;
    internal required Visual m_meshRenderer;
    internal required List<SpriteRenderer> m_clouds;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    public static Node Template(Neighborhood land, Tilemap neighborhoods)
    {
        var haze = new Haze(LandShape.Of(land, neighborhoods.Grid))
        {
            Color = Color.Hex(0xA3B5CB, 0.76f),
            SortingLayer = SortingLayers.TILEMAP_GROUND,
            SortingOrder = 190,
        };
        List<SpriteRenderer> clouds = [];
        var cover = new Node($"LockedNeighborhood{land.NeighborhoodId}").With(haze);
        foreach (var cell in land.Cells.Where(cell => HasCloud(cell, land.NeighborhoodId, neighborhoods)))
            cover.Add(Cloud(cell, neighborhoods.GetCellCenterWorld(cell), clouds));
        return cover.With(
            new NeighborhoodLockedMesh
            {
                m_neighborhoodLockedMeshId = land.NeighborhoodId,
                m_meshRenderer = haze,
                m_clouds = clouds,
            }
        );
    }

    public void UpdateMesh()
    {
        if (!m_meshRenderer.Enabled || !m_neighborhoodManager.IsUnlocked(m_neighborhoodLockedMeshId))
            return;
        m_meshRenderer.Enabled = false;
        m_clouds.ForEach(BlowAway);
        Tween.After(DESTROY_MESH_DELAY, Node.Destroy).For(this);
    }

    protected override void OnCreate()
    {
        Listen<OnNeighborhoodUnlockedSignal>(UpdateMesh);
        foreach (var (index, cloud) in m_clouds.Index())
            cloud
                .Node.TweenLocalPosition(new Vector2(index % 2 == 0 ? 0.7f : -0.7f, 0.1f), 5 + index % 4)
                .Ease(Ease.InOutSine)
                .Loops(Tween.ENDLESS, LoopType.BackAndForth);
    }

    private static bool HasCloud(Int2 cell, int id, Tilemap neighborhoods) =>
        cell.Y % CLOUD_SPACING == 0
        && (cell.X + cell.Y / 2) % CLOUD_SPACING == 0
        && !new CellBounds(
            cell - new Int2(CLEAR_DEPTH, CLEAR_DEPTH),
            new Int2(2 * CLEAR_DEPTH + 1, 2 * CLEAR_DEPTH + 1)
        ).Any(near => neighborhoods.GetTile<NeighborhoodTile>(near)?.NeighborhoodId < id);

    // The cell decides size and side, so that the sky is the same on every visit.
    private static Node Cloud(Int2 cell, Vector2 position, List<SpriteRenderer> clouds)
    {
        var variety = Math.Abs(cell.X * 7 + cell.Y * 13) / 2 % 5;
        var picture = new SpriteRenderer
        {
            Sprite = Art.Get("resort/land/cloud"),
            FlipX = variety % 2 == 0,
            SortingLayer = SortingLayers.TILEMAP_EDITOR,
            SortingOrder = -1000 - cell.X - cell.Y,
        };
        clouds.Add(picture);
        return new Node("Cloud")
        {
            LocalPosition = position + new Vector2(variety - 2, 4) * 0.3f,
            LocalScale = new Vector2(0.8f + 0.12f * variety),
        }.Add(new Node("Picture").With(picture));
    }

    private void BlowAway(SpriteRenderer cloud)
    {
        var side = cloud.Node.Position.X < m_meshRenderer.Bounds.Center.X ? -1 : 1;
        cloud.Node.KillTweens();
        cloud.Node.TweenPosition(cloud.Node.Position + new Vector2(side * 12, 2), PARTING_SECONDS).Ease(Ease.InQuad);
        cloud.TweenAlpha(0, PARTING_SECONDS).Ease(Ease.InQuad);
    }

    private sealed class Haze(LandShape shape) : Visual
    {
        // Painted as finely as it is shown, it would fill a texture of several screens.
        private const float COARSE = 0.012f;

        public override Rect LocalBounds => shape.Area;

        protected override void Draw(Painter painter) =>
            painter.Draw(shape.Sprite, new Rect(0, 0, 1, 1), shape.Area, Color.White, detail: COARSE);
    }
}
