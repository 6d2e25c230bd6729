namespace Solmira.Resort.World.Tiles;

/// <summary>Lies on every cell of a footprint but its origin.</summary>
internal sealed class IsoLinkTile(Int2 origin) : TileBase
{
    public Int2 Origin => origin;

    public override TileData GetTileData(Int2 cell, Tilemap tilemap) => new(HasCollider: true);
}

/// <summary>Ground on which nothing can be built.</summary>
internal sealed class SlotTile : TileBase
{
    /// <summary>Whether guests may walk on it.</summary>
    public bool IsValid { get; init; }
}

internal sealed class WaterTile : TileBase;
