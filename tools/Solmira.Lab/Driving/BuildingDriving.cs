using Solmira.Hosting.Seeing;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Lab.Driving;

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
        public Int2 LookAtBuilding(string modelKey)
        {
            var view = game.ViewOf(modelKey);
            var bounds = view.SpriteRenderer!.Bounds;
            return Enumerable
                .Range(3, 6)
                .Select(tenths => game.LookAt(bounds.At(new Vector2(0.5f, tenths / 10f))))
                .First(point =>
                    Pointer.NodesAt(Sight.ToScreen(point)) is [var front, ..] && front.IsWithin(view.RendererParent)
                );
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
