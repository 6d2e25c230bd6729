using Solmira.Resort.Buildings;
using Solmira.Resort.Editing;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Driving;

/// <summary>Reads and changes the resort's map directly, without shop or edit mode.</summary>
internal static class MapDriving
{
    extension(GameDriver game)
    {
        public IsoTilemapUtility Tiles => game.Resolve<IsoTilemapUtility>();

        /// <summary>The buildings on the map.</summary>
        public List<TileInjector> Placed =>
            game.Map().Node.FindAll<TileInjector>().FindAll(placed => placed.IsoTile.IsBuilding);

        public Tilemap Map(TilemapEnum name = TilemapEnum.Buildings) => game.Resolve<Tilemap>(name.ToString());

        public IsoTile TileOf(string modelKey) =>
            game.Resolve<IAssetManager>()
                .GetAllAssetsAtPath<IsoTile>(TileDatabase.LABEL)
                .First(tile => tile.ModelKey == modelKey);

        /// <summary>The origin, nearest to the middle of the view, of a free block of unlocked land.</summary>
        public Int2 FreeLand(int width, int height) =>
            game.FindPlot(new IsoTile { Guid = "", Size = new Int2(width, height) })
            ?? throw new DriverException($"No land of {width} x {height} is free.");

        /// <summary>The nearest place at which a tile may stand, which for some is in the water.</summary>
        public Int2? FindPlot(IsoTile block)
        {
            var (map, rules, middle) = (game.Map(), game.Resolve<PlaceTileUtility>(), Camera.Main!.Node.Position);
            return map
                .CellBounds.OrderBy(cell => Vector2.DistanceSquared(map.CellToWorld(cell), middle))
                .Where(cell => !map.IsFlipped(cell) && rules.CanPlaceAtNeighborhood(map, block, cell))
                .Select(cell => (Int2?)cell)
                .FirstOrDefault();
        }

        /// <summary>Puts a finished building on the map at no cost. After the last, the map must be sorted.</summary>
        public void PutFinished(IsoTile tile, Int2 origin)
        {
            var id = InstanceIds.New();
            var building = game.Resolve<BuildingService>().FetchBuilding(id, byShop: true, tile.ModelKey);
            game.Tiles.SetIsoTileAt(game.Map(), origin, tile, id);
            building.ForceImmediateBuildingUpgrade(1);
            game.Resolve<IBuildingManager>().SetBuildingActive(id, true);
        }

        /// <summary>Puts a building on the map, whatever the rules say.</summary>
        /// <returns>Its instance id.</returns>
        public Guid PutOnMap(string modelKey, Int2 origin, bool isFlipped = false)
        {
            var id = InstanceIds.New();
            game.Tiles.SetIsoTileAt(game.Map(), origin, game.TileOf(modelKey), id, isFlipped: isFlipped);
            game.Resolve<IBuildingManager>().SetBuildingActive(id, true);
            game.Resolve<WorldManager>().ApplyAndSortAllTilemaps();
            return id;
        }
    }
}
