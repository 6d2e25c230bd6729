/*
 * Defines the text of each operator permission and gathers them all in one list. Every constant
 * takes its value from its own identifier through nameof, so name and text cannot drift apart.
 * Permissions repeats the constants by hand, which means the two places have to be edited
 * together.
 */
namespace Corvane.Models.Enums;

/// <summary>The names of what an operator may be allowed to do. Nothing calls this yet.</summary>
public static class CorvanePermissions
{
    /// <summary>
    /// The value is the string "CREATE_EVENTS". Renaming a constant therefore changes the text as
    /// well, and anything that has kept the old text no longer matches. As a const it is also
    /// copied into assemblies that use it, so they need a rebuild to pick up a change.
    /// </summary>
    public const string CREATE_EVENTS = nameof(CREATE_EVENTS);
    /// <summary>
    /// One name covers both deleting and updating; the set has no separate name for either.
    /// </summary>
    public const string DELETE_UPDATE_EVENTS = nameof(DELETE_UPDATE_EVENTS);
    public const string CHANGE_API_MATCH = nameof(CHANGE_API_MATCH);
    public const string RESET_PLAYER_PROGRESS = nameof(RESET_PLAYER_PROGRESS);
    public const string DELETE_UPDATE_PLAYER_PERSISTENCE = nameof(DELETE_UPDATE_PLAYER_PERSISTENCE);
    public const string CONTROL_TIMED_ATTRIBUTES = nameof(CONTROL_TIMED_ATTRIBUTES);
    public const string CREATE_ATTRIBUTES = nameof(CREATE_ATTRIBUTES);
    public const string CREATE_UPDATE_LEADERBOARD_DEFS = nameof(CREATE_UPDATE_LEADERBOARD_DEFS);
    public const string DELETE_LEADERBOARD_DEFS = nameof(DELETE_LEADERBOARD_DEFS);
    public const string SEND_MESSAGES = nameof(SEND_MESSAGES);
    public const string CREATE_SNAPSHOT = nameof(CREATE_SNAPSHOT);
    public const string DELETE_UPDATE_SCREENSHOT = nameof(DELETE_UPDATE_SCREENSHOT);
    public const string REPORT_BAD_NAMES = nameof(REPORT_BAD_NAMES);
    public const string CREATE_GUILD = nameof(CREATE_GUILD);
    public const string DELETE_UPDATE_GUILD = nameof(DELETE_UPDATE_GUILD);
    public const string ACCESS_PURCHASES = nameof(ACCESS_PURCHASES);
    public const string ACCESS_OFFERS = nameof(ACCESS_OFFERS);
    public const string MANAGE_ROLE_PERMISSIONS = nameof(MANAGE_ROLE_PERMISSIONS);
    public const string MANAGE_HALVERN_USERS = nameof(MANAGE_HALVERN_USERS);
    public const string MANAGE_SYSTEM_PREFS = nameof(MANAGE_SYSTEM_PREFS);
    public const string MANAGE_REGATTA_DEFINITION = nameof(MANAGE_REGATTA_DEFINITION);
    public const string MANAGE_REGATTA = nameof(MANAGE_REGATTA);
    public const string MANAGE_REGATTA_GUILDS = nameof(MANAGE_REGATTA_GUILDS);
    public const string EXPORT_DATA = nameof(EXPORT_DATA);
    public const string TOGGLE_PLAYER_HACKER = nameof(TOGGLE_PLAYER_HACKER);
    public const string CONTROL_CONSOLE_PREFERENCES = nameof(CONTROL_CONSOLE_PREFERENCES);
    public const string DELETE_CONSOLE_PREFERENCES = nameof(DELETE_CONSOLE_PREFERENCES);
    public const string CREATE_PELLISK_MESSAGE = nameof(CREATE_PELLISK_MESSAGE);

    /// <summary>
    /// Holds each constant above exactly once, with the three regatta names first, so the order is
    /// not that of the declarations. A new constant is missing from here until it is added. The
    /// list is built once, when the class is initialised.
    /// </summary>
    public static IReadOnlyList<string> Permissions { get; } =
    [
        MANAGE_REGATTA_DEFINITION,
        MANAGE_REGATTA,
        MANAGE_REGATTA_GUILDS,
        CREATE_EVENTS,
        DELETE_UPDATE_EVENTS,
        CHANGE_API_MATCH,
        RESET_PLAYER_PROGRESS,
        DELETE_UPDATE_PLAYER_PERSISTENCE,
        CONTROL_TIMED_ATTRIBUTES,
        CREATE_ATTRIBUTES,
        CREATE_UPDATE_LEADERBOARD_DEFS,
        DELETE_LEADERBOARD_DEFS,
        SEND_MESSAGES,
        CREATE_SNAPSHOT,
        DELETE_UPDATE_SCREENSHOT,
        REPORT_BAD_NAMES,
        CREATE_GUILD,
        DELETE_UPDATE_GUILD,
        ACCESS_PURCHASES,
        ACCESS_OFFERS,
        MANAGE_ROLE_PERMISSIONS,
        MANAGE_HALVERN_USERS,
        MANAGE_SYSTEM_PREFS,
        EXPORT_DATA,
        TOGGLE_PLAYER_HACKER,
        CONTROL_CONSOLE_PREFERENCES,
        DELETE_CONSOLE_PREFERENCES,
        CREATE_PELLISK_MESSAGE,
    ];
}
