/*
 * Names the kinds that can be passed to PushNotificationManager.ScheduleReminder, which builds the
 * text keys from the value. For example, QUEST_PROGRESS reads
 * "push_notification.quest_progress.title" and "push_notification.quest_progress.message".
 * Changing a value therefore means renaming its texts too.
 */
namespace Solmira.Common.Services.Notifications;

/// <summary>
/// Further reminders. Their texts are "push_notification.KIND.title" and ".message". Nothing calls this yet.
/// </summary>
internal static class ReminderKinds
{
    public const string FOUR_TWENTY = "four_twenty";
    public const string ALL_PLANTS_ARE_READY = "all_plants_are_ready";
    public const string BUILDING_FINISHED = "building_finished";
    public const string RETURNED_CARGO_SHIP = "returned_cargo_ship";
    /// <summary>
    /// The value is longer than the constant's name, and the texts follow the value.
    /// </summary>
    public const string ALL_PRODUCTS_ARE_READY = "all_products_are_ready_by_game_factories";
    public const string QUEST_PROGRESS = "quest_progress";
    public const string TIMED_QUEST_EXPIRING = "timed_quest_expiring";
    public const string FREE_FERTILIZER_READY = "free_fertilizer_ready";
    /// <summary>
    /// From here on, several values end in "_reminder", which their constants' names leave out.
    /// </summary>
    public const string EARLY_DAILY_TASK = "early_daily_task_reminder";
    public const string LATE_DAILY_TASK = "late_daily_task_reminder";
    public const string PREPARATION_STAGE_TO_END = "preparation_stage_to_end_reminder";
    public const string PLAYER_IS_ABLE_TO_FILL_CRATE = "player_is_able_to_fill_crate_reminder";
    public const string ONE_ACTIVITY_DONE = "one_activity_done";
    public const string ALL_ACTIVITIES_DONE = "all_activities_done";
    /// <summary>
    /// These three values begin with "drug_dealer_", where the names say only DEALER.
    /// </summary>
    public const string DEALER_NEW_OFFERS = "drug_dealer_new_offers";
    public const string DEALER_BREAK_TIME = "drug_dealer_break_time";
    public const string DEALER_HIRE_TIME = "drug_dealer_hire_time";
}
