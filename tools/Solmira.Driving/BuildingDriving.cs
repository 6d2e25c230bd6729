using Solmira.Hosting.Seeing;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Editing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Driving;

/// <summary>Plays with the buildings on the map.</summary>
internal static class BuildingDriving
{
    extension(GameDriver game)
    {
        /// <summary>The first of that model on the map.</summary>
        public BuildingView ViewOf(string modelKey) =>
            game.Resolve<BuildingService>().GetBuildingView(modelKey)
            ?? throw new InvalidOperationException($"No \"{modelKey}\" stands on the map.");

        public IBuilding BuildingOf(string modelKey) =>
            game.Resolve<BuildingService>().FetchFirstBuildingByModelKey(modelKey);

        /// <summary>Puts the camera over a building.</summary>
        /// <returns>A point at which the pointer finds it.</returns>
        public Int2 LookAtBuilding(string modelKey) => game.LookAtBuilding(game.ViewOf(modelKey));

        public Int2 LookAtBuilding(BuildingView view)
        {
            var bounds = view.SpriteRenderer!.Bounds;
            return ((float[])[0.5f, 0.3f, 0.7f])
                .SelectMany(_ => Enumerable.Range(3, 6), (x, tenths) => new Vector2(x, tenths / 10f))
                .Select(spot => game.LookAt(bounds.At(spot)))
                .First(point =>
                    Pointer.NodesAt(Sight.ToScreen(point)) is [var front, ..]
                    && (
                        front.IsWithin(view.RendererParent)
                        || (front.FindInParents<BuildingScissor>() is not null && front.IsWithin(view.Node))
                    )
                );
        }

        /// <summary>Puts a building on free land as the shop does: unpaid, with its construction begun.</summary>
        public IBuilding StartBuilding(string modelKey)
        {
            var (id, size) = (InstanceIds.New(), game.TileOf(modelKey).Size);
            var building = game.Resolve<BuildingService>().FetchBuilding(id, byShop: true, modelKey);
            building.StartUpgrade(forceUpgrade: true, isBuying: true);
            game.Tiles.SetIsoTileAt(game.Map(), game.FreeLand(size.X, size.Y), game.TileOf(modelKey), id);
            game.Resolve<IBuildingManager>().SetBuildingActive(id, true);
            game.Resolve<WorldManager>().ApplyAndSortAllTilemaps();
            game.Step();
            return building;
        }

        /// <summary>Opens it directly, whatever the building is doing.</summary>
        public void ShowUpgradeScreen(string modelKey, bool isUpgradeMode)
        {
            game.Resolve<ScreenManager>()
                .GetScreen<UpgradeBuildingScreen>()
                .Show(new UpgradeBuildingScreenController(game.BuildingOf(modelKey), null, true, isUpgradeMode));
            game.Wait(1);
        }

        /// <summary>Taps it, and lets a screen that this opens settle.</summary>
        public void TapBuilding(string modelKey)
        {
            game.Tap(game.LookAtBuilding(modelKey));
            game.Wait(0.6f);
        }
    }
}
