/*
 * Schedules local notifications when the game is paused and cancels them when it resumes.
 * OnLoadComplete reads the settings and registers the channel, and pauses before that are ignored.
 * On a pause, each stale-player reminder passes through ScheduleReminder, which looks up its
 * texts, to ScheduleNotification, which checks the spacing and hands it to the platform. Two lists
 * remember what was accepted, one with ids and notifications and one with delays;
 * CancelAllNotifications empties both along with the platform's queue.
 */
using Solmira.Common.Platform.Push;

namespace Solmira.Common.Services.Notifications;

/// <summary>Reminds a player who has left the game. Coming back to it cancels what is still to come.</summary>
internal sealed class PushNotificationManager : Component, IOnLoadComplete
{
    private const string CHANNEL_ID = "tavish_default_channel";
    private const string STALE_PLAYER = "stale_player_";

    /// <summary>
    /// Each key ends a text key, so a new row needs texts as well: "30m" reads
    /// "push_notification.stale_player_30m.title" and its ".message". The smallest gap between rows
    /// is 12600 seconds, from 30 minutes to 4 hours, so the default spacing of 300 drops none of
    /// them.
    /// </summary>
    private static readonly (string Key, int Seconds)[] s_stalePlayerReminders =
    [
        ("30m", 30 * 60),
        ("4h", 4 * 3600),
        ("12h", 12 * 3600),
        ("1d", 86400),
        ("2d", 2 * 86400),
        ("3d", 3 * 86400),
        ("4d", 4 * 86400),
        ("5d", 5 * 86400),
        ("6d", 6 * 86400),
        ("7d", 7 * 86400),
    ];

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly ILocalNotifications m_platform = null!;

    private readonly List<(int Id, LocalNotification Notification)> m_androidNotificationsScheduled = [];
    /// <summary>
    /// The delays accepted since the last cancellation, against which ScheduleNotification measures
    /// a new one.
    /// </summary>
    private List<int> m_secondsFromNotifications = [];
    private int m_minIntervalBetweenNotification;
    private Color m_color;
    private bool loadIsCompleted;

    // For the reminders that no feature schedules yet: a level, and otherwise seconds.
    internal int m_initialLevel;
    internal int m_earlyDailyTaskRemiderDelay;
    internal int m_lateDailyTaskRemiderDelay;
    internal int m_preparationStageToEndDelay;
    internal int m_playerIsAbleToFillCrateDelay;
    internal int m_activitiesDoneDelay;
    internal int m_timed_quest_limit;

    /// <summary>Logs each reminder as an error, which even a release build keeps.</summary>
    public static bool EnablePushNotificationLogs
    {
        get => Runtime.Current.Get<LogSwitch>().IsOn;
        set => Runtime.Current.Get<LogSwitch>().IsOn = value;
    }

    /// <summary>
    /// Looks at this object's list and does not ask the platform. An entry still counts after its
    /// time has passed, until it is cancelled or pushed.
    /// </summary>
    public bool HasNotificationScheduled => m_androidNotificationsScheduled.Count > 0;

    public void OnLoadComplete()
    {
        m_minIntervalBetweenNotification = Setting("minimum_interval_between_notification", 300);
        m_initialLevel = Setting("initial_level_push_notification", 3);
        m_earlyDailyTaskRemiderDelay = Setting("early_daily_task_notification_delay", 1800);
        m_lateDailyTaskRemiderDelay = Setting("late_daily_task_notification_delay", 21600);
        m_preparationStageToEndDelay = Setting("preparation_stage_to_end_notification_delay", 1800);
        m_playerIsAbleToFillCrateDelay = Setting("player_is_able_to_fill_crate_notification_delay", 300);
        m_activitiesDoneDelay = Setting("activities_done_notification_delay", 300);
        m_timed_quest_limit = m_settings.Get("", "timed_quest_expiring_notification", 600);
        m_color = new Color(0.0823529f, 0.5686275f, 0.3137255f);
        // The lists are empty in a new run, but the platform may still hold reminders that an
        // earlier run gave it.
        CancelAllNotifications();
        m_platform.RegisterChannel(
            new(CHANNEL_ID, "Fennick Default Channel", "Fennick generic notifications", NotificationImportance.High)
        );
        // Set last, so that a pause cannot schedule anything before the spacing is read and the
        // channel is registered.
        loadIsCompleted = true;
    }

    /// <summary>What happens as the window is minimised or restored.</summary>
    public void OnApplicationPause(bool isPaused)
    {
        if (!loadIsCompleted)
            return;
        // A second pause without a return must clear the first set. Otherwise each repeat would be
        // 0 seconds from its twin and be dropped, and the old fire times would stand.
        if (!isPaused || HasNotificationScheduled)
            CancelAllNotifications();
        if (isPaused)
            ScheduleStalePlayerNotification();
    }

    public void ScheduleStalePlayerNotification()
    {
        foreach (var (key, seconds) in s_stalePlayerReminders)
            ScheduleStalePlayerNotification(key, seconds);
    }

    public void ScheduleStalePlayerNotification(string key, int secondsFromNow) =>
        ScheduleReminder(STALE_PLAYER + key, secondsFromNow);

    /// <param name="kind">One of <see cref="ReminderKinds"/>, or any other that has texts.</param>
    public void ScheduleReminder(string kind, int secondsFromNow) =>
        ScheduleNotification(
            m_i18N.Get($"push_notification.{kind}.title"),
            m_i18N.Get($"push_notification.{kind}.message"),
            secondsFromNow
        );

    /// <summary>A reminder that would come too close to another is dropped.</summary>
    public void ScheduleNotification(string title, string text, int secondsFromNow)
    {
        // Delays below one second are ignored. With a spacing of 300 and a reminder at 1800, one
        // at 2099 is dropped (299 apart) and one at 2100 is kept (exactly 300). The first to be
        // scheduled wins, so the order of calls matters.
        if (
            secondsFromNow < 1
            || m_secondsFromNotifications.Exists(seconds =>
                Math.Abs(seconds - secondsFromNow) < m_minIntervalBetweenNotification
            )
        )
            return;
        m_secondsFromNotifications.Add(secondsFromNow);
        var notification = new LocalNotification(
            title,
            text,
            "push_notification_icon_1",
            m_timeManager.UtcNow.AddSeconds(secondsFromNow),
            NotificationStyle.BigText,
            m_color
        );
        // The platform chooses the id, which is kept because PushInstantNotification needs it to
        // cancel this one reminder.
        var id = m_platform.Send(notification, CHANNEL_ID);
        m_androidNotificationsScheduled.Add((id, notification));
        SendLogMessage(Describe(id, notification, secondsFromNow));
    }

    public void CancelAllNotifications()
    {
        m_platform.CancelAll();
        m_androidNotificationsScheduled.Clear();
        m_secondsFromNotifications = [];
    }

    /// <summary>Lets a tester see the next reminder at once.</summary>
    public void PushInstantNotification()
    {
        // Acts out a pause to get the usual set. Before loading is complete that schedules
        // nothing, which is why the list is checked again.
        if (!HasNotificationScheduled)
            OnApplicationPause(isPaused: true);
        if (!HasNotificationScheduled)
            return;
        // MinBy throws on an empty list of value tuples, so the check above has to stay.
        var next = m_androidNotificationsScheduled.MinBy(each => each.Notification.FireTime);
        m_androidNotificationsScheduled.Remove(next);
        var (id, notification) = next;
        Log.Error(Describe(id, notification, (notification.FireTime - m_timeManager.UtcNow).TotalSeconds));
        // The pending original is cancelled before a copy is sent with the present time, or the
        // player would get the same reminder twice. The copy's id is not kept, so it no longer
        // counts as scheduled.
        m_platform.Cancel(id);
        m_platform.Send(notification with { FireTime = Time.DeviceUtcNow }, CHANNEL_ID);
    }

    public void SendLogMessage(string message)
    {
        if (EnablePushNotificationLogs)
            Log.Error(message);
        else
            Log.Info(message);
    }

    protected override void OnPauseChanged(bool isPaused) => OnApplicationPause(isPaused);

    /// <summary>
    /// The caller supplies the seconds: the requested delay when scheduling, or the time still left
    /// when a tester pushes the reminder.
    /// </summary>
    private static string Describe(int id, LocalNotification notification, double seconds) =>
        $"[Id {id}] Notification scheduled to {seconds} seconds from now: '{notification.Title}' - '{notification.Text}'";

    private int Setting(string key, int defaultValue) => m_settings.Get("General", key, defaultValue);

    private sealed class LogSwitch
    {
        public bool IsOn { get; set; }
    }
}
