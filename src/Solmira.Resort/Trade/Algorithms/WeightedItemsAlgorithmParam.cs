using Newtonsoft.Json;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>The mix of goods that a lane asks, or the dealer offers, from a player level on.</summary>
[StoredAs("WeightedItemsAlgorithmParam")]
internal sealed record WeightedItemsAlgorithmParam : ISinkAlgorithmParams
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("sink_algorithm_key")]
    public string SinkAlgorithmKey { get; init; } = "";

    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("item_type_1")]
    public ItemType ItemType1 { get; init; }

    [JsonProperty("item_type_1_percentage")]
    public float ItemTypePercentage1 { get; init; }

    [JsonProperty("item_type_2")]
    public ItemType ItemType2 { get; init; }

    [JsonProperty("item_type_2_percentage")]
    public float ItemTypePercentage2 { get; init; }

    [JsonProperty("item_type_3")]
    public ItemType ItemType3 { get; init; }

    [JsonProperty("item_type_3_percentage")]
    public float ItemTypePercentage3 { get; init; }

    [JsonProperty("item_type_4")]
    public ItemType ItemType4 { get; init; }

    [JsonProperty("item_type_4_percentage")]
    public float ItemTypePercentage4 { get; init; }

    /// <summary>The fewest different items of a deal.</summary>
    [JsonProperty("min_deals_amount")]
    public int MinDealsAmount { get; init; }

    [JsonProperty("max_deals_amount")]
    public int MaxDealsAmount { get; init; }

    /// <summary>How far an item's algorithm level may be above the player's.</summary>
    [JsonProperty("level_offset")]
    public int LevelOffset { get; init; }

    /// <summary>The last row before the first that the level has not reached.</summary>
    public static WeightedItemsAlgorithmParam? InForce(IEnumerable<WeightedItemsAlgorithmParam> rows, int level) =>
        rows.TakeWhile(row => row.Level <= level).LastOrDefault();

    /// <summary>The kinds that have a share, with shares that add up to 100.</summary>
    public IEnumerable<(ItemType Kind, float Share)> NormalizePercentages()
    {
        var total = ItemTypePercentage1 + ItemTypePercentage2 + ItemTypePercentage3 + ItemTypePercentage4;
        return Mix().Select(part => part with { Share = part.Share / total * 100 }).Where(part => part.Share > 0);
    }

    public void Validate()
    {
        if (Mix().DistinctBy(part => part.Kind).Count() < Mix().Length)
            throw new InvalidDataException($"The parameters of \"{Key}\" at level {Level} name an item kind twice.");
    }

    private (ItemType Kind, float Share)[] Mix() =>
        [
            (ItemType1, ItemTypePercentage1),
            (ItemType2, ItemTypePercentage2),
            (ItemType3, ItemTypePercentage3),
            (ItemType4, ItemTypePercentage4),
        ];
}
