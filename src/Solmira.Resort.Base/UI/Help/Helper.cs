using Newtonsoft.Json;

namespace Solmira.Resort.UI.Help;

/// <summary>The features that have help. A member's name is the key of its text.</summary>
internal enum HelperScreenType
{
    factory,
    neighborhood,
    piggy_bank,
    storage,
    upgrade_building,
    quest,
    workshop,
    trading_post,
    cargo_ship,
    resort_rank,
    party_room,
    daily_task,
    guild,
    event_screen,
    resort_activities,
    regatta,
    dope_market,
    ruins,
    fennick_university,
    technology_center,
}

/// <summary>One page of help.</summary>
internal sealed class Helper
{
    public const string BUTTON_TRIGGER = "button";
    public const string POPUP_TRIGGER = "popup";

    /// <summary>Forms the title's key, and is what the save remembers as seen.</summary>
    [JsonProperty("screen_type")]
    public string ScreenType { get; init; } = "";

    /// <summary>Help waits behind its button or opens by itself once, and with anything else it does both.</summary>
    [JsonProperty("trigger_type")]
    public string TriggerType { get; init; } = "";

    [JsonProperty("messages")]
    public List<HelperMessage> HelperMessages { get; init; } = [];
}

/// <summary>A step of a page.</summary>
internal sealed class HelperMessage
{
    /// <summary>A picture under art/resort, such as "icons/shed".</summary>
    [JsonProperty("resource")]
    public string Resource { get; init; } = "";

    /// <summary>Already in the player's language.</summary>
    [JsonProperty("message")]
    public string Message { get; init; } = "";
}
