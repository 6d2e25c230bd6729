namespace Solmira.Common.Platform.Push;

/// <summary>The device's own notifications, which come at their time whether or not the game runs.</summary>
internal interface ILocalNotifications
{
    void RegisterChannel(NotificationChannel channel);

    /// <summary>Returns the id under which it can be cancelled.</summary>
    int Send(LocalNotification notification, string channelId);

    void Cancel(int id);

    void CancelAll();
}

/// <param name="FireTime">By the device's clock, in UTC.</param>
internal sealed record LocalNotification(
    string Title,
    string Text,
    string SmallIcon,
    DateTime FireTime,
    NotificationStyle Style,
    Color Color
);

internal sealed record NotificationChannel(
    string Id,
    string Name,
    string Description,
    NotificationImportance Importance
)
{
    public bool CanBypassDnd { get; init; }
    public bool CanShowBadge { get; init; }
    public bool EnableLights { get; init; }
    public bool EnableVibration { get; init; }
    public LockScreenVisibility LockScreenVisibility { get; init; }
}

internal enum NotificationStyle
{
    None = 0,
    BigText = 2,
}

internal enum NotificationImportance
{
    None = 0,
    Low = 2,
    Default = 3,
    High = 4,
}

internal enum LockScreenVisibility
{
    Secret = -1,
    Private = 0,
    Public = 1,
}
