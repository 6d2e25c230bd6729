using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Economy.Catalogue;

internal enum ShopItemCategory
{
    Decorations,
    Housing,
    Attraction,
    Factories,
    Production,
    Events,
}

internal enum ShopDecorationFilters
{
    None = -1,
    Park,
    Beach,
    Garden,
    Fountain,
}

/// <summary>When the shop lists an entry.</summary>
internal enum VisibilityState
{
    ALWAYS,
    PENDING_PLACEMENT,
    NEVER,
    AFTER_OWNING,
}

/// <summary>How many copies the player may own from two levels on.</summary>
[StoredAs("ShopItemLimit")]
internal sealed record ShopItemLimit
{
    [JsonProperty("player_level")]
    public int PlayerLevel { get; init; }

    [JsonProperty("resort_level")]
    public int ResortLevel { get; init; }

    [JsonProperty("total_amount")]
    public int TotalAmount { get; init; }

    public bool IsReachedAt(int playerLevel, int resortLevel) =>
        playerLevel >= PlayerLevel && resortLevel >= ResortLevel;
}

/// <summary>A building as the construction shop sells it.</summary>
internal interface IShopItem
{
    int BuildingId { get; }
    ShopItemCategory Category { get; }
    ShopDecorationFilters FilterCategory { get; }
    int Id { get; }
    string Key { get; }
    bool IsSpecial { get; }
    VisibilityState VisibilityState { get; }
    string? EventID { get; }
    List<Requirement> Requirements { get; }

    /// <summary>The requirements that are paid.</summary>
    List<Requirement> Costs => Requirements.FindAll(requirement => requirement is not ResortLevelRequirement);
    AppealReward? AppealReward { get; }

    /// <summary>What buying gives besides the building.</summary>
    List<Reward> Rewards { get; }
    List<ShopItemLimit> ShopItemLimits { get; }

    /// <summary>Whether a row that the player level has reached is for exactly this resort level.</summary>
    bool HasUnlockedAt(int playerLevel, int resortLevel);

    bool IsUnlocked(int playerLevel, int resortLevel);
}
