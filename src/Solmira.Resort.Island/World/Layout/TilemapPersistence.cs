using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

/// <summary>Knows which records save which tilemap.</summary>
internal interface ITilemapPersistence
{
    void AddTilemap(Tilemap tilemap, ITilemapPersistable persistable);

    /// <summary>The first record given for a tilemap stays.</summary>
    void AddTilemap(Tilemap tilemap, BuildingsTilemapCellPersistable persistable);

    /// <summary>Moves a save of the older form into the cell record.</summary>
    void DoPersistableMigration(Tilemap tilemap);

    /// <summary>Null for a tilemap without a cell record.</summary>
    BuildingLayout? DeserializeTilemap(Tilemap tilemap, PositionValidator positionValidator);

    void SetAsDirty(Tilemap tilemap, Int2 cell);
}

internal sealed class TilemapPersistence : ITilemapPersistence
{
    private readonly Dictionary<Tilemap, ITilemapPersistable> m_tilemapPersistables = [];
    private readonly Dictionary<Tilemap, BuildingsTilemapCellPersistable> m_tilemapCellPersistable = [];

    public void AddTilemap(Tilemap tilemap, ITilemapPersistable persistable)
    {
        m_tilemapPersistables.Add(tilemap, persistable);
        persistable.Initialize(tilemap);
    }

    public void AddTilemap(Tilemap tilemap, BuildingsTilemapCellPersistable persistable) =>
        m_tilemapCellPersistable.TryAdd(tilemap, persistable);

    public void DoPersistableMigration(Tilemap tilemap)
    {
        if (m_tilemapPersistables.GetValueOrDefault(tilemap) is not BuildingsTilemapPersistable older)
            return;
        var current = m_tilemapCellPersistable[tilemap];
        current.CellKeys.Clear();
        foreach (var (cell, text) in older.SerializedCells)
        {
            if (older.GetPersistedCell(text) is not { } record)
                continue;
            current.SetCellUsingPersistedCell(record);
            older.SetAsDirty(cell);
        }

        // Not saved at once: its cells are overwritten, which must only happen together with saving the new record.
        older.SerializedCells.Clear();
    }

    public BuildingLayout? DeserializeTilemap(Tilemap tilemap, PositionValidator positionValidator) =>
        m_tilemapCellPersistable.GetValueOrDefault(tilemap)?.Deserialize(positionValidator);

    public void SetAsDirty(Tilemap tilemap, Int2 cell) => m_tilemapPersistables[tilemap].SetAsDirty(cell);
}

internal static class NeighborhoodOrigins
{
    /// <summary>The cells of one neighborhood on which a tile has its origin.</summary>
    public static IEnumerable<Int2> OriginsIn(this Tilemap tilemap, int neighborhoodId, NeighborhoodManager manager) =>
        tilemap.CellBounds.Where(cell =>
            tilemap.GetTile(cell) is IsoTile
            && manager.GetNeighborhoodIdByWorldPosition(tilemap.CellToWorld(cell)) == neighborhoodId
        );
}
