using Solmira.Resort.Loading;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Neighborhoods.Locking;
using Solmira.Resort.World.Neighborhoods.Unlocking;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Neighborhoods;

internal sealed partial class NeighborhoodService : IOnLoadComplete, IOnFriendLoadComplete
{
    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject(nameof(TilemapEnum.Neighborhoods))]
    private readonly Tilemap m_neighborhoodsTilemap = null!;

    [Inject]
    private readonly IslandMap m_map = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    private readonly Dictionary<int, Vector2> m_neightborhoodCenterDict = [];
    private bool m_isSetUp;

    private IEnumerable<Neighborhood> Locked => Neighborhoods.Where(land => !IsUnlocked(land.NeighborhoodId));

    public void OnLoadComplete()
    {
        if (m_isSetUp)
            return;
        m_isSetUp = true;
        LoadBuildingsAndCellIntNeighborhood();
        RefreshNeighborhoodsLayers();
        m_signalBus.Subscribe<OnNeighborhoodUnlockedSignal>(OnNeighborhoodUnlocked);
        CalculateNeighborhoodCenterPosition();
        CoverLockedLand();
        SpawnNeighborhoodButtons();
    }

    /// <summary>The origin for an id that has no cells.</summary>
    public Vector2 GetNeighborhoodCenter(int neighborhoodId) =>
        m_neightborhoodCenterDict.GetValueOrDefault(neighborhoodId);

    /// <summary>Puts the colliders of a tile's object on a layer. Only the default layer leaves them on.</summary>
    public static void ChangeObjectLayer(Node content, string layerName)
    {
        foreach (var collider in (content.Parent ?? content).FindAll<Collider>(includeInactive: true))
            (collider.Enabled, collider.Node.Layer) = (layerName == Node.DEFAULT_LAYER, layerName);
    }

    private void LoadBuildingsAndCellIntNeighborhood()
    {
        foreach (var cells in m_neighborhoodsTilemap.CellBounds.GroupBy(m_neighborhoodManager.GetNeighborhoodIdByCell))
            if (cells.Key != NeighborhoodManager.NONE)
                Neighborhoods.Add(
                    new Neighborhood(cells.Key, [.. cells], [.. cells.Select(BuildingIdAt).OfType<Guid>()])
                );
    }

    private Guid? BuildingIdAt(Int2 cell)
    {
        if (ContentAt(cell)?.Find<ITileInstanceIdProvider>() is not { } view)
            return null;
        if (view.TileInstanceId != Guid.Empty)
            return view.TileInstanceId;
        Log.Warning(
            "for some reason the IBuilding was not created, meaning the tile injector Create, was not runned or runned with empty GUID"
        );
        return null;
    }

    private Node? ContentAt(Int2 cell)
    {
        if (m_buildingsTilemap.GetInstantiatedObject(m_buildingsTilemap.OriginOf(cell)) is not { } spawned)
            return null;
        if (spawned.Find<TileInjector>() is { } injector)
            return injector.Instance;
        Log.Error($"Building TileInjector not found: {spawned.Name}");
        return null;
    }

    /// <summary>What has a single cell on locked land is out of the player's reach. A building sees to that itself.</summary>
    private void RefreshNeighborhoodsLayers()
    {
        foreach (var cells in m_buildingsTilemap.CellBounds.GroupBy(ContentAt))
            if (cells.Key is { } content && content.Find<ITileInstanceIdProvider>() is null)
                ChangeObjectLayer(
                    content,
                    cells.All(m_neighborhoodManager.IsNeighborhoodUnlocked)
                        ? Node.DEFAULT_LAYER
                        : Node.IGNORE_RAYCAST_LAYER
                );
    }

    private void OnNeighborhoodUnlocked()
    {
        RefreshNeighborhoodsLayers();
        m_needPositionUpdate = true;
    }

    private void CalculateNeighborhoodCenterPosition()
    {
        foreach (var (id, cells, _) in Neighborhoods)
            m_neightborhoodCenterDict[id] =
                cells.Select(m_neighborhoodsTilemap.CellToWorld).Aggregate(Vector2.Add) / cells.Count;
    }

    private void CoverLockedLand()
    {
        foreach (var land in Locked)
            m_neighborhoodsTilemap.Node.Add(
                NeighborhoodLockedMesh.Template(land, land.Cells.Where(m_map.HasCloud), m_neighborhoodsTilemap.Grid)
            );
    }

    private void SpawnNeighborhoodButtons()
    {
        if (m_friendMode.IsFriendMode)
            return;
        foreach (
            var model in Locked
                .Select(land => GetNeighborhoodModelById(land.NeighborhoodId))
                .OfType<INeighborhoodModel>()
        )
        {
            var sign = m_neighborhoodsTilemap.Node.Spawn<NeighborhoodSign>(NeighborhoodSign.Template());
            var center = GetNeighborhoodCenter(model.Id);
            sign.Initialize(model, isInWater: !m_map.IsLand(m_neighborhoodsTilemap.WorldToCell(center)));
            sign.Node.Position = center;
        }
    }
}
