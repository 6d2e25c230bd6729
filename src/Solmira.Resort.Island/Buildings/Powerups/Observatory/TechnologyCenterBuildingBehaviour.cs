namespace Solmira.Resort.Buildings.Powerups.Observatory;

internal sealed class TechnologyCenterBuildingBehaviour : BuildingBehaviourBase
{
    [Inject]
    private readonly TechnologyCenterScreenController.Factory m_technologyCenter = null!;

    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => m_technologyCenter.Open();
}
