using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Design;

/// <summary>What the island's map file says of each cell. Beyond it lies open sea.</summary>
internal sealed class IslandMap(MapFile file)
{
    private const char OPEN_SEA = '~';
    private const char TRAIL = ':';
    private const string SEA = "~cw^QS=";
    private const string SAND = ",;pr";
    private const string MEADOW = ".*:";
    private const string WOODS = "TJF";

    private readonly IReadOnlyDictionary<Int2, char> m_ground = file.Symbols(TilemapEnum.Slots);
    private readonly IReadOnlyDictionary<Int2, char> m_lands = file.Symbols(TilemapEnum.Neighborhoods);

    public CellBounds Bounds => file.Bounds;

    public char SymbolAt(Int2 cell) => m_ground.GetValueOrDefault(cell, OPEN_SEA);

    public bool IsLand(Int2 cell) => !SEA.Contains(SymbolAt(cell));

    public bool IsGrass(Int2 cell) => IsLand(cell) && !SAND.Contains(SymbolAt(cell));

    /// <summary>Grass that can be built on.</summary>
    public bool IsMeadow(Int2 cell) => MEADOW.Contains(SymbolAt(cell));

    public bool IsWooded(Int2 cell) => WOODS.Contains(SymbolAt(cell));

    public bool IsTrail(Int2 cell) => SymbolAt(cell) == TRAIL;

    /// <summary>For as long as its neighborhood is locked.</summary>
    public bool HasCloud(Int2 cell) => file.Symbols(TilemapEnum.Clouds).ContainsKey(cell);

    /// <returns>-1 outside every neighborhood.</returns>
    public int NeighborhoodAt(Int2 cell) => m_lands.TryGetValue(cell, out var id) ? id - '0' : -1;
}
