/*
 * Binds the clock and the time scale service through separate installers, so a container can take
 * either alone.
 */
namespace Solmira.Common.Core.Clock;

public sealed class TimeModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<TimeManager>();
}

public sealed class TimeScaleModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<TimeScaleService>();
}
