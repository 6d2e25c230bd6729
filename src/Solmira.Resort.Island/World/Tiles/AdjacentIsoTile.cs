namespace Solmira.Resort.World.Tiles;

/// <summary>The sides of a piece, in the grid's directions.</summary>
[Flags]
internal enum Sides
{
    None = 0,

    /// <summary>Towards higher Y.</summary>
    Up = 1,

    /// <summary>Towards higher X.</summary>
    Right = 2,
    Down = 4,
    Left = 8,
}

/// <summary>A piece of street, fence or hedge, which has a picture for each set of sides on which others touch it.</summary>
/// <param name="sprites">Sixteen, by <see cref="Sides"/>.</param>
internal sealed class AdjacentIsoTile(IReadOnlyList<Sprite> sprites) : IsoTile
{
    /// <summary>Keeps the picture that a piece was made with.</summary>
    public bool DisallowSpriteUpdate { get; init; }

    /// <summary>The pictures "PREFIX-N", whose N adds 1 for a neighbour at +X, 2 for +Y, 4 for -X and 8 for -Y.</summary>
    public static Sprite[] SpritesOf(string prefix) =>
        [.. Enumerable.Range(0, 16).Select(mask => Art.Get($"{prefix}-{(mask & 0b0101) << 1 | (mask & 0b1010) >> 1}"))];

    /// <summary>Where the neighbour on each side has its origin, and which of its own sides faces back.</summary>
    public static (Int2 Cell, Sides Side, Sides Back)[] Neighbours(Int2 cell, Int2 size) =>
        [
            (cell with { Y = cell.Y + size.Y }, Sides.Up, Sides.Down),
            (cell with { X = cell.X + size.X }, Sides.Right, Sides.Left),
            (cell with { Y = cell.Y - size.Y }, Sides.Down, Sides.Up),
            (cell with { X = cell.X - size.X }, Sides.Left, Sides.Right),
        ];

    /// <summary>A piece that has been dragged off its cell does not count.</summary>
    public static bool HasOtherSameModelAdjacentAt(Tilemap tilemap, Int2 cell, string modelKey) =>
        tilemap.GetTile(cell) is AdjacentIsoTile
        && tilemap.GetInstantiatedObject(cell)?.Children is [var piece, ..]
        && piece.Name.Contains(modelKey)
        && tilemap.WorldToCell(piece.Position) == cell;

    public static Sides GetAdjacentModelMask(Int2 cell, Int2 size, Tilemap tilemap, string modelKey) =>
        Neighbours(cell, size)
            .Where(neighbour => HasOtherSameModelAdjacentAt(tilemap, neighbour.Cell, modelKey))
            .Aggregate(Sides.None, (mask, neighbour) => mask | neighbour.Side);

    public Sprite? GetSprite(Sides mask) => sprites.ElementAtOrDefault((int)mask);

    public override TileData GetTileData(Int2 cell, Tilemap tilemap) =>
        Template is null
            ? new(GetSprite(GetAdjacentModelMask(cell, Size, tilemap, modelKey: "")))
            : new(Template: TileInjector.Template);
}
