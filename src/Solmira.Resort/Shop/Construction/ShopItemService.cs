using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Shop.Construction;

/// <summary>Tells which of the shop's items the player can get, and counts those that are new to them.</summary>
internal sealed class ShopItemService : IInitializable
{
    [Inject]
    private readonly ShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    private Dictionary<ShopItemCategory, int> m_quantityByCategory = [];

    /// <summary>The last count. Once a card has been seen it is below 1, until the next count.</summary>
    public int NewItemQuantity { get; private set; }

    public void Initialize() => m_storageBuilding.NewBuildingStored += RemoveViewedShopItem;

    public bool IsReached(ShopItemLimit row) =>
        row.IsReachedAt(m_playerManager.CurrentLevel, m_resortLevelManager.CurrentLevel);

    public bool IsUnlocked(IShopItem shopItem) => shopItem.ShopItemLimits is not [var first, ..] || IsReached(first);

    public bool HasBuilding(IShopItem shopItem) => m_shopItemManager.GetBuildingQuantity(shopItem.BuildingId) > 0;

    public bool HasBuildingStored(int buildingID) => m_storageBuilding.GetStoredBuildingAmountById(buildingID) > 0;

    public bool IsHidden(IShopItem shopItem) =>
        shopItem.VisibilityState switch
        {
            VisibilityState.NEVER => true,
            VisibilityState.PENDING_PLACEMENT => !HasBuildingStored(shopItem.BuildingId),
            VisibilityState.AFTER_OWNING => !HasBuilding(shopItem),
            _ => false,
        };

    /// <summary>Whether it belongs to an event that is not running.</summary>
    public bool IsOutOfSeason(IShopItem shopItem) => m_eventManager.IsOutOfSeason(shopItem);

    public bool NeedNotificationNewItem(IShopItem shopItem)
    {
        var (id, limit) = (shopItem.BuildingId, m_shopItemManager.GetLimit(shopItem));
        var canGet = HasBuildingStored(id) || IsUnlocked(shopItem) && m_shopItemManager.GetBuildingQuantity(id) < limit;
        var seen =
            m_shopItemManager.HasViewedShopItem(id) && m_shopItemManager.GetViewedShopItemTotalAmount(id) >= limit;
        return canGet && !seen && !IsHidden(shopItem) && !IsOutOfSeason(shopItem);
    }

    /// <summary>
    /// The key of "New", or of "More" if all that is marked could be built before, and now there is room for more of it.
    /// What the player has only seen as a plan, with a limit of 0, is new.
    /// </summary>
    public string MarkFor(IEnumerable<IShopItem> items) =>
        items
            .Where(NeedNotificationNewItem)
            .All(item => m_shopItemManager.GetViewedShopItemTotalAmount(item.BuildingId) > 0)
            ? "word.more"
            : "word.new";

    /// <summary>Counts again.</summary>
    public int NewItemsQuantity()
    {
        m_quantityByCategory = m_shopItemManager
            .ShopItems.Where(NeedNotificationNewItem)
            .CountBy(item => item.Category)
            .ToDictionary();
        return NewItemQuantity = m_quantityByCategory.Values.Sum();
    }

    public int GetQuantityByCategory(ShopItemCategory category)
    {
        if (!m_quantityByCategory.ContainsKey(category))
            NewItemsQuantity();
        return m_quantityByCategory.GetValueOrDefault(category);
    }

    public void AddViewedShopItem(int id, int totalAmount)
    {
        m_shopItemManager.AddViewedShopItem(id, totalAmount);
        NewItemQuantity = NewItemQuantity > 0 ? -1 : 0;
    }

    public void RemoveViewedShopItem(int id) => m_shopItemManager.RemoveViewedShopItem(id);
}
