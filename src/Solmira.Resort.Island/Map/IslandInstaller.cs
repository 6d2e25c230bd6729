using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Island;
using Solmira.Resort.World.Island.Ground;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Map;

/// <summary>Adds the island as content/maps/island.txt designs it: its tilemaps, ground, scenery and wildlife.</summary>
internal sealed class IslandInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        var map = new IslandMap(MapFile.Load("island"));
        var fixables = FixableAssets.Tiles();
        new TilemapInstaller([.. TileCatalogue.Tiles(), .. fixables], map.Design).InstallBindings(container);
        container.BindInstance(fixables).WithId(FixableCreator.TILES);
        container.BindInstance(map).As<ILandSurvey>();
        container.BindComponent<IslandScenery>();
        container
            .Resolve<Scene>()
            .Add(new Node("Island").Add(IslandGround.Template(), IslandScenery.Template(), Wildlife.Template()));
    }
}
