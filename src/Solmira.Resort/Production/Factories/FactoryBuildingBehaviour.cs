using Solmira.Resort.Buildings;

namespace Solmira.Resort.Production.Factories;

internal sealed class FactoryBuildingBehaviour(FactoryScreenController.Factory factoryScreen) : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => factoryScreen.Open(Building);
}
