using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing;

/// <summary>Says what keeps a building from standing where it is held.</summary>
internal sealed class Obstacles(
    IslandMap map,
    NeighborhoodManager neighborhoodManager,
    PlaceTileUtility placeTileUtility,
    IsoTilemapUtility isoTilemapUtility,
    [Inject(nameof(TilemapEnum.Buildings))] Tilemap tilemap,
    I18N i18N
)
{
    private const char REST_OF_LANDMARK = 'x';
    private const string WATER = "water";
    private const string SHORE = "shore";
    private const string MEADOW = "meadow";

    /// <summary>What covers the cells that the map marks with one of some symbols.</summary>
    private static readonly (string Symbols, string Word)[] s_covers =
    [
        ("TJFKpB", "trees"),
        ("b", "bushes"),
        ("RrI^", "rocks"),
        ("LM", "flower_bed"),
        ("CW", "cliff"),
        ("H", "lighthouse"),
        ("oO", "plaza"),
        ("QS=", "pier"),
        ("~cw", WATER),
        (";", SHORE),
    ];

    /// <summary>Names another building rather than what grows there.</summary>
    /// <param name="key">The sentence that takes the name. What stands half in the water has one of its own.</param>
    public string Explain(IMovableObject held, string key)
    {
        var origin = tilemap.WorldToCell(held.Position);
        var verdicts = placeTileUtility.GetPlacementTilesInfo(tilemap, held.IsoTile, origin, held.Node);
        var blocked = Cells
            .Offsets(new Int2(verdicts.GetLength(0), verdicts.GetLength(1)))
            .Where(offset => !verdicts[offset.X, offset.Y].CanPlaceTile)
            .Select(offset => origin + offset)
            .ToList();
        var building = blocked
            .Select(cell => NameOfBuilding(cell, held))
            .FirstOrDefault(static name => name is not null);
        var word = blocked.Select(WordFor).FirstOrDefault("edge");
        return building is null && held.IsoTile.HasSpecialTile && word is WATER or SHORE or MEADOW
            ? i18N.Get("obstacle.not_at_the_shore")
            : i18N.Get(key, building ?? i18N.Get($"obstacle.{word}"));
    }

    private string? NameOfBuilding(Int2 cell, IMovableObject held) =>
        placeTileUtility.CanPlaceTile(tilemap, cell, held.Node) ? null
        : isoTilemapUtility.GetInstantiatedObjectAt(tilemap, cell)?.FindInChildren<BuildingView>()
            is { Building.Model: { } model }
            ? model.Name
        : i18N.Get("obstacle.fixable");

    private string WordFor(Int2 cell)
    {
        if (map.IsLand(cell) && !neighborhoodManager.IsNeighborhoodUnlocked(cell))
            return "edge";
        var symbol = SymbolOf(cell);
        var word = Array.Find(s_covers, cover => cover.Symbols.Contains(symbol)).Word ?? MEADOW;
        return word == WATER && IsWashedUp(cell) ? SHORE : word;
    }

    /// <summary>The beach is drawn a little further out than the land goes.</summary>
    private bool IsWashedUp(Int2 cell) =>
        Cells.Offsets(new Int2(3, 3)).Any(offset => map.IsLand(cell + offset - new Int2(1, 1)));

    /// <summary>The map marks what is large on its origin.</summary>
    private char SymbolOf(Int2 cell) =>
        map.SymbolAt(cell) is var symbol && symbol != REST_OF_LANDMARK
            ? symbol
            : Cells
                .Offsets(new Int2(4, 3))
                .Select(offset => map.SymbolAt(cell - offset))
                .FirstOrDefault(Flora.Landmarks.ContainsKey, 'C');
}
