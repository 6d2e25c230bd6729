using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Editing;

/// <summary>Looks for land on which a new building can stand, from the middle of the view outwards.</summary>
internal sealed class PlotFinder(
    CameraManager cameraManager,
    PlaceTileUtility placeTileUtility,
    BuildingService buildingService,
    IslandScenery scenery,
    [Inject(nameof(TilemapEnum.Buildings))] Tilemap tilemap
)
{
    private const float INSET = 0.1f;
    private const int LAWN = 2;

    /// <summary>How far before it a new building is clear of houses, which may be ruins and grow taller once restored.</summary>
    private static readonly Vector2 s_frontage = new(0, -1.5f);

    /// <summary>The share of the view in which a building and the buttons below it are clear of the window's edges.</summary>
    private static readonly Vector2 s_reach = new(0.7f, 0.45f);

    /// <summary>The share outside which it would start near an edge.</summary>
    private static readonly Vector2 s_focus = new(0.56f, 0.5f);

    private Vector2 Middle => cameraManager.ActiveCamera.ViewportToWorld(new Vector2(0.5f));

    /// <summary>
    /// Where a bought building first appears: on the nearest free land, and rather on some that is in view. The view goes
    /// there unless it lies near its middle, where the building stands on a full island.
    /// </summary>
    public Vector2 StartOf(IsoTile tile)
    {
        var view = cameraManager.ActiveCamera.View;
        var reach = Rect.Around(view.Center, view.Size * s_reach);
        var start = FindClearPlot(tile, reach) ?? FindOpenPlot(tile, reach) ?? FindPlot(tile);
        if (start is not { } plot)
            return Middle;
        LeadTo(tile, plot);
        return tilemap.CellToWorld(plot);
    }

    /// <summary>Moves the view to a building's place unless that lies near its middle.</summary>
    public void LeadTo(IsoTile tile, Int2 plot)
    {
        var (view, middle) = (cameraManager.ActiveCamera.View, MiddleOf(tile, plot));
        if (!Rect.Around(view.Center, view.Size * s_focus).Contains(middle))
            cameraManager.MoveCamera(middle, CameraTweenSpeed.Fast);
    }

    /// <summary>The nearest lawn with room to spare all round, so that a house there hides nothing; else any free land.</summary>
    public Int2? FindLawn(IsoTile tile)
    {
        var start = tilemap.WorldToCell(Middle);
        var around = Cells
            .Offsets(new Int2(2 * LAWN + 1, 2 * LAWN + 1))
            .Select(offset => offset - new Int2(LAWN, LAWN));
        return Nearest(
                tilemap
                    .CellBounds.OrderBy(cell => SquaredDistance(cell, start))
                    .Where(cell =>
                        around.All(offset => placeTileUtility.CanPlaceAtNeighborhood(tilemap, tile, cell + offset))
                    )
            ) ?? FindPlot(tile);
    }

    /// <summary>
    /// The nearest free land on which it can be seen, and rather not close behind a house. If there is none, it is behind
    /// trees, and only then behind a building: there it would seem to stand on the roof.
    /// </summary>
    public Int2? FindPlot(IsoTile tile) => FindClearPlot(tile) ?? FindOpenPlot(tile) ?? Nearest(FreePlots(tile));

    private Int2? FindClearPlot(IsoTile tile, Rect? within = null)
    {
        var houses = CollidersOf(static view => view.Building is { Model.Type: not BuildingType.Decoration });
        return Nearest(VisiblePlots(tile, within).Where(cell => !IsBehind(houses, tile, cell, s_frontage)));
    }

    private Int2? FindOpenPlot(IsoTile tile, Rect? within = null) =>
        Nearest(VisiblePlots(tile, within)) ?? Nearest(OpenPlots(tile, within));

    private IEnumerable<Int2> VisiblePlots(IsoTile tile, Rect? within) =>
        OpenPlots(tile, within).Where(cell => !Cells.Offsets(tile.Size).Any(offset => scenery.Hides(cell + offset)));

    private IEnumerable<Int2> OpenPlots(IsoTile tile, Rect? within)
    {
        var buildings = CollidersOf(static _ => true);
        return FreePlots(tile, within).Where(cell => !IsBehind(buildings, tile, cell, Vector2.Zero));
    }

    private List<Collider> CollidersOf(Func<BuildingView, bool> which) =>
        [.. buildingService.BuildingViews.Where(which).SelectMany(static view => view.Node.FindAll<Collider>())];

    /// <summary>The corners of its cells tell, drawn in a little from what stands right beside it.</summary>
    private bool IsBehind(List<Collider> buildings, IsoTile tile, Int2 cell, Vector2 shift)
    {
        var center = MiddleOf(tile, cell);
        return Cells
            .Offsets(tile.Size + new Int2(1, 1))
            .Select(corner => Vector2.Lerp(tilemap.CellToWorld(cell + corner), center, INSET) + shift)
            .Any(spot => buildings.Exists(building => building.Contains(spot)));
    }

    private IEnumerable<Int2> FreePlots(IsoTile tile, Rect? within = null)
    {
        var start = tilemap.WorldToCell(Middle);
        return tilemap
            .CellBounds.Where(cell => within?.Contains(tilemap.CellToWorld(cell)) != false)
            .OrderBy(cell => SquaredDistance(cell, start))
            .Where(cell => placeTileUtility.CanPlaceAtNeighborhood(tilemap, tile, cell));
    }

    private Vector2 MiddleOf(IsoTile tile, Int2 cell) =>
        (tilemap.CellToWorld(cell) + tilemap.CellToWorld(cell + tile.Size)) / 2;

    private static Int2? Nearest(IEnumerable<Int2> plots) => plots.Select(cell => (Int2?)cell).FirstOrDefault();

    private static int SquaredDistance(Int2 a, Int2 b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);
}
