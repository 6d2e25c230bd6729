using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Generators;

/// <summary>A kind of place that hands out limited items.</summary>
internal enum ItemGeneratorSource
{
    /// <summary>A visitor of the trading post, by its id.</summary>
    Actor,

    /// <summary>A clean-up object, by its type.</summary>
    Fixable,

    /// <summary>A neighborhood, by its id.</summary>
    Neighborhood,
}

/// <summary>A limited supply of one item.</summary>
internal interface IItemGenerator
{
    int Id { get; }
    int ItemId { get; }

    /// <summary>In percent, at <see cref="MaxLevel"/> and above.</summary>
    float MaxChance { get; }

    /// <summary>Where the chance stops growing. It is no upper limit.</summary>
    int MaxLevel { get; }
    int MaxQuantity { get; }

    /// <summary>In percent, at <see cref="MinLevel"/>.</summary>
    float MinChance { get; }
    int MinLevel { get; }
    int MinQuantity { get; }
    ItemGeneratorSource Source { get; }

    /// <summary>The one source of its kind that may use it; 0 is all of them.</summary>
    int SourceParameter { get; }

    /// <summary>How many units it hands out in the whole game.</summary>
    int TotalQuantity { get; }

    /// <summary>It is idle until the player earns it.</summary>
    bool IsReward { get; }
}

/// <summary>A row of the table "itemgenerator".</summary>
[StoredAs("ItemGenerator")]
internal sealed record ItemGenerator(
    [property: JsonProperty("id")] int Id,
    [property: JsonProperty("source")] ItemGeneratorSource Source,
    [property: JsonProperty("source_param")] int SourceParameter,
    [property: JsonProperty("item_id")] int ItemId,
    [property: JsonProperty("min_level")] int MinLevel,
    [property: JsonProperty("max_level")] int MaxLevel,
    [property: JsonProperty("min_chance")] float MinChance,
    [property: JsonProperty("max_chance")] float MaxChance,
    [property: JsonProperty("min_quantity")] int MinQuantity,
    [property: JsonProperty("max_quantity")] int MaxQuantity,
    [property: JsonProperty("total_quantity")] int TotalQuantity,
    [property: JsonProperty("is_reward")] bool IsReward
) : IItemGenerator
{
    public ItemGenerator()
        : this(0, default, 0, 0, 0, 0, 0, 0, 0, 0, 0, false) { }
}
