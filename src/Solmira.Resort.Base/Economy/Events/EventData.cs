using Newtonsoft.Json;
using Solmira.Common.UI.Feedback;

namespace Solmira.Resort.Economy.Events;

/// <summary>An event's look and modules. Several instances, each with its own dates, may share one.</summary>
internal interface IEventData
{
    string Id { get; }
    IReadOnlyList<string> ModuleIds { get; }
    string? OutlineColorHex { get; }
    FontStyleType TextStyle { get; }

    /// <summary>An icon's name, or "building_key." and the key of a building.</summary>
    string? ShopCategoryIcon { get; }
    string? ShopCategoryTextColorHex { get; }
    string? ScreenUpperBanner { get; }
    bool HasHudButton { get; }

    Color GetOutlineColor();

    Color GetShopCategoryTextColor();
}

/// <summary>A row of the table "event".</summary>
[StoredAs("EventData")]
internal sealed record EventData : IEventData
{
    /// <summary>The definition that stands in for one that is missing.</summary>
    public const string DEFAULT_ID = "default_event";

    public static readonly Color DefaultOutline = new(0, 1, 0);
    public static readonly Color DefaultCategoryText = new(0.0549f, 0.3254f, 0.247f);

    [JsonProperty("id")]
    public string Id { get; init; } = "";

    [JsonProperty(
        "module_ids",
        NullValueHandling = NullValueHandling.Ignore,
        ObjectCreationHandling = ObjectCreationHandling.Replace
    )]
    public IReadOnlyList<string> ModuleIds { get; init; } = [];

    [JsonProperty("outline_color_hex")]
    public string? OutlineColorHex { get; init; }

    [JsonProperty("text_style")]
    public FontStyleType TextStyle { get; init; }

    [JsonProperty("shop_category_icon")]
    public string? ShopCategoryIcon { get; init; }

    [JsonProperty("shop_category_text_color_hex")]
    public string? ShopCategoryTextColorHex { get; init; }

    [JsonProperty("screen_upper_banner")]
    public string? ScreenUpperBanner { get; init; }

    [JsonProperty("has_hud_button")]
    public bool HasHudButton { get; init; }

    public Color GetOutlineColor() => Color.TryParse(OutlineColorHex, out var color) ? color : DefaultOutline;

    public Color GetShopCategoryTextColor() =>
        Color.TryParse(ShopCategoryTextColorHex, out var color) ? color : DefaultCategoryText;
}
