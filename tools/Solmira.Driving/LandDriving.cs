using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Driving;

/// <summary>Looks at the island's land, and readies the player to buy it.</summary>
internal static class LandDriving
{
    private const int MOST_DRAGS = 8;
    private const double DRAG_SECONDS = 0.6;

    extension(GameDriver game)
    {
        public Camera WorldCamera => game.Resolve<Camera>();
        public NeighborhoodManager Land => game.Resolve<NeighborhoodManager>();

        /// <summary>Puts the camera over a point of the world at once, or drags the map there if the driver does so.</summary>
        /// <returns>Where that point is on the screen, to tap.</returns>
        public Int2 LookAt(Vector2 point)
        {
            if (game.DragsMap && game.World.CurrentSelected is null)
                game.DragMapTo(point);
            else
            {
                game.WorldCamera.Node.Position = point;
                game.Step(2);
            }
            return game.PointAt(point);
        }

        /// <summary>Until the point is near the middle of the view, or the map's edge is in the way.</summary>
        private void DragMapTo(Vector2 point)
        {
            var (width, height) = ((int)game.Runtime.ScreenSize.X, (int)game.Runtime.ScreenSize.Y);
            var middle = new Int2(width / 2, height / 2);
            for (var drag = 0; drag < MOST_DRAGS; drag++)
            {
                var way = middle - game.PointAt(point);
                if (Math.Abs(way.X) < width / 5 && Math.Abs(way.Y) < height / 6)
                    return;
                way = new Int2(Math.Clamp(way.X, -width / 4, width / 4), Math.Clamp(way.Y, -height / 4, height / 4));

                // Not always from the same place, where a balloon may be.
                var from = middle - new Int2(way.X / 2, way.Y / 2) + new Int2(drag % 3 * 70, drag % 2 * 50);
                game.Drag(from, from + way, DRAG_SECONDS);
            }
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
            var building = game.StartBuilding(modelKey);
            game.Sleep(TimeSpan.FromHours(1));
            game.Wait(5);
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
