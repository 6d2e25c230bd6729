using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Island;

/// <summary>The island as content/maps/island.txt designs it, and the tiles that may stand on it.</summary>
internal static class IslandMap
{
    public static TilemapInstaller Installer() => new(TileCatalogue.Tiles(), Design);

    private static TilemapSceneData Design(IReadOnlyList<IsoTile> tiles) =>
        MapFile.Load("island").ToSceneData(name => GroundTile(name) ?? tiles.FirstOrDefault(tile => tile.Name == name));

    private static TileBase? GroundTile(string name) =>
        name.Split(':') switch
        {
            ["water"] => new WaterTile(),
            ["blocked"] => new SlotTile(),
            ["walkway"] => new SlotTile { IsValid = true },
            ["neighborhood", var id] => new NeighborhoodTile(int.Parse(id)),
            _ => null,
        };
}
