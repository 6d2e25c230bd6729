namespace Solmira.Resort.World.Tiles;

/// <summary>The tilemaps of the map. Each one's node is named, and bound under the id, of its member.</summary>
internal enum TilemapEnum
{
    Buildings,
    WaterDecals,
    TerrainTransitionTiles,
    TerrainWaterTopDecals,
    EditModeHiddenBuildingsTilemap,

    /// <summary>What the ground is: no tile for land, else a <see cref="WaterTile"/> or a <see cref="SlotTile"/>.</summary>
    Slots,
    Neighborhoods,

    /// <summary>Holds the one building that is being bought.</summary>
    Shop,
    Clouds,
    SmallRocks,
    MountainsTerrain,
    Mountains2ndLayer,
    Mountains3rdLayer,
    DebugTilemap,
}
