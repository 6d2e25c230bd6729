using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Production;
using Solmira.Resort.Trade.Algorithms;

namespace Solmira.Resort.Trade.Dealer;

/// <summary>Draws the market's items: first a kind, by the shares for the player's level, then an item of that kind.</summary>
internal sealed class DrugDealerWeightsCalculator(
    DrugDealerManager manager,
    PlayerManager playerManager,
    IItemManager itemManager,
    MaterialNeeds needs,
    GameFactoryManager factoryManager,
    IRuinsGoods ruins
)
{
    /// <summary>The items of each kind, with the percentage that is reached with it.</summary>
    private readonly List<(List<IItem> Items, float Cumulative)> m_itemProbability = [];
    private WeightedItemsAlgorithmParam? m_currentParams;
    private List<ItemRequirement> m_buildingRequirementBase = [];

    /// <summary>A player below the first row's level gets that row.</summary>
    public void SetCurrentParam() =>
        m_currentParams =
            WeightedItemsAlgorithmParam.InForce(manager.DrugDealerParams, playerManager.CurrentLevel)
            ?? manager.DrugDealerParams.FirstOrDefault();

    /// <summary>The materials that attractions need, and all that is made at the player's level.</summary>
    public HashSet<IItem> GetAvaliableItems(bool withoutEvent)
    {
        SetCurrentParam();
        if (m_currentParams is not { LevelOffset: var offset })
            return [];
        return
        [
            .. GetBuildingItemReward() ?? [],
            .. withoutEvent
                ? factoryManager.GetUnlockedFactoryProductsOfUnlockedFactoryWithoutEvent(offset)
                : factoryManager.GetUnlockedFactoryProductsWithActivatedEvent(offset),
            .. ruins.GetAvailableRuinsItems(),
        ];
    }

    public void SetAvailabeItemsAndProbability()
    {
        var available = GetAvaliableItems(withoutEvent: false);
        m_itemProbability.Clear();
        var cumulative = 0f;
        foreach (var (type, percentage) in m_currentParams?.NormalizePercentages() ?? [])
        {
            var items = itemManager
                .GetItems()
                .Where(item => item.ItemType == type && (!MustBeAvailable(type) || available.Contains(item)));
            m_itemProbability.Add(([.. items], cumulative += percentage));
        }
    }

    /// <summary>A kind without items passes its share on to the next. Null, and logged, if there is no item at all.</summary>
    public IItem? GetRandomAvalilabeItemByProbability()
    {
        var drawn = Rng.Range(0f, 100f);
        var items =
            m_itemProbability.Find(bucket => drawn <= bucket.Cumulative && bucket.Items.Count > 0).Items
            ?? [.. itemManager.GetItems().Intersect(GetAvaliableItems(withoutEvent: false))];
        if (items.Count > 0)
            return Rng.Pick(items);
        Log.Error("DrugDealerWeightsCalculator: no parameter row, or no item to offer.");
        return null;
    }

    /// <summary>Worked out once in a scene, unless nothing is needed.</summary>
    public List<IItem>? GetBuildingItemReward()
    {
        if (m_buildingRequirementBase.Count == 0)
            m_buildingRequirementBase = GetBuildingRequirementBase();
        if (m_buildingRequirementBase.Count > 0)
            return m_buildingRequirementBase.ConvertAll(material => itemManager.GetItem(material.ItemId));
        Log.Warning("DrugDealerManager.GetBuildingItemReward:buildingRequirementBase is empty");
        return null;
    }

    /// <summary>What the unfinished attractions need, or else those that can still be bought.</summary>
    public List<ItemRequirement> GetBuildingRequirementBase() =>
        needs.ForUnbuiltAttractions() is [_, ..] materials
            ? materials
            : [.. needs.RequirementByShopItemCategory(ShopItemCategory.Attraction).SelectMany(costs => costs)];

    private static bool MustBeAvailable(ItemType type) =>
        type is ItemType.BUD or ItemType.BUILDING_ITEM or ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM;
}
