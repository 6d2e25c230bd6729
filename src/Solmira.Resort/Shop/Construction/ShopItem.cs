using Newtonsoft.Json;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Shop.Construction;

/// <summary>A row of the table "shopitem".</summary>
[StoredAs("ShopItem")]
internal sealed class ShopItem : IShopItem
{
    [JsonProperty("id")]
    public int Id { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("building")]
    public int BuildingId { get; init; }

    [JsonProperty("category")]
    public ShopItemCategory Category { get; init; }

    [JsonProperty("filter_category")]
    public ShopDecorationFilters FilterCategory { get; init; }

    [JsonProperty("special")]
    public bool IsSpecial { get; init; }

    [JsonProperty("visibility_state")]
    public VisibilityState VisibilityState { get; init; }

    [JsonProperty("event_id")]
    public string? EventID { get; init; }

    [JsonProperty("shop_item_limit", NullValueHandling = NullValueHandling.Ignore)]
    public List<ShopItemLimit> ShopItemLimits { get; init; } = [];

    [JsonProperty("requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> Requirements { get; init; } = [];

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    public AppealReward? AppealReward => Rewards.OfType<AppealReward>().FirstOrDefault();

    public bool HasUnlockedAt(int playerLevel, int resortLevel) =>
        FirstLimit("level and population") is not null
        && ShopItemLimits.Exists(row => row.PlayerLevel <= playerLevel && row.ResortLevel == resortLevel);

    public bool IsUnlocked(int playerLevel, int resortLevel) =>
        ShopItemLimits.Exists(row => row.IsReachedAt(playerLevel, resortLevel));

    public int GetInitialLevel() => FirstLimit("level")?.PlayerLevel ?? 0;

    public int GetInitialResortLevel() => FirstLimit("population")?.ResortLevel ?? 0;

    private ShopItemLimit? FirstLimit(string kind)
    {
        if (ShopItemLimits is [])
            Log.Warning(
                $"[ShopItem.GetLimit]: ShopItem with id {Id} doesn't have {kind} limit. Make sure this is intended design"
            );
        return ShopItemLimits.FirstOrDefault();
    }
}
