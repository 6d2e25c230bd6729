using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Tiles;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Editing;

// The map's tilemaps by name, and their sorting.
internal sealed partial class WorldManager : IInitializable
{
    private readonly Dictionary<TilemapEnum, Tilemap> m_tilemapsDict = [];
    private readonly OrderedDictionary<TilemapEnum, TilemapSort> m_tilemapSort = [];

    [Inject]
    private readonly List<Tilemap> m_tilemaps = null!;

    [Inject]
    private readonly BuildingsTilemapSort m_buildingsTilemapSort = null!;

    private bool m_initialized;

    public void Initialize()
    {
        if (m_initialized)
            return;
        m_initialized = true;
        foreach (var tilemap in m_tilemaps)
        {
            if (!Enum.TryParse(tilemap.Name, out TilemapEnum name))
            {
                Log.Error($"[WorldManager.Initialize]: Could not find a tilemapEnum to tilemap {tilemap.Name}");
                continue;
            }
            m_tilemapsDict.Add(name, tilemap);
            if (tilemap.Node.Find<TilemapSort>() is { } sort)
                m_tilemapSort.Add(name, sort);
        }
    }

    public Tilemap GetTilemap(TilemapEnum name) => m_tilemapsDict[name];

    public Tilemap? GetIsoTileTileMap(IsoTile isoTile) => m_tilemapsDict.GetValueOrDefault(isoTile.TilemapEnum);

    public Int2 CellPosition(Tilemap tilemap, Vector2 worldPosition) => tilemap.WorldToCell(worldPosition);

    /// <summary>The bottom corner of the cell under a point.</summary>
    public Vector2 Snap(Tilemap tilemap, Vector2 worldPosition) =>
        tilemap.CellToWorld(tilemap.WorldToCell(worldPosition));

    /// <inheritdoc cref="BuildingsTilemapSort.ApplyForSingleBuilding"/>
    public void ApplySortForSingleBuilding(BuildingView view, int orderInLayer = -1, string layerName = "") =>
        m_buildingsTilemapSort.ApplyForSingleBuilding(view, orderInLayer, layerName);

    public void ApplySortForSingleFixable(FixableView view) =>
        m_buildingsTilemapSort.ApplyForSingleBuild([view.SpriteRenderer], view.Position);

    public void ApplyAndSortAllTilemaps()
    {
        foreach (var sort in m_tilemapSort.Values)
            sort.SortAndApply();
        m_buildingsTilemapSort.SortAndApply();
    }
}
