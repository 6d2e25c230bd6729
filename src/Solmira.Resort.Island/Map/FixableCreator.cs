using Solmira.Resort.Editing;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Map;

/// <inheritdoc cref="IFixableCreator"/>
internal sealed class FixableCreator : IFixableCreator
{
    public const string TILES = "FixableTiles";

    private readonly List<FixableView> m_spawnedFixables = [];

    [Inject(TILES)]
    private readonly IsoTile[] m_fixableTiles = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly PlaceTileUtility m_placeTileUtility = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly FixableBehaviourFactory m_behaviourFactory = null!;

    [Inject]
    private readonly FixableDatasource m_datasource = null!;

    private int m_countOnGameInit;
    private IReadOnlyList<Int2> m_initialPositions = [];

    public bool CanCreateFixable => m_spawnedFixables.Count < m_countOnGameInit;
    public IReadOnlyList<FixableView> SpawnedFixables => m_spawnedFixables;

    public void Init(int fixablesCountOnGameInit, IReadOnlyList<Int2> fixablesInitialPosition) =>
        (m_countOnGameInit, m_initialPositions) = (fixablesCountOnGameInit, fixablesInitialPosition);

    public void CreateFixableAtRandomPosition()
    {
        if (!CanCreateFixable)
        {
            Log.Info("[FixableCreator] Creating Fixable at Random Position not succeeded.");
            return;
        }
        foreach (var tile in Shuffled(m_fixableTiles))
            if (GetRandomFreePositionThatSupportsTile(tile) is { } cell)
            {
                CreateFixableAt(cell, tile);
                return;
            }
        Log.Info("[FixableCreator] There's no tile that can be placed on map");
    }

    public FixableView CreateFixableAt(Int2 cell, IsoTile tile)
    {
        m_isoTilemapUtility.SetIsoTileAt(m_buildingsTilemap, cell, tile, Guid.Empty);
        var view = m_buildingsTilemap.GetInstantiatedObject(cell)!.FindInChildren<FixableView>()!;
        m_worldManager.ApplySortForSingleFixable(view);
        return view;
    }

    public FixableView? TryCreateFixableAtPosition(Vector2 position, string? fixableName)
    {
        var cell = m_buildingsTilemap.WorldToCell(position);
        if (m_buildingsTilemap.HasTile(cell))
            return null;
        var chosen = m_fixableTiles.FirstOrDefault(tile =>
            GetRandomFreePositionThatSupportsTile(tile) == cell
            && (string.IsNullOrEmpty(fixableName) || tile.Guid == fixableName)
        );
        return chosen is null ? null : CreateFixableAt(cell, chosen);
    }

    public void InsertFixableView(FixableView view)
    {
        if (GetModelFromType(view.FixableType) is not { } model)
        {
            Log.Error($"[FixableCreator] The table \"{FixableDatasource.TABLE}\" has no row for {view.FixableType}");
            return;
        }
        view.Init(m_behaviourFactory.Create(new(model, view)));
        m_spawnedFixables.Add(view);
    }

    public void RemoveFixableView(FixableView view) => m_spawnedFixables.Remove(view);

    public FixableModel? GetModelFromType(FixableType type) =>
        m_datasource.Models?.FirstOrDefault(model => model.FixableType == type);

    private static List<T> Shuffled<T>(IEnumerable<T> items)
    {
        List<T> copy = [.. items];
        copy.Shuffle();
        return copy;
    }

    private Int2? GetRandomFreePositionThatSupportsTile(IsoTile tile)
    {
        foreach (var cell in Shuffled(m_initialPositions))
            if (m_placeTileUtility.CanPlaceBuildingAt(tile, cell))
                return cell;
        return null;
    }
}
