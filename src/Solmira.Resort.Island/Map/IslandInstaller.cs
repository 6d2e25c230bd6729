using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Island.Ground;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Map;

/// <summary>Adds the island as content/maps/island.txt designs it: its tilemaps, ground, scenery and wildlife.</summary>
internal sealed class IslandInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        var file = MapFile.Load("island");
        var map = new IslandMap(file);
        var fixables = FixableAssets.Tiles();
        new TilemapInstaller([.. TileCatalogue.Tiles(), .. fixables], Design).InstallBindings(container);
        container.BindInstance(fixables).WithId(FixableCreator.TILES);
        container.Bind<FixableCreator>();
        container.BindInstance(map);
        container.BindComponent<IslandScenery>();
        container
            .Resolve<Scene>()
            .Add(new Node("Island").Add(IslandGround.Template(), IslandScenery.Template(), Wildlife.Template()));

        TilemapSceneData Design(IReadOnlyList<IsoTile> tiles) =>
            new([
                .. file.ToTilemaps(name => GroundTile(name) ?? tiles.FirstOrDefault(tile => tile.Name == name))
                    .Select(info => info with { TileElements = [.. info.TileElements.Select(WithoutRopeAtSea)] }),
            ]);

        TilemapTileInfo WithoutRopeAtSea(TilemapTileInfo tile) =>
            tile.TileBase is NeighborhoodTile && !map.IsLand(tile.Cell) ? tile with { TileColor = Color.Clear } : tile;
    }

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
