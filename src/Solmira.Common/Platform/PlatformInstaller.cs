/*
 * Registers the local services for analytics, engagement, push, the help desk and sign-in with the
 * container, each by its concrete class. The friends login, the review store and the remote
 * settings are not bound here.
 */
using Solmira.Common.Platform.Analytics;
using Solmira.Common.Platform.Engagement;
using Solmira.Common.Platform.HelpDesk;
using Solmira.Common.Platform.Push;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Common.Platform;

/// <summary>Binds a local stand-in for each outside service, so that nothing leaves the machine.</summary>
public sealed class PlatformInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LocalEventRecorder>();
        container.Bind<LocalSessionRecorder>();
        container.Bind<LocalCrashReporter>();
        container.Bind<LocalAdvertiserLog>();
        container.Bind<LocalSocialPlatform>();
        container.Bind<LocalCloudMessaging>();
        container.Bind<LocalNotifications>();
        container.Bind<LocalHelpDesk>();
        container.Bind<LocalEngagementService>();
    }
}
