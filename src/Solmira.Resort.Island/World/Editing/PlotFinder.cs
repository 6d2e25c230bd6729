using Solmira.Resort.Buildings;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Editing;

/// <summary>Looks for land on which a new building can stand, from the middle of the view outwards.</summary>
internal sealed class PlotFinder
{
    private const float INSET = 0.1f;
    private const int LAWN = 2;

    /// <summary>The share of the view in which a building and the buttons below it are clear of the window's edges.</summary>
    private static readonly Vector2 s_reach = new(0.7f, 0.45f);

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly PlaceTileUtility m_placeTileUtility = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    private Vector2 Middle => m_cameraManager.ActiveCamera.ViewportToWorld(new Vector2(0.5f));

    /// <summary>
    /// Where a bought building first appears: on the nearest free land, to which the view goes if it shows none. On a full
    /// island that is in the middle.
    /// </summary>
    public Vector2 StartOf(IsoTile tile)
    {
        var view = m_cameraManager.ActiveCamera.View;
        if (FindOpenPlot(tile, Rect.Around(view.Center, view.Size * s_reach)) is { } plot)
            return m_tilemap.CellToWorld(plot);
        if (FindPlot(tile) is not { } distant)
            return Middle;
        var start = m_tilemap.CellToWorld(distant);
        m_cameraManager.MoveCamera(start, CameraTweenSpeed.Fast);
        return start;
    }

    /// <summary>The nearest lawn with room to spare all round, so that a house there hides nothing; else any free land.</summary>
    public Int2? FindLawn(IsoTile tile)
    {
        var start = m_tilemap.WorldToCell(Middle);
        var around = Cells
            .Offsets(new Int2(2 * LAWN + 1, 2 * LAWN + 1))
            .Select(offset => offset - new Int2(LAWN, LAWN));
        return m_tilemap
                .CellBounds.OrderBy(cell => SquaredDistance(cell, start))
                .Where(cell =>
                    around.All(offset => m_placeTileUtility.CanPlaceAtNeighborhood(m_tilemap, tile, cell + offset))
                )
                .Select(cell => (Int2?)cell)
                .FirstOrDefault()
            ?? FindPlot(tile);
    }

    /// <summary>The nearest free land, but behind a building only if there is no other: there it would seem to stand on the roof.</summary>
    public Int2? FindPlot(IsoTile tile) =>
        FindOpenPlot(tile) ?? FreePlots(tile).Select(cell => (Int2?)cell).FirstOrDefault();

    private Int2? FindOpenPlot(IsoTile tile, Rect? within = null)
    {
        var buildings = m_buildingService.BuildingViews.SelectMany(view => view.Node.FindAll<Collider>()).ToList();
        return FreePlots(tile, within).Where(cell => !IsHidden(cell)).Select(cell => (Int2?)cell).FirstOrDefault();

        // The corners of its cells tell, drawn in a little from what stands right beside it.
        bool IsHidden(Int2 cell)
        {
            var center = (m_tilemap.CellToWorld(cell) + m_tilemap.CellToWorld(cell + tile.Size)) / 2;
            return Cells
                .Offsets(tile.Size + new Int2(1, 1))
                .Select(corner => Vector2.Lerp(m_tilemap.CellToWorld(cell + corner), center, INSET))
                .Any(spot => buildings.Exists(building => building.Contains(spot)));
        }
    }

    private IEnumerable<Int2> FreePlots(IsoTile tile, Rect? within = null)
    {
        var start = m_tilemap.WorldToCell(Middle);
        return m_tilemap
            .CellBounds.Where(cell => within?.Contains(m_tilemap.CellToWorld(cell)) != false)
            .OrderBy(cell => SquaredDistance(cell, start))
            .Where(cell => m_placeTileUtility.CanPlaceAtNeighborhood(m_tilemap, tile, cell));
    }

    private static int SquaredDistance(Int2 a, Int2 b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);
}
