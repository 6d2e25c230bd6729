using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

/// <summary>
/// For developers: paints footprints, neighborhoods or blocked ground onto the tilemap of its node.
/// Nothing calls this yet.
/// </summary>
/// <param name="tile">A white cell.</param>
internal sealed class TilemapDebug(Tilemap buildings, Tilemap neighborhoods, Tilemap blocked, Tile tile) : Component
{
    private const float ALPHA = 0.66f;

    public enum TilemapType
    {
        None,
        Buildings,
        Neighborhood,
        Slots,
    }

    private Tilemap Tilemap => Node.Get<Tilemap>();

    public static Color GenRandomColor() => new(Rng.Range(0.33f, 1), Rng.Range(0.33f, 1), Rng.Range(0.33f, 1), ALPHA);

    /// <summary>Black for the origin of a link that has lost its tile.</summary>
    public static Color GetColorForPosition(Tilemap tilemap, Int2 cell, Dictionary<Int2, Color> memo)
    {
        if (!memo.TryGetValue(cell, out var color))
            memo[cell] = color = tilemap.GetTile(cell) is null or IsoLinkTile
                ? Color.Black.WithAlpha(ALPHA)
                : GenRandomColor();
        return color;
    }

    public void Fill(TilemapType type)
    {
        Action fill = type switch
        {
            TilemapType.None => Clear,
            TilemapType.Buildings => FillForBuildings,
            TilemapType.Neighborhood => FillForNeighborhoods,
            TilemapType.Slots => FillForBlockedCells,
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        };
        fill();
    }

    public void Clear() => Tilemap.ClearAllTiles();

    private void FillForBuildings()
    {
        Dictionary<Int2, Color> memo = [];
        Paint(
            buildings.CellBounds.Where(buildings.HasTile),
            cell => GetColorForPosition(buildings, buildings.OriginOf(cell), memo)
        );
    }

    private void FillForNeighborhoods()
    {
        Dictionary<int, Color> colors = [];
        Paint(neighborhoods.CellBounds.Where(cell => neighborhoods.GetTile(cell) is NeighborhoodTile), ColorOf);

        Color ColorOf(Int2 cell)
        {
            var id = neighborhoods.GetTile<NeighborhoodTile>(cell)!.NeighborhoodId;
            return colors.TryGetValue(id, out var color) ? color : colors[id] = GenRandomColor();
        }
    }

    private void FillForBlockedCells() =>
        Paint(blocked.CellBounds.Where(blocked.HasTile), _ => new Color(1, 0, 0, ALPHA));

    private void Paint(IEnumerable<Int2> cells, Func<Int2, Color> colorOf)
    {
        Clear();
        foreach (var cell in cells)
        {
            Tilemap.SetTile(cell, tile);
            Tilemap.SetColor(cell, colorOf(cell));
        }
    }
}
