using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Buildings;

namespace Solmira.Resort.Activities.Ruins;

internal sealed class RuinsBuildingBehaviour : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => m_screenManager.GetScreen<RuinsScreen>().Show();
}
