using Solmira.Resort.Production.Workshops;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Services.Help;

/// <summary>Prefers a text of its own for the building whose hall is shown.</summary>
internal abstract class HallHelper(ScreenManager screens, HelperScreenType type) : DetailedHelperHandler(type)
{
    protected override string? Detail =>
        screens.GetScreen<WorkshopScreen>() is var screen && screen.IsShown() ? screen.BuildingModelKey : null;
}

internal sealed class WorkshopHelper(ScreenManager screens) : HallHelper(screens, HelperScreenType.workshop);

internal sealed class FennickUniversityHelper(ScreenManager screens)
    : HallHelper(screens, HelperScreenType.fennick_university);
