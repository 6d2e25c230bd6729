using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Buildings.Actors.Walking;

/// <summary>Draws a guest just after whatever stands on or behind the guest's cell.</summary>
internal sealed class SortAgent : Component
{
    /// <summary>Plants share the number of the empty cells around them; this puts a guest before those.</summary>
    private const int OVER_SCENERY = 2;

    /// <summary>So that one who stands on a cell's corner counts as inside it.</summary>
    private static readonly Vector2 s_positionOffset = new(0, 0.01f);

    [Inject]
    private readonly BuildingsTilemapSort m_buildingsTilemapSort = null!;

    [Inject]
    private readonly IslandScenery m_scenery = null!;

    private List<Sortable> m_sortables = [];
    private int m_lastSortingOrder;

    public void Init() => (m_lastSortingOrder, m_sortables) = (0, Node.FindAll<Sortable>(includeInactive: true));

    public void UpdateCustom(bool forceSort)
    {
        var cell = m_buildingsTilemapSort.Tilemap.WorldToCell(Node.Position + s_positionOffset);
        var order = m_buildingsTilemapSort.GetSortValueAt(cell) + 1 + (m_scenery.Hides(cell) ? 0 : OVER_SCENERY);
        if (order == m_lastSortingOrder && !forceSort)
            return;
        m_lastSortingOrder = order;
        foreach (var sortable in m_sortables)
            sortable.SetSorting(m_buildingsTilemapSort.TilemapRenderer.SortingLayer, order);
    }

    public void SumOffset(int sumValue) => ChangeOffsets(sortable => sortable.SumOffset(sumValue));

    public void ResetDefaultOffset() => ChangeOffsets(static sortable => sortable.SetDefaultSorting());

    private void ChangeOffsets(Action<Sortable> change)
    {
        m_sortables.ForEach(change);
        m_lastSortingOrder = 0;
    }
}
