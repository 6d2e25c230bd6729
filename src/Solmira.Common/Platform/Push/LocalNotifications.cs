namespace Solmira.Common.Platform.Push;

/// <summary>
/// Keeps notifications for as long as the game runs, and shows one that falls due in the window. What it is asked for
/// goes into a file of the data folder.
/// </summary>
internal sealed class LocalNotifications : ILocalNotifications, ITickable
{
    public const string FILE_NAME = "notifications.jsonl";

    private readonly Journal m_journal = new(FILE_NAME);
    private readonly SortedDictionary<int, LocalNotification> m_scheduled = [];
    private int m_lastId;

    public void RegisterChannel(NotificationChannel channel) => Note("channel", null, channel);

    public int Send(LocalNotification notification, string channelId)
    {
        m_scheduled[++m_lastId] = notification;
        Note("send", m_lastId, notification);
        return m_lastId;
    }

    public void Cancel(int id)
    {
        if (m_scheduled.Remove(id))
            Note("cancel", id);
    }

    public void CancelAll()
    {
        m_scheduled.Clear();
        Note("cancelAll");
    }

    public void Tick()
    {
        if (m_scheduled.Count == 0 || Runtime.Current.IsPaused)
            return;
        foreach (var (id, notification) in m_scheduled.Where(each => each.Value.FireTime <= Time.DeviceUtcNow).ToList())
        {
            m_scheduled.Remove(id);
            NotificationToast.Show(notification);
        }
    }

    private void Note(string action, int? id = null, object? details = null) =>
        m_journal.Append(
            new
            {
                time = Time.DeviceUtcNow,
                action,
                id,
                details,
            }
        );
}
