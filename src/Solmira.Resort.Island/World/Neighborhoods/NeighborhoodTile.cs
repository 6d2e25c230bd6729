namespace Solmira.Resort.World.Neighborhoods;

/// <summary>Makes a cell part of a neighborhood. While that is locked, the cell takes taps and shows its share of the rope.</summary>
internal sealed class NeighborhoodTile(int neighborhoodId) : TileBase
{
    /// <summary>Up, right, down and left: the bits of a mask, from the lowest.</summary>
    private static readonly Int2[] s_sides = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    /// <summary>The masks that have a sprite, in the sprites' order.</summary>
    private static readonly int[] s_masks = [1, 2, 3, 4, 6, 8, 9, 12];

    public int NeighborhoodId => neighborhoodId;

    /// <returns>-1 for no open side, and for opposite ones.</returns>
    public static int GetIndex(int mask) => Array.IndexOf(s_masks, mask);

    public override TileData GetTileData(Int2 cell, Tilemap tilemap)
    {
        if (
            tilemap.Node.Scene?.Container.TryResolve<NeighborhoodPersistence>()?.IsNeighborhoodUnlocked(NeighborhoodId)
            ?? true
        )
            return default;
        var mask = s_sides.Index().Sum(side => HasOtherNeighborhoodAt(tilemap, cell + side.Item) ? 1 << side.Index : 0);
        return new TileData(
            GetIndex(mask) is >= 0 and var index ? Art.Get($"resort/land/rope-{index}") : null,
            HasCollider: true
        );
    }

    /// <summary>Between two neighborhoods, the rope runs on the cells of the higher id.</summary>
    public bool HasOtherNeighborhoodAt(Tilemap tilemap, Int2 position) =>
        tilemap.GetTile<NeighborhoodTile>(position) is not { } other || other.NeighborhoodId < NeighborhoodId;
}
