/*
 * Hangs a new reminder manager on a node of its own in the container's scene, then binds the
 * component for others to resolve.
 */
namespace Solmira.Common.Services.Notifications;

/// <summary>Adds the reminders to a scene.</summary>
public sealed class PushNotificationInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Resolve<Scene>().Add(new Node(nameof(PushNotificationManager)).With(new PushNotificationManager()));
        container.BindComponent<PushNotificationManager>();
    }
}
