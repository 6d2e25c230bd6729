using Newtonsoft.Json;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

/// <summary>What stands with its origin on one cell of the buildings tilemap.</summary>
[StoredAs("PersistedCell")]
[method: JsonConstructor]
internal sealed class PersistedCell(
    [JsonProperty("iso_tile")] string? isoTile,
    Guid tileInstanceID,
    bool isFlipped,
    int positionX,
    int positionY,
    bool isDesigned
)
{
    [JsonProperty("iso_tile")]
    public string IsoTileGuid { get; } = isoTile ?? "";

    [JsonProperty("tile_instance_id")]
    public Guid TileInstanceID { get; private set; } = tileInstanceID;

    [JsonProperty("is_flipped")]
    public bool IsFlipped { get; } = isFlipped;

    [JsonProperty("position_x")]
    public int PositionX { get; } = positionX;

    [JsonProperty("position_y")]
    public int PositionY { get; } = positionY;

    /// <summary>Whether it came with the map, and not from the player.</summary>
    [JsonProperty("is_designed")]
    public bool IsDesigned { get; private set; } = isDesigned;

    public Int2 Cell => new(PositionX, PositionY);

    /// <summary>A cell as the map shows it; null unless it is the origin of a tile.</summary>
    public static PersistedCell? Of(Tilemap tilemap, Int2 cell, bool isDesigned)
    {
        if (tilemap.GetTile(cell) is not IsoTile tile)
            return null;
        var id = TileInjector.GetTileInstanceId(tilemap.GetInstantiatedObject(cell));
        return new PersistedCell(tile.Guid, id, tilemap.IsFlipped(cell), cell.X, cell.Y, isDesigned);
    }

    public void SetnewTileInstanceID(Guid guid) => TileInstanceID = guid;

    public void SetAsDesigned() => IsDesigned = true;

    public void UnsetAsDesigned() => IsDesigned = false;
}
