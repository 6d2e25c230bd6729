namespace Solmira.Resort.Services.Campaigns;

internal sealed class EngageInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<EngageManager>();
}
