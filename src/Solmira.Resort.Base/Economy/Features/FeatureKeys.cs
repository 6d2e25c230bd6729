namespace Solmira.Resort.Economy.Features;

/// <summary>The features that code asks about.</summary>
internal static class FeatureKeys
{
    public const string PUSH_NOTIFICATION = "push_notification";
    public const string EVENT = "event";
    public const string GUILD = "guild";
    public const string DAILY_TASK = "daily_task";
    public const string PARTY_ROOM = "party_room";
    public const string DAILY_REWARDS = "daily_rewards";
    public const string SOCIAL = "social";
    public const string TRADING_POST = "trading_post";
    public const string CARGO_SHIP = "cargo_ship";
    public const string REGATTA = "regatta";
    public const string DRUG_DEALER = "drug_dealer";
    public const string FIXABLE = "fixable";
    public const string TECHNOLOGY_CENTER = "technology_center";
    public const string RUIN = "ruin";

    public static IReadOnlyList<string> All { get; } =
    [
        PUSH_NOTIFICATION,
        EVENT,
        GUILD,
        DAILY_TASK,
        PARTY_ROOM,
        DAILY_REWARDS,
        SOCIAL,
        TRADING_POST,
        CARGO_SHIP,
        REGATTA,
        DRUG_DEALER,
        FIXABLE,
        TECHNOLOGY_CENTER,
        RUIN,
    ];
}
