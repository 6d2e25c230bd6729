using Solmira.Resort.Buildings.Views.Harbour;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Buildings.Views;

/// <summary>
/// Sorts what stands on the buildings tilemap, with the harbour's piers and ships among it. A guest takes the order of its
/// cell plus 1.
/// </summary>
internal sealed class BuildingsTilemapSort() : TilemapSortBase(STEP)
{
    private const int STEP = 5;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly IslandMap m_map = null!;

    protected override IReadOnlyDictionary<Int2, Int2> Fixtures => field ??= Berths.Footprints(m_map);

    public void Sort() => Renumber();

    public void SortAndApply()
    {
        Sort();
        ApplyToObjects(spawned => spawned.FindInChildren<BuildingView>(includeInactive: true) is null);
        foreach (var view in m_buildingService.BuildingViews)
            ApplyForSingleBuilding(view);
    }

    /// <param name="orderInLayer">-1 is that of the cell where it stands.</param>
    /// <param name="layerName">Empty is the tilemap's.</param>
    public void ApplyForSingleBuilding(BuildingView view, int orderInLayer = -1, string layerName = "")
    {
        ApplySortingOrder(
            view.Renderers,
            orderInLayer == -1 ? GetSortValueAt(Tilemap.WorldToCell(view.Node.Position)) : orderInLayer,
            layerName == "" ? TilemapRenderer.SortingLayer : layerName
        );
        foreach (var canvas in view.Node.FindAll<Canvas>(includeInactive: true))
            (canvas.SortingLayer, canvas.SortingOrder) = (SortingLayers.CLICKABLE, 0);
    }
}
