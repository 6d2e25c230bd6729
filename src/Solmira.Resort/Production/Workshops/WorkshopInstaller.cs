namespace Solmira.Resort.Production.Workshops;

internal sealed class WorkshopInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<WorkshopScreenController.Factory>();
        container.Bind<WorkshopScreenItem.WorkshopScreenItemFactory>();
        container.Bind<WorkshopJobView.Factory>();
        container.BindScreen<WorkshopScreen>(WorkshopScreen.Template);
        WorkshopAssets.Register(AssetCatalogue.Current);
    }
}
