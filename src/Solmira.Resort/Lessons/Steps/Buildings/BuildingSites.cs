using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Lessons.Steps.Buildings;

internal static class BuildingSites
{
    /// <summary>Of several buildings of a model, the one that is being built.</summary>
    public static BuildingView? FindSite(this BuildingService buildings, string modelKey) =>
        buildings.BuildingViews.FirstOrDefault(view => view.ModelKey == modelKey && view.Building?.IsUpgrading == true)
        ?? buildings.GetBuildingView(modelKey);
}
