using Solmira.Resort.Buildings;

namespace Solmira.Resort.Production.Factories;

internal sealed class FactoryScreenInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        FactoryBalloonAssets.Register(AssetCatalogue.Current);
        container.BindScreen<FactoryScreen>(FactoryScreen.Template);
        container.Bind<FactoryScreenController.Factory>();
        container.Bind<JobView.Factory>();
        container.Bind<JobItemView.Factory>();
        container.Bind<MainJobItemView.MainJobFactory>();
    }
}

internal sealed class FactoryBuildingBehaviour(FactoryScreenController.Factory factoryScreen) : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => factoryScreen.Open(Building);
}
