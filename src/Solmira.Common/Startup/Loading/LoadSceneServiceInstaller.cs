namespace Solmira.Common.Startup.Loading;

/// <summary>What a scene needs, besides the loading module, to drive its group.</summary>
public sealed class LoadSceneServiceInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<LoadingService>();
}
