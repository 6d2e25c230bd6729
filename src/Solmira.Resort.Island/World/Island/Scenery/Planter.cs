using Solmira.Resort.World.Design;
using Solmira.Resort.World.Island.Ground;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Island.Scenery;

/// <summary>Turns the map's symbols into pieces of scenery.</summary>
/// <param name="locks">By neighborhood id.</param>
internal sealed class Planter(IslandMap map, Grid grid, TilemapInfo buildings, IReadOnlyDictionary<int, Spell> locks)
{
    private const float PALM_SWAY = 0.03f;
    private const float TALL_UNITS = 1.5f;

    /// <summary>The cells on which a tree would hide something worth seeing.</summary>
    private readonly HashSet<Int2> m_clearings =
    [
        .. buildings.TileElements.SelectMany(building => Around(building, before: 3, behind: 0)),
        .. map
            .Bounds.Where(cell => Flora.Landmarks.ContainsKey(map.SymbolAt(cell)))
            .SelectMany(cell => new CellBounds(cell - new Int2(2, 2), new Int2(4, 4))),
    ];

    /// <param name="ruinOf">Null for a building that is no ruin.</param>
    public IEnumerable<Piece> Plant(Func<TilemapTileInfo, Spell?> ruinOf) =>
        map
            .Bounds.SelectMany(PlantCell)
            .Concat(buildings.TileElements.SelectMany(building => FrostRound(building, ruinOf(building))));

    private static CellBounds Around(TilemapTileInfo building, int before, int behind) =>
        new(
            building.Cell - new Int2(before, before),
            ((IsoTile)building.TileBase).GetSize(building.IsFlipped()) + new Int2(before + behind, before + behind)
        );

    private IEnumerable<Piece> PlantCell(Int2 cell)
    {
        var symbol = map.SymbolAt(cell);
        if (Flora.Landmarks.TryGetValue(symbol, out var landmark))
            return [Erect(landmark, cell)];
        var wild = Grow(Flora.Wild.GetValueOrDefault(symbol, []), cell, salt: 0);
        if (!map.IsMeadow(cell))
            return wild;
        wild = wild.Concat(GrowMeadow(cell));
        return m_clearings.Contains(cell) ? wild : wild.Concat(Overgrow(cell));
    }

    private IEnumerable<Piece> GrowMeadow(Int2 cell)
    {
        var density = 1 + 2.2f * Dice.Noise(DistanceField.Middle(cell) / 2.6f, salt: 6);
        return Grow(Flora.Meadows.GetValueOrDefault(map.NeighborhoodAt(cell), []), cell, salt: 30, density)
            .Select(piece => piece with { GivesWay = true });
    }

    private Piece Erect(Landmark landmark, Int2 cell) =>
        new(
            Art.Get($"resort/{landmark.Picture}"),
            cell,
            Matrix3x2.CreateTranslation(grid.CellToLocal(cell) + grid.CellToLocal(landmark.Pivot))
        )
        {
            Lock = LockAt(cell),
            IsFlat = landmark.IsFlat,
            IsLarge = true,
        };

    /// <summary>In clumps, and never on the rope.</summary>
    private IEnumerable<Piece> Overgrow(Int2 cell)
    {
        var id = map.NeighborhoodAt(cell);
        if (
            LockAt(cell) is not { IsOver: false } spell
            || !Flora.Overgrowth.TryGetValue(id, out var thicket)
            || new CellBounds(cell - new Int2(1, 1), new Int2(3, 3)).Any(near => map.NeighborhoodAt(near) != id)
        )
            return [];
        var density = 1 + 1.6f * Dice.Noise(DistanceField.Middle(cell) / 3.5f, salt: 5);
        return Grow(thicket, cell, salt: 10, density).Select(piece => piece with { Life = spell });
    }

    private IEnumerable<Piece> FrostRound(TilemapTileInfo building, Spell? ruin) =>
        ruin is { IsOver: false }
            ? Around(building, before: 1, behind: 1)
                .Where(map.IsGrass)
                .SelectMany(cell => Grow([Flora.Frost], cell, salt: 20))
                .Select(piece => piece with { Life = ruin })
            : [];

    private IEnumerable<Piece> Grow(Growth[] growths, Int2 cell, int salt, float density = 1)
    {
        foreach (var (index, growth) in growths.Index())
        {
            var dice = new Dice(cell, salt + index);
            var name = dice.Pick(growth.Pictures);
            var sprite = Art.Get($"resort/scenery/{name}");
            if (!dice.Chance(growth.Share * density) && !(IsLoneTree(cell) && index == 0))
                continue;
            var size =
                growth.IsFlat ? 1
                : dice.Chance(sprite.Bounds.Height > TALL_UNITS ? 0.4f : 0.6f) ? 1.25f
                : 1.05f;
            var placement = Matrix3x2.CreateScale(name.StartsWith("wild") && dice.Chance(0.5f) ? -size : size, size);
            placement.Translation = grid.CellToLocal(DistanceField.Middle(cell) + dice.Offset(growth.Scatter));
            yield return new Piece(sprite, cell, placement)
            {
                Lock = map.IsLand(cell) ? LockAt(cell) : null,
                IsFlat = growth.IsFlat,
                Sway = name.Contains("palm") || name.Contains("banana") ? PALM_SWAY : 0,
            };
        }
    }

    /// <summary>A wood of one cell is not left to chance.</summary>
    private bool IsLoneTree(Int2 cell) =>
        map.IsWooded(cell) && new CellBounds(cell - new Int2(1, 1), new Int2(3, 3)).Count(map.IsWooded) == 1;

    private Spell? LockAt(Int2 cell) => locks.GetValueOrDefault(map.NeighborhoodAt(cell));
}
