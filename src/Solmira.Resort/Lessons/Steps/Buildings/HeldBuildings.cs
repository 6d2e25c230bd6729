using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Lessons.Steps.Buildings;

internal static class HeldBuildings
{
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
