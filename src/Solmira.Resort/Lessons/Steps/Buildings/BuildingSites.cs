using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Lessons.Steps.Buildings;

internal static class BuildingSites
{
    /// <summary>Of several buildings of a model, the one that is being built.</summary>
    public static BuildingView? FindSite(this BuildingService buildings, string modelKey) =>
        buildings.BuildingViews.FirstOrDefault(view => view.ModelKey == modelKey && view.Building?.IsUpgrading == true)
        ?? buildings.GetBuildingView(modelKey);

    /// <summary>Keeps a building from being lifted, which a slow click would do.</summary>
    /// <returns>Lets it go again.</returns>
    public static Action HoldStill(this BuildingView view)
    {
        if (view.MovableObject is not Component handle)
            return static () => { };
        handle.Enabled = false;
        return () => handle.Enabled = true;
    }
}
