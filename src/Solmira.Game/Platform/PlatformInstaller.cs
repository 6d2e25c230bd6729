using Solmira.Game.Platform.Analytics;
using Solmira.Game.Platform.HelpDesk;
using Solmira.Game.Platform.Push;
using Solmira.Game.Platform.SignIn;

namespace Solmira.Game.Platform;

/// <summary>Binds a local stand-in for each outside service, so that nothing leaves the machine.</summary>
public sealed class PlatformInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LocalEventRecorder>();
        container.Bind<LocalSessionRecorder>();
        container.Bind<LocalCrashReporter>();
        container.Bind<LocalSocialPlatform>();
        container.Bind<LocalCloudMessaging>();
        container.Bind<LocalHelpDesk>();
    }
}
