using Solmira.Common.Debugging;
using Solmira.Common.Services.Notifications;

namespace Solmira.Game.Cheats;

internal sealed partial class SROptions
{
    private const string PUSH_NOTIFICATIONS = "PushNotifications";

    /// <summary>Has each reminder logged as an error, which even a release build keeps.</summary>
    [Option(PUSH_NOTIFICATIONS)]
    public bool EnablePushNotificationLogs
    {
        get => PushNotificationManager.EnablePushNotificationLogs;
        set => PushNotificationManager.EnablePushNotificationLogs = value;
    }

    /// <summary>Shows the reminder that would be the next to come.</summary>
    [Option(PUSH_NOTIFICATIONS)]
    public void TriggerNextNotification() => Find<PushNotificationManager>()?.PushInstantNotification();

    [Option(PUSH_NOTIFICATIONS)]
    public void ScheduleAllNotifications() => Find<PushNotificationManager>()?.OnApplicationPause(isPaused: true);
}
