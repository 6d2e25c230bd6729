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

        public void GiveCostsOf(int id)
        {
            foreach (var cost in game.Land.GetNeighborhoodModelById(id)!.Requirements.SummedItems())
                game.Give(game.Resolve<IItemManager>().GetItem(cost.ItemId).Key, cost.Quantity);
        }
    }
}
