namespace Solmira.Common.Economy.Items;

/// <summary>The kind of an item. The members' names are part of the items' text keys.</summary>
[StoredAs("ItemType")]
public enum ItemType
{
    BUD = 1,
    CURRENCY,
    BUILDING_ITEM,
    EXPANSION_ITEM,
    FACTORY_PRODUCT,
    RELIC,
    LOOT_BOX,
    EPIC_BUD,
    CITY_ITEM,
    WAREHOUSE_ITEM,
    SHED_ITEM,
    WEED_MILL_ITEM,
    COUPOM,
    RUINS,
    RUINS_MATERIAL,
    BLUEPRINTS,
    TOOLS_LOOTBOX,
}

/// <summary>How rare an item or a hero is.</summary>
public enum ItemRarity
{
    Common = 1,
    Uncommon,
    Rare,
    Epic,
    Legendary,
}
