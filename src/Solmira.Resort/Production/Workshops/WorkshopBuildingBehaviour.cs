using Solmira.Resort.Buildings;

namespace Solmira.Resort.Production.Workshops;

internal sealed class WorkshopBuildingBehaviour : BuildingBehaviourBase
{
    [Inject]
    private readonly WorkshopScreenController.Factory m_controllerFactory = null!;

    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => m_controllerFactory.Open(Building);
}
