/*
 * Maps each storage key to the item kinds it holds, and so decides which kinds share one set of
 * amounts and one capacity. StorageManager.Initialize walks this map to point each kind at its
 * table row, and throws if a key has no row. Each kind stands under one key; under two, the later
 * storage would receive it while GetStorageKey named the earlier.
 */
using static Solmira.Common.Economy.Items.ItemType;

namespace Solmira.Resort.Economy.Storages;

/// <summary>The six storages and the kinds of item that each holds. Loot boxes are opened, and lie in none.</summary>
internal static class StorageKeys
{
    public const string SHED = "shed";
    public const string WAREHOUSE = "warehouse";
    public const string CURRENCIES = "currency";
    public const string RELICS = "relics_place";
    public const string RUINS_MATERIALS = "ruins_materials";
    public const string RUINS_TOOLS = "ruins_tools";

    public static IReadOnlyDictionary<string, ItemType[]> Kinds { get; } =
        new OrderedDictionary<string, ItemType[]>
        {
            [SHED] =
            [
                BUILDING_ITEM,
                FACTORY_PRODUCT,
                WEED_MILL_ITEM,
                EXPANSION_ITEM,
                SHED_ITEM,
                WAREHOUSE_ITEM,
                BLUEPRINTS,
                CITY_ITEM,
            ],
            [WAREHOUSE] = [BUD, EPIC_BUD],
            [CURRENCIES] = [CURRENCY],
            [RELICS] = [RELIC, COUPOM],
            [RUINS_MATERIALS] = [RUINS_MATERIAL],
            [RUINS_TOOLS] = [RUINS],
        };
}
