using Solmira.Resort.Buildings;
using Solmira.Resort.Trade.Dealer.Screens;

namespace Solmira.Resort.Trade.Dealer;

internal sealed class DrugDealerBuildingBehaviour : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => m_screenManager.GetScreen<DrugDealerScreen>().Show();
}
