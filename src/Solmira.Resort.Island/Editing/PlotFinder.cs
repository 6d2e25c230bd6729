using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing;

/// <summary>Looks for land on which a new building can stand, from the middle of the view outwards.</summary>
internal sealed class PlotFinder(
    CameraManager cameraManager,
    PlaceTileUtility placeTileUtility,
    BuildingService buildingService,
    IslandScenery scenery,
    [Inject(nameof(TilemapEnum.Buildings))] Tilemap tilemap
)
{
    private const int LAWN = 2;
    private const float INSET = 0.1f;

    /// <summary>How much farther off a place may be for each corner that it has clear, in heights of the view.</summary>
    private const float DETOUR = 0.1f;

    /// <summary>How many free places are looked at for one where the building can be seen.</summary>
    private const int CHOICE = 60;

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
                .Where(cell => around.All(offset => placeTileUtility.CanStartAt(tile, cell + offset)))
                .Select(static cell => (Int2?)cell)
                .FirstOrDefault()
            ?? FindPlot(tile);
    }

    /// <summary>The free land nearest to the middle of the view; for what is not flat, rather where it can be seen.</summary>
    private Int2? FindPlot(IsoTile tile)
    {
        var view = View;
        var buildings = buildingService.BuildingViews.SelectMany(static view => view.Node.FindAll<Collider>()).ToList();
        return CellsByDistance(tile)
            .Where(cell => placeTileUtility.CanStartAt(tile, cell))
            .Take(tile.IsWalkable ? 1 : CHOICE)
            .Select(static cell => (Int2?)cell)
            .MinBy(cell => DistanceTo(cell!.Value));

        float DistanceTo(Int2 cell)
        {
            var middle = MiddleOf(tile, cell);
            var isOvergrown = scenery.Hides(tilemap.WorldToCell(middle));
            var hidden = Cells
                .Offsets(new Int2(2, 2))
                .Select(side => cell + new Int2(side.X * tile.Size.X, side.Y * tile.Size.Y))
                .Select(corner => Vector2.Lerp(tilemap.CellToWorld(corner), middle, INSET))
                .Count(corner => isOvergrown || buildings.Exists(building => building.Contains(corner)));
            return Vector2.Distance(middle, view.Center) + hidden * DETOUR * view.Height;
        }
    }

    private IEnumerable<Int2> CellsByDistance(IsoTile tile) =>
        tilemap.CellBounds.OrderBy(cell => Vector2.Distance(MiddleOf(tile, cell), View.Center));

    private Vector2 MiddleOf(IsoTile tile, Int2 cell) =>
        (tilemap.CellToWorld(cell) + tilemap.CellToWorld(cell + tile.Size)) / 2;
}
