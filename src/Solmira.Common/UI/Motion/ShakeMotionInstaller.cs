/*
 * Makes the service that shakes nodes available to whatever the given container builds.
 */
namespace Solmira.Common.UI.Motion;

/// <summary>Binds the <see cref="ShakeMotionService"/>.</summary>
public sealed class ShakeMotionInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<ShakeMotionService>();
}
