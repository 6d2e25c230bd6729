using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Map;

/// <summary>Adds the map to its scene. Each tilemap is bound under its name, and all of them as a list.</summary>
/// <param name="tiles">Everything that can stand on the map.</param>
/// <param name="design">Reads the map as it was designed, given the tiles.</param>
internal sealed class TilemapInstaller(
    IReadOnlyList<IsoTile> tiles,
    Func<IReadOnlyList<IsoTile>, TilemapSceneData> design
) : IInstaller
{
    public void InstallBindings(Container container)
    {
        var map = TilemapResort.Template();
        container.Resolve<Scene>().Add(map);
        container.BindInstance(map.Get<Grid>());
        container.BindInstance(design(tiles));
        container.BindComponent<BuildingsTilemapSort>();
        foreach (var tilemap in map.FindAll<Tilemap>())
        {
            container.BindInstance(tilemap).WithId(tilemap.Name);
            container.BindInstance(tilemap);
        }
        container.Bind<TilemapPersistence>();
        container.Bind<BuildingsTilemapCellPersistable>();
        container.BindInstance<ITileDatabase>(TileDatabase.Of(tiles));
        container.Bind<IsoTilemapUtility>();
        container.Bind<PlaceTileUtility>();
        container.Bind<BuildingsTilemapPersistable>();
    }
}
