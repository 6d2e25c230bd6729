using Newtonsoft.Json;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

/// <summary>Whether a saved tile may be put back on its cell.</summary>
internal delegate bool PositionValidator(Int2 cell, IsoTile tile, Guid instanceId, bool isFlipped);

/// <summary>The saved layout: what stands where on unlocked land. Locked land is always as it was designed.</summary>
[StoredAs("BuildingsTilemapCellPersistable")]
internal sealed class BuildingsTilemapCellPersistable
    : BasePersistable<BuildingsTilemapCellPersistable>,
        IPopulatedLater,
        IDisposable
{
    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly ITileDatabase m_tileDatabase = null!;

    [Inject]
    private readonly IAssetManager m_assetManager = null!;

    [Inject]
    private readonly TilemapSceneData m_sceneData = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly IBuildingRegistry m_buildings = null!;

    private IDisposable? m_unlockSubscription;

    /// <summary>By <see cref="Cells.Text"/> of the origin.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public OrderedDictionary<string, PersistedCell?> CellKeys { get; private set; } = [];

    public bool HasMigrated => CellKeys.Count > 0;

    private IEnumerable<Int2> SavedCells => m_buildingsTilemap.CellBounds.Where(m_isoTilemapUtility.IsInsideSaveBounds);

    public void SetupAfterInitialize()
    {
        m_unlockSubscription ??= m_signalBus.Subscribe<OnNeighborhoodUnlockedSignal>(OnNeighborhoodUnlockedSignal);
        if (CellKeys.Count == 0)
            FillFirstSave();
    }

    public void Dispose() => m_unlockSubscription?.Dispose();

    /// <summary>Records the designed buildings of the unlocked land, under the ids that the design gives them.</summary>
    public void FillFirstSave()
    {
        foreach (var cell in SavedCells)
        {
            if (Serialize(cell, isDesigned: true) is not { } record)
                continue;
            if (record.TileInstanceID == Guid.Empty && m_sceneData.GetDesignedBuildingAt(cell) is { } designed)
                record.SetnewTileInstanceID(designed.Guid);
            SetCellUsingPersistedCell(record);
        }
    }

    /// <summary>Records a cell as the map shows it, or drops it if no tile has its origin there.</summary>
    public void SetCellKey(Int2 cell, bool isDesigned)
    {
        if (Serialize(cell, isDesigned) is { } record)
            CellKeys[Cells.Text(cell)] = record;
        else
            CellKeys.Remove(Cells.Text(cell));
        IsDirty = true;
    }

    public void SetCellUsingPersistedCell(PersistedCell persistedCell)
    {
        CellKeys[Cells.Text(persistedCell.Cell)] = persistedCell;
        IsDirty = true;
    }

    public PersistedCell? Serialize(Int2 cell, bool isDesigned) =>
        PersistedCell.Of(m_buildingsTilemap, cell, isDesigned);

    public PersistedCell? GetPersistedCell(Int2 cell) => CellKeys.GetValueOrDefault(Cells.Text(cell));

    /// <summary>Clears the unlocked land and puts the saved tiles on it. The cell of an unknown tile stays in the record.</summary>
    public BuildingLayout Deserialize(PositionValidator positionValidator)
    {
        foreach (var cell in SavedCells)
            m_buildingsTilemap.SetTile(cell, null);

        // Written anew, as another player's save may name any number of cells, and one of them any number of times.
        var saved = CellKeys.Values.OfType<PersistedCell>().ToList();
        CellKeys = [];
        BuildingLayout placed = [];
        foreach (var record in saved)
            if (GetIsoTileByIsoGuid(record.IsoTileGuid) is not { } tile)
            {
                Log.Warning($"Missing IsoTile for cell: {Cells.Text(record.Cell)} : GuidName: {record.IsoTileGuid}");
                CellKeys[Cells.Text(record.Cell)] = record;
            }
            else if (TryRestore(record, tile, positionValidator))
                placed.Insert(tile, new(record.Cell, record.IsDesigned) { Id = record.TileInstanceID });
        return placed;
    }

    /// <summary>Null also for a building whose model has left the table.</summary>
    public IsoTile? GetIsoTileByIsoGuid(string isoTileGuid) =>
        m_tileDatabase.LoadTile(m_assetManager, isoTileGuid, Log.Error) is { } tile
        && (!tile.IsBuilding || m_buildings.ModelExists(tile.ModelKey))
            ? tile
            : null;

    /// <summary>For debugging: records all unlocked land anew, and logs it.</summary>
    public void SetAllCellsDirty() => Dump("All dirty cells", cell => SetCellKey(cell, isDesigned: false));

    /// <summary>For debugging: logs what stands on unlocked land, and takes it off the map but not out of the record.</summary>
    public void SetAllCellsInUnlockedNeighborhoodsDirtyAndNull() =>
        Dump(
            "All dirty cells and Null",
            cell =>
            {
                if (m_buildingsTilemap.GetTile(cell) is IsoTile)
                    m_isoTilemapUtility.RemoveIsoTileAt(m_buildingsTilemap, cell, setAsDirty: false);
            }
        );

    private bool TryRestore(PersistedCell record, IsoTile tile, PositionValidator positionValidator)
    {
        var isNewId = record.TileInstanceID == Guid.Empty;
        if (isNewId)
            record.SetnewTileInstanceID(InstanceIds.New());
        var (cell, id) = (record.Cell, record.TileInstanceID);
        var isPlaced = positionValidator(cell, tile, id, record.IsFlipped) && GetPersistedCell(cell) is null;
        IsDirty |= isNewId || !isPlaced;
        if (!isPlaced)
            return false;
        m_isoTilemapUtility.SetIsoTileAt(
            m_buildingsTilemap,
            cell,
            tile,
            id,
            setAsDirty: false,
            isFlipped: record.IsFlipped
        );
        CellKeys[Cells.Text(cell)] = record;
        return true;
    }

    private void OnNeighborhoodUnlockedSignal(OnNeighborhoodUnlockedSignal args)
    {
        // Unlocking land a second time must not turn the player's buildings on it into designed ones.
        foreach (var cell in m_buildingsTilemap.OriginsIn(args.NeighborhoodId, m_neighborhoodManager))
            SetCellKey(cell, GetPersistedCell(cell)?.IsDesigned ?? true);
    }

    private void Dump(string title, Action<Int2> change)
    {
        var lines = SavedCells
            .Select(cell => Serialize(cell, isDesigned: false))
            .OfType<PersistedCell>()
            .Select(record => $"{Cells.Text(record.Cell)}:{record.IsoTileGuid}:{record.TileInstanceID}");
        Log.Warning(string.Join('\n', lines.Prepend(title)));
        foreach (var cell in SavedCells)
            change(cell);
    }
}
