using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Neighborhoods;

internal sealed partial class NeighborhoodService
{
    [Inject(nameof(TilemapEnum.Slots))]
    private readonly Tilemap m_slotsTilemap = null!;

    private List<Int2> m_availablePositionsToActors = [];
    private bool m_needPositionUpdate = true;

    public bool CanActorMoveTo(Int2 cellPosition) =>
        m_isoTilemapUtility.GetTileAt(m_buildingsTilemap, cellPosition) is not IsoTile { IsWalkable: false }
        && m_slotsTilemap.GetTile(cellPosition) is null or SlotTile { IsValid: true }
        && m_neighborhoodManager.IsNeighborhoodUnlocked(cellPosition);

    public void UpdateAvailablePositionsForActors()
    {
        m_availablePositionsToActors =
        [
            .. m_isoTilemapUtility.GetCells(m_buildingsTilemap).Cast<Int2>().Where(CanActorMoveTo),
        ];
        m_needPositionUpdate = false;
    }

    /// <returns>Null if there is nowhere to walk.</returns>
    public Int2? GetRandomAvailablePositionToActors()
    {
        if (m_needPositionUpdate)
            UpdateAvailablePositionsForActors();
        return m_availablePositionsToActors.Count > 0 ? Rng.Pick(m_availablePositionsToActors) : null;
    }

    private void OnBuildingPlaced() => m_needPositionUpdate = true;
}
