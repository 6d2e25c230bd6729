using Solmira.Common.Services.Benchmarks;

namespace Solmira.Common.Services;

/// <summary>Binds the project-wide services that have no module of their own.</summary>
public sealed class ServiceInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<IBenchmarkManager, BenchmarkManager>();
        container.Bind<AssetService>();
    }
}
