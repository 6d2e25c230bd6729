using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Views;

/// <summary>
/// Gives the sprite renderer of its node the picture that joins a piece to its neighbours. It works for two frames after
/// it is made and after a piece of its kind has moved, and sleeps in between.
/// </summary>
internal sealed class AdjacentIsoTileBehaviour : Component
{
    private const int UPDATE_COUNT = 2;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    [Inject]
    private readonly PlaceTileUtility m_placeTileUtility = null!;

    private TileInjector m_injector = null!;
    private AdjacentIsoTile? m_adjacentIsoTile;
    private int m_updatesLeft = UPDATE_COUNT;

    /// <summary>The sides that a dragged neighbour asks to join in the next frame.</summary>
    public Sides ComplementMask { get; private set; }

    /// <summary>Follows the piece while it is dragged.</summary>
    private Int2 Cell => m_tilemap.WorldToCell(m_injector.Instance!.Position);

    /// <summary>Whether it is being bought or has been dragged away, so that the map does not have it where it is seen.</summary>
    private bool IsOffItsCell => m_tilemap.GetInstantiatedObject(Cell) != m_injector.Node;

    private bool CanPlace =>
        m_placeTileUtility.CanPlaceAtNeighborhood(m_tilemap, m_injector.IsoTile, Cell, m_injector.Instance);

    /// <summary>Hears that an object of a tile has moved, or has been put down or back.</summary>
    public void OnObjectHasMoved(IsoTile movedTile)
    {
        if (movedTile.ModelKey == m_adjacentIsoTile?.ModelKey)
            (m_updatesLeft, Enabled) = (UPDATE_COUNT, true);
    }

    protected override void OnCreate()
    {
        if (Node.FindInParents<TileInjector>() is { IsoTile: AdjacentIsoTile tile } injector)
            (m_injector, m_adjacentIsoTile) = (injector, tile);
        else
            Enabled = false;
        Listen<OnObjectHasMoved>(moved => OnObjectHasMoved(moved.MovableObject.IsoTile));
        Listen<OnBuildingFlippedSignal>(flipped => OnObjectHasMoved(flipped.IsoTile));
    }

    protected override void OnUpdate()
    {
        var tile = m_adjacentIsoTile!;
        var mask = AdjacentIsoTile.GetAdjacentModelMask(Cell, tile.Size, m_tilemap, tile.ModelKey) | ComplementMask;
        if (IsOffItsCell && !CanPlace)
            mask = Sides.None;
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

        // What is asked in the last frame would wait for the neighbour's next waking, when it is out of date.
        if (Enabled && IsOffItsCell && CanPlace)
            foreach (var (cell, _, back) in AdjacentIsoTile.Neighbours(Cell, m_injector.IsoTile.Size))
                UpdateSide(cell, back);
    }

    private void UpdateSide(Int2 cell, Sides mask)
    {
        if (m_tilemap.GetTile(cell) != m_adjacentIsoTile)
            return;
        if (
            m_tilemap.GetInstantiatedObject(cell)?.FindInChildren<AdjacentIsoTileBehaviour>() is { } other
            && other != this
        )
            other.ComplementMask = mask;
    }
}
