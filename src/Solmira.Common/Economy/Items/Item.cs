/*
 * Describes one catalogue item as read from JSON and builds its text keys from the type and the
 * key. Names and descriptions are looked up at every read, not stored, so they follow whatever the
 * injected texts answer at that moment.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Economy.Items;

/// <summary>A row of the table "item".</summary>
[StoredAs("Item")]
public class Item() : IItem
{
    /// <summary>
    /// Stays null on an item made without injection; the text members then answer with keys instead
    /// of failing.
    /// </summary>
    [Inject]
    private readonly I18N? m_i18N = null;

    public Item(int id, string key, string resource, float missingCost, ItemRarity rarity, ItemType type)
        : this() =>
        (Id, Key, Resource, MissingCostHardCurrency, ItemRarity, ItemType) = (
            id,
            key,
            resource,
            missingCost,
            rarity,
            type
        );

    [JsonProperty("id")]
    public int Id { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("resource")]
    public string Resource { get; init; } = "";

    [JsonProperty("missing_cost_hard_currency")]
    public float MissingCostHardCurrency { get; init; }

    [JsonProperty("item_rarity")]
    public ItemRarity ItemRarity { get; init; }

    [JsonProperty("item_type")]
    public ItemType ItemType { get; init; }

    [JsonProperty("base_price")]
    public float BasePrice { get; init; }

    [JsonProperty("base_xp")]
    public float BaseXp { get; init; }

    [JsonProperty("event_id")]
    public string? EventId { get; init; }

    [JsonProperty("dealer_max_amount")]
    public int DealerMaxAmount { get; init; }

    [JsonProperty("algorithm_level")]
    public int AlgorithmLevel { get; init; }

    public int TradingPostWeight { get; set; }

    public string Name => m_i18N?.Get(NameKey) ?? NameKey;
    public string Description => m_i18N?.GetOrDefault(DescriptionKey, "") ?? DescriptionKey;

    /// <summary>
    /// Type CURRENCY with key "soft_currency" gives "item.CURRENCY.soft_currency.name", so renaming
    /// an enum member breaks the lookup.
    /// </summary>
    private string NameKey => $"item.{ItemType}.{Key}.name";
    private string DescriptionKey => $"item.{ItemType}.{Key}.description";

    /// <summary>
    /// Only exactly 1 is singular; 0 and negative amounts take the plural. Without such a text,
    /// Name stands in.
    /// </summary>
    public string NameFor(int amount) =>
        m_i18N?.GetOrDefault($"item.{ItemType}.{Key}.{(amount == 1 ? "singular" : "plural")}", Name) ?? Name;
}
