using Corvane.Models.Entities;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

internal interface ITilemapPersistable
{
    void Initialize(Tilemap tilemap);

    IEnumerator<Wait> Deserialize(PositionValidator positionValidator);

    void SetAsDirty(Int2 cell);
}

/// <summary>
/// The older form of a saved layout: beside the record's own entry, one entry "KEY_x_y" for each cell, which holds
/// "x:y:tile:instance:flipped".
/// </summary>
internal abstract class TilemapPersistable<T> : BasePersistable<T>, ITilemapPersistable, IPopulatedLater
    where T : TilemapPersistable<T>
{
    private const int PARTS = 5;

    private readonly OrderedDictionary<string, string?> m_dirtyDataForServer = [];
    private readonly HashSet<Int2> m_dirtyCells = [];

    [Inject]
    private readonly IAssetManager m_assetManager = null!;

    [Inject]
    private readonly ITileDatabase m_tileDatabase = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly BuildingsTilemapCellPersistable m_buildingsTilemapCellPersistable = null!;

    public Tilemap Tilemap { get; private set; } = null!;
    public OrderedDictionary<Int2, string> SerializedCells { get; private set; } = [];

    public void Initialize(Tilemap tilemap)
    {
        (Tilemap, SerializedCells) = (tilemap, []);
        m_dirtyCells.Clear();
    }

    public override void PopulateIfReady()
    {
        if (ReadyToPopulate)
            SerializedCells = RecoverSave();
    }

    public override bool Save() => SaveDirtyCells();

    public override List<PersistenceItem> GetDirtyDataForServer() =>
        [
            .. base.GetDirtyDataForServer(),
            .. m_dirtyDataForServer.Select(item => new PersistenceItem(item.Key, item.Value)),
        ];

    public override void ClearDirtyDataForServer() => m_dirtyDataForServer.Clear();

    public void AddDirtyDataForServer(string key, string? serializedData) => m_dirtyDataForServer[key] = serializedData;

    public string GetCellKey(Int2 cell) => $"{Key}_{cell.X}_{cell.Y}";

    public void SetAsDirty(Int2 cell)
    {
        m_dirtyCells.Add(cell);
        IsDirty = true;
    }

    public bool SaveDirtyCells()
    {
        var isSaved = base.Save();
        foreach (var cell in m_dirtyCells)
        {
            var (key, value) = (GetCellKey(cell), Serialize(cell));
            isSaved &= LocalDataSaver.Save(key, value ?? "");
            AddDirtyDataForServer(key, value);
        }
        m_dirtyCells.Clear();
        return isSaved;
    }

    public string? Serialize(Int2 cell) =>
        PersistedCell.Of(Tilemap, cell, isDesigned: false) is { } record ? Write(record) : null;

    public OrderedDictionary<Int2, string> SerializeAll() =>
        Collect(cell => IsInsideSaveBounds(cell) ? Serialize(cell) : null);

    public OrderedDictionary<Int2, string> RecoverSave() =>
        Collect(cell => LocalDataSaver.GetString(GetCellKey(cell), ""));

    /// <summary>Null for an unknown tile.</summary>
    /// <exception cref="FormatException">The text is not a cell's.</exception>
    public PersistedCell? GetPersistedCell(string serializedData) => TryParseCell(serializedData.Split(':'))?.Record;

    public IEnumerator<Wait> Deserialize(PositionValidator positionValidator)
    {
        foreach (var cell in Tilemap.CellBounds.Where(IsInsideSaveBounds))
            Tilemap.SetTile(cell, null);
        foreach (var parts in SerializedCells.Values.SelectMany(value => value.Split(':').Chunk(PARTS)).ToList())
            if (TryParseCell(parts) is var (record, tile))
                Restore(record, tile, positionValidator);
        SaveDirtyCells();
        yield return Wait.Frame;
    }

    public bool IsInsideSaveBounds(Int2 cell) => m_isoTilemapUtility.IsInsideSaveBounds(cell);

    public void OnNeighborhoodUnlockedSignal(OnNeighborhoodUnlockedSignal args)
    {
        foreach (var cell in Tilemap.OriginsIn(args.NeighborhoodId, m_neighborhoodManager))
            SetAsDirty(cell);
    }

    private static string Write(PersistedCell cell) =>
        $"{cell.PositionX}:{cell.PositionY}:{cell.IsoTileGuid}:{cell.TileInstanceID}:{cell.IsFlipped}";

    private (PersistedCell Record, IsoTile Tile)? TryParseCell(string[] parts)
    {
        if (parts.Length < PARTS)
            throw new FormatException($"\"{string.Join(':', parts)}\" is not a saved cell.");
        var (x, y) = (int.Parse(parts[0]), int.Parse(parts[1]));
        if (m_tileDatabase.LoadTile(m_assetManager, parts[2], Log.Warning) is not { } tile)
            return null;
        var id = Guid.TryParse(parts[3], out var parsed) ? parsed : Guid.Empty;
        var isFlipped = bool.TryParse(parts[4], out var flag) && flag;
        return (new PersistedCell(tile.Guid, id, isFlipped, x, y, isDesigned: false), tile);
    }

    private void Restore(PersistedCell record, IsoTile tile, PositionValidator positionValidator)
    {
        var (cell, isNewId) = (record.Cell, record.TileInstanceID == Guid.Empty);
        if (isNewId)
            record.SetnewTileInstanceID(InstanceIds.New());
        if (isNewId && SerializedCells.ContainsKey(cell))
            SerializedCells[cell] = Write(record);

        if (!positionValidator(cell, tile, record.TileInstanceID, record.IsFlipped))
        {
            SetAsDirty(cell);
            return;
        }
        m_isoTilemapUtility.SetIsoTileAt(Tilemap, cell, tile, record.TileInstanceID, false, isNewId, record.IsFlipped);
        m_buildingsTilemapCellPersistable.SetCellKey(cell, isDesigned: false);
    }

    private OrderedDictionary<Int2, string> Collect(Func<Int2, string?> valueOf)
    {
        OrderedDictionary<Int2, string> values = [];
        foreach (var cell in Tilemap.CellBounds)
            if (valueOf(cell) is { Length: > 0 } value)
                values[cell] = value;
        return values;
    }
}

/// <summary>Read only to move an older save into the <see cref="BuildingsTilemapCellPersistable"/>.</summary>
[StoredAs("BuildingsTilemapPersistable")]
internal sealed class BuildingsTilemapPersistable : TilemapPersistable<BuildingsTilemapPersistable>;
