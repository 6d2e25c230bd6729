using Solmira.Resort.Activities.Party.Screens;
using Solmira.Resort.Buildings;

namespace Solmira.Resort.Activities.Party;

internal sealed class PartyRoomBuildingBehaviour : BuildingBehaviourBase
{
    [Inject]
    private readonly PartyRoomScreenController.Factory m_controllerFactory = null!;

    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => m_controllerFactory.Open();
}
