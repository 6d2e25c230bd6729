using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Requirements;

/// <summary>What something costs or needs. Data names the kind under "$type".</summary>
[StoredAs("Requirement")]
internal abstract class Requirement;

/// <summary>An amount of an item, which is spent.</summary>
[StoredAs("ItemRequirement")]
internal sealed class ItemRequirement() : Requirement
{
    public ItemRequirement(int itemId, int quantity)
        : this() => (ItemId, Quantity) = (itemId, quantity);

    [JsonProperty("p1")]
    public int ItemId { get; set; }

    [JsonProperty("quantity")]
    public int Quantity { get; set; }
}

/// <summary>A player level that must have been reached.</summary>
[StoredAs("PlayerLevelRequirement")]
internal sealed class PlayerLevelRequirement() : Requirement
{
    public PlayerLevelRequirement(int level)
        : this() => Level = level;

    [JsonProperty("quantity")]
    public int Level { get; init; }
}

/// <summary>A resort level that must have been reached.</summary>
[StoredAs("ResortLevelRequirement")]
internal sealed class ResortLevelRequirement() : Requirement
{
    public ResortLevelRequirement(int level)
        : this() => Level = level;

    [JsonProperty("quantity")]
    public int Level { get; init; }
}

/// <summary>A rewarded ad that must be watched.</summary>
[StoredAs("AdvertiseRequirement")]
internal sealed class AdvertiseRequirement() : Requirement
{
    public AdvertiseRequirement(string placementName)
        : this() => PlacementName = placementName;

    [JsonProperty("p1", NullValueHandling = NullValueHandling.Ignore)]
    public string PlacementName { get; init; } = "";
}

internal static class RequirementLists
{
    /// <summary>The items of a list, each once with all its quantities added up, in the order of first appearance.</summary>
    public static IEnumerable<ItemRequirement> SummedItems(this IEnumerable<Requirement> requirements) =>
        requirements
            .OfType<ItemRequirement>()
            .GroupBy(item => item.ItemId, (id, same) => new ItemRequirement(id, same.Sum(item => item.Quantity)));
}
