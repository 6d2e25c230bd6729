using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Neighborhoods;

internal sealed partial class NeighborhoodService
{
    [Inject(nameof(TilemapEnum.Slots))]
    private readonly Tilemap m_slotsTilemap = null!;

    private List<Int2> m_availablePositionsToActors = [];
    private bool m_needPositionUpdate = true;

    private List<Int2> AvailablePositions
    {
        get
        {
            if (m_needPositionUpdate)
                UpdateAvailablePositionsForActors();
            return m_availablePositionsToActors;
        }
    }

    public bool CanActorMoveTo(Int2 cellPosition) =>
        m_buildingsTilemap.GetTile(m_buildingsTilemap.OriginOf(cellPosition)) is not IsoTile { IsWalkable: false }
        && m_slotsTilemap.GetTile(cellPosition) is null or SlotTile { IsValid: true }
        && m_neighborhoodManager.IsNeighborhoodUnlocked(cellPosition);

    public void UpdateAvailablePositionsForActors()
    {
        m_availablePositionsToActors = [.. m_buildingsTilemap.BackToFront().Cast<Int2>().Where(CanActorMoveTo)];
        m_needPositionUpdate = false;
    }

    /// <summary>Has the free positions looked for anew, since something else stands on the map.</summary>
    public void OnBuildingPlaced() => m_needPositionUpdate = true;

    /// <returns>Null if there is nowhere to walk.</returns>
    public Int2? GetRandomAvailablePositionToActors() =>
        AvailablePositions is [_, ..] positions ? Rng.Pick(positions) : null;

    /// <summary>The one that is the fewest steps away, over any ground; null if there is nowhere to walk.</summary>
    public Int2? GetAvailablePositionNearest(Int2 cell) =>
        AvailablePositions.Where(CanActorMoveTo).Cast<Int2?>().MinBy(free => StepsBetween(free!.Value, cell));

    private static int StepsBetween(Int2 a, Int2 b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y);
}
