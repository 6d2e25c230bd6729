using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Levels.Ranks;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Lab.Driving;

/// <summary>Looks at the island's land, and readies the player to buy it.</summary>
internal static class LandDriving
{
    extension(GameDriver game)
    {
        public Camera WorldCamera => game.Resolve<Camera>();
        public NeighborhoodManager Land => game.Resolve<NeighborhoodManager>();

        /// <summary>Puts the camera over a point of the world at once.</summary>
        /// <returns>Where that point is on the screen, to tap.</returns>
        public Int2 LookAt(Vector2 point)
        {
            game.WorldCamera.Node.Position = point;
            game.Step(2);
            var seen = game.WorldCamera.WorldToScreen(point);
            return new Int2((int)seen.X, (int)(game.Runtime.ScreenSize.Y - seen.Y));
        }

        /// <inheritdoc cref="LookAt"/>
        public Int2 LookAtLand(int id) => game.LookAt(game.Resolve<NeighborhoodService>().GetNeighborhoodCenter(id));

        /// <summary>Sets the levels that a neighborhood needs, without their screens.</summary>
        public void ReachLevelsFor(int id)
        {
            foreach (var requirement in game.Land.GetNeighborhoodModelById(id)!.Requirements)
                if (requirement is PlayerLevelRequirement player)
                    game.Resolve<PlayerManager>().DebugPlayerLevelUp(player.Level);
                else if (requirement is ResortLevelRequirement resort)
                    game.Resolve<ResortLevelManager>().DebugSetResortLevel(resort.Level);
        }

        /// <summary>Puts an attraction on free ground and waits until only its materials are missing.</summary>
        public IBuilding RaiseAttraction(string modelKey)
        {
            var id = Guid.NewGuid();
            var building = game.Resolve<BuildingService>().FetchBuilding(id, byShop: true, modelKey);
            var tile = game.TileOf(modelKey);
            game.Tiles.SetIsoTileAt(game.Map(), game.FreeLand(tile.Size.X, tile.Size.Y), tile, id);
            building.StartUpgrade(forceUpgrade: true, isBuying: true);
            game.Sleep(TimeSpan.FromHours(1));
            game.Wait(3);
            return building;
        }

        public void GiveCostsOf(int id) => game.Give(game.Land.GetNeighborhoodModelById(id)!.Requirements);

        public void Give(IEnumerable<Requirement> costs)
        {
            foreach (var cost in costs.SummedItems())
                game.Give(game.Resolve<IItemManager>().GetItem(cost.ItemId).Key, cost.Quantity);
        }
    }
}
