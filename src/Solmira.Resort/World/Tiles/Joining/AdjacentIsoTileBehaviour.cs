namespace Solmira.Resort.World.Tiles.Joining;

/// <summary>
/// Gives the sprite renderer of its node the picture that joins a piece to its neighbours. It works for two frames after
/// it is made and after a piece of its kind has moved, and sleeps in between.
/// </summary>
internal sealed class AdjacentIsoTileBehaviour : Component
{
    private const int UPDATE_COUNT = 2;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    private AdjacentIsoTile? m_adjacentIsoTile;
    private int m_updatesLeft = UPDATE_COUNT;

    /// <summary>The sides that a dragged neighbour asks to join in the next frame.</summary>
    public Sides ComplementMask { get; set; }

    private Int2 Cell => m_tilemap.WorldToCell(Node.FindInParents<TileInjector>()!.Instance!.Position);

    protected override void OnCreate()
    {
        m_adjacentIsoTile = Node.FindInParents<TileInjector>()?.IsoTile as AdjacentIsoTile;
        Enabled = m_adjacentIsoTile is not null;
    }

    protected override void OnUpdate()
    {
        var tile = m_adjacentIsoTile!;
        var mask = AdjacentIsoTile.GetAdjacentModelMask(Cell, tile.Size, m_tilemap, tile.ModelKey) | ComplementMask;
        ComplementMask = Sides.None;
        if (tile.DisallowSpriteUpdate)
            return;

        // On a mirrored cell the joints would point at the wrong neighbours.
        var renderer = Node.Get<SpriteRenderer>();
        (renderer.Sprite, renderer.FlipX) = (tile.GetSprite(mask), Node.WorldScale.X < 0);
    }

    protected override void OnLateUpdate()
    {
        Enabled = --m_updatesLeft > 0;
    }
}
