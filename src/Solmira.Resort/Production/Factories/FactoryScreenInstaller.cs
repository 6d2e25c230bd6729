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
