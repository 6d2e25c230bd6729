using Newtonsoft.Json;

namespace Solmira.Resort.Trade.Dealer;

/// <summary>The row of the table "dealerdefinition". Times are in seconds.</summary>
[StoredAs("DrugDealerDefinitionData")]
internal sealed record DrugDealerDefinitionData
{
    [JsonProperty("refresh_time")]
    public int RefreshTime { get; init; }

    [JsonProperty("initial_boxes_amount")]
    public int InitialBoxesAmount { get; init; }

    /// <summary>In gems, by the number of boxes bought so far; the last price repeats.</summary>
    [JsonProperty("new_box_prices_values")]
    public List<int> NewBoxPricesValues { get; init; } = [];

    /// <summary>The market's markup, in percent.</summary>
    [JsonProperty("products_price_multiplier")]
    public int ProductsPriceMultiplier { get; init; }

    /// <summary>The least and the most that a box holds, in percent of the item's dealer amount.</summary>
    [JsonProperty("product_range_amount")]
    public List<int> ProductRangeAmount { get; init; } = [];

    [JsonProperty("hiring_break_time")]
    public int HiringBreakTime { get; init; }

    /// <summary>An offer for each, in percent of the item's dealer amount.</summary>
    [JsonProperty("hiring_product_percentage_values")]
    public List<int> HiringProductPercentegeValues { get; init; } = [];

    /// <summary>Names of <see cref="ItemType"/>, in any case.</summary>
    [JsonProperty("hiring_item_types")]
    public List<string> HiringItemTypes { get; init; } = [];
}

/// <summary>A row of the table "dealerhiring": a contract that runs for a time.</summary>
[StoredAs("DrugDealerHiringData")]
internal sealed record DrugDealerHiringData
{
    /// <summary>In seconds.</summary>
    [JsonProperty("hiring_time")]
    public int HiringTime { get; init; }

    [JsonProperty("hard_currency_cost")]
    public int HardCurrencyCost { get; init; }
}
