using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>The base of the steps about the harbour, most of which are about its first pier.</summary>
internal abstract class CargoShipTutorialStep : TutorialStep
{
    protected const string CLOSED_ERROR = "Cargo Ship screen should be opened";

    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly CargoShipScreenController.Factory m_harbourFactory = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    protected CargoShipScreen Harbour => m_screenManager.GetScreen<CargoShipScreen>();

    /// <summary>Null unless the harbour's screen is open to stay.</summary>
    protected CargoShipItemScreen? FirstLane =>
        m_screenManager.IsStaying(Harbour.Key) ? Harbour.CargoShipItemScreen.FirstOrDefault() : null;

    protected BuildingView? Office => m_buildingService.GetBuildingView(CargoShipService.CargoShipKey);

    protected void OpenHarbour()
    {
        if (Office?.Building is { } office)
            m_harbourFactory.Open(office);
    }
}
