using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing;

/// <summary>Looks for land on which a new building can stand, from the middle of the view outwards.</summary>
internal sealed class PlotFinder(
    CameraManager cameraManager,
    PlaceTileUtility placeTileUtility,
    BuildingService buildingService,
    IslandMap map,
    IslandScenery scenery,
    [Inject(nameof(TilemapEnum.Buildings))] Tilemap tilemap
)
{
    private const float INSET = 0.1f;
    private const int LAWN = 2;

    // How much farther off a better place may lie, as a share of the view, if all of this one has the flaw.
    private const float BEHIND_BUILDINGS = 1;
    private const float BEHIND_PLANTS = 0.4f;
    private const float CLOSE_BEHIND_HOUSES = 0.2f;
    private const float IN_THE_WAY = 0.4f;

    /// <summary>How far before it a new building is clear of houses, which may be ruins and grow taller once restored.</summary>
    private static readonly Vector2 s_frontage = new(0, -1.5f);

    private Rect View => cameraManager.ActiveCamera.View;

    /// <summary>Where a bought building first appears.</summary>
    public Vector2 StartOf(IsoTile tile) => FindPlot(tile) is { } plot ? tilemap.CellToWorld(plot) : View.Center;

    /// <summary>Moves the view just so far that a new building and its buttons are clear of the HUD.</summary>
    public void LeadTo(IMovableObject building)
    {
        if (building.Node.FindInChildren<BuildingView>() is not { } shown)
            return;
        var view = View;
        var rooms = EditToolbar.RoomsFor(shown, cameraManager.ActiveCamera);
        var way = rooms
            .Where(room => room.Height <= view.Height)
            .DefaultIfEmpty(rooms[0])
            .Select(WayTo)
            .MinBy(static way => way.Length());
        if (way != Vector2.Zero)
            cameraManager.MoveCamera(view.Center + way, CameraTweenSpeed.Fast);

        // Where the view is too small for all of it, the top counts.
        Vector2 WayTo(Rect room) => Vector2.Max(room.Max - view.Max, Vector2.Min(room.Min - view.Min, Vector2.Zero));
    }

    /// <summary>The nearest lawn with room to spare all round, so that a house there hides nothing; else any free land.</summary>
    public Int2? FindLawn(IsoTile tile)
    {
        var around = Cells
            .Offsets(new Int2(2 * LAWN + 1, 2 * LAWN + 1))
            .Select(offset => offset - new Int2(LAWN, LAWN));
        return CellsByDistance(tile)
                .Where(spot => around.All(offset => placeTileUtility.CanStartAt(tile, spot.Cell + offset)))
                .Select(static spot => (Int2?)spot.Cell)
                .FirstOrDefault()
            ?? FindPlot(tile);
    }

    /// <summary>The free land nearest to the middle of the view, but for some a little farther off that suits better.</summary>
    private Int2? FindPlot(IsoTile tile)
    {
        var (best, lowest) = ((Int2?)null, float.PositiveInfinity);
        var flaws = FlawsFor(tile);
        foreach (var (cell, distance) in CellsByDistance(tile).TakeWhile(spot => spot.Distance < lowest))
            if (placeTileUtility.CanStartAt(tile, cell) && distance + flaws(cell) is var cost && cost < lowest)
                (best, lowest) = (cell, cost);
        return best;
    }

    /// <summary>Distances are shares of the view.</summary>
    private IEnumerable<(Int2 Cell, float Distance)> CellsByDistance(IsoTile tile)
    {
        var view = View;
        return tilemap
            .CellBounds.Select(cell => (cell, ((MiddleOf(tile, cell) - view.Center) / view.Size).Length()))
            .OrderBy(static spot => spot.Item2);
    }

    /// <summary>A building would be hard to see behind others or trees, and in the way on a trail or before a door.</summary>
    private Func<Int2, float> FlawsFor(IsoTile tile)
    {
        var views = buildingService.BuildingViews.ToList();
        var buildings = CollidersOf(views);
        var houses = CollidersOf(
            views.Where(static view => view.Building is { Model.Type: not BuildingType.Decoration })
        );
        var doors = views
            .SelectMany(static view => view.Node.FindAll<BuildingInteractableGroup>())
            .Select(door => tilemap.WorldToCell(door.Node.Position))
            .ToHashSet();
        var (cells, corners) = (Cells.Offsets(tile.Size).ToList(), Cells.Offsets(tile.Size + new Int2(1, 1)).ToList());

        return plot =>
        {
            // Drawn in a little from what stands right beside it.
            var middle = MiddleOf(tile, plot);
            var spots = corners.ConvertAll(corner => Vector2.Lerp(tilemap.CellToWorld(plot + corner), middle, INSET));
            return BEHIND_BUILDINGS * Share(spots, spot => buildings.Exists(building => building.Contains(spot)))
                + CLOSE_BEHIND_HOUSES * Share(spots, spot => houses.Exists(house => house.Contains(spot + s_frontage)))
                + BEHIND_PLANTS * Share(cells, offset => scenery.Hides(plot + offset))
                + IN_THE_WAY * Share(cells, offset => map.IsTrail(plot + offset) || doors.Contains(plot + offset));
        };
    }

    private static float Share<T>(List<T> all, Func<T, bool> which) => (float)all.Count(which) / all.Count;

    private static List<Collider> CollidersOf(IEnumerable<BuildingView> views) =>
        [.. views.SelectMany(static view => view.Node.FindAll<Collider>())];

    private Vector2 MiddleOf(IsoTile tile, Int2 cell) =>
        (tilemap.CellToWorld(cell) + tilemap.CellToWorld(cell + tile.Size)) / 2;
}
