using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Shop.Construction;

internal sealed partial class ShopItemManager
{
    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly ShopItemService m_shopItemService = null!;

    private readonly ShopItemCategory[] m_shopItemCategories = Enum.GetValues<ShopItemCategory>();
    private readonly List<IShopItem> m_decorationShopItems = [];
    private readonly List<IShopItem> m_housingShopItems = [];
    private readonly List<IShopItem> m_attractionShopItems = [];
    private readonly List<IShopItem> m_factoriesShopItems = [];
    private readonly List<IShopItem> m_productionShopItems = [];
    private readonly List<IShopItem> m_eventShopItems = [];

    public IReadOnlyList<IShopItem> DecorationShopItems => m_decorationShopItems;
    public IReadOnlyList<IShopItem> HousingShopItems => m_housingShopItems;
    public IReadOnlyList<IShopItem> AttractionShopItems => m_attractionShopItems;
    public IReadOnlyList<IShopItem> FactoriesShopItems => m_factoriesShopItems;
    public IReadOnlyList<IShopItem> ProductionShopItems => m_productionShopItems;
    public IReadOnlyList<IShopItem> EventShopItems => m_eventShopItems;

    public ShopItemCategory[] GetShopCategories() => m_shopItemCategories;

    public IReadOnlyList<IShopItem> GetShopItemsByCategory(ShopItemCategory category) =>
        category == ShopItemCategory.Events ? GetEventShopItems() : ShelfOf(category);

    public List<IShopItem> GetShopItemsByFilter(ShopDecorationFilters filter) =>
        m_decorationShopItems.FindAll(item => item.FilterCategory == filter);

    /// <summary>The items of the running events, those that are sold out last.</summary>
    public List<IShopItem> GetEventShopItems()
    {
        var running = m_eventShopItems.FindAll(m_eventManager.IsEventShopItemAndTheEventIsRunning);
        MoveToEnd(running, item => m_shopItemService.IsUnlocked(item) && HasPlaced(item, LargestAmount(item)));
        return running;
    }

    public void SetupShopItemsPositions()
    {
        foreach (var category in m_shopItemCategories)
            MoveToEnd(
                ShelfOf(category),
                item => item.ShopItemLimits is not [] && GetLimit(item) is > 0 and var limit && HasPlaced(item, limit)
            );
    }

    public void UpdateShopItemCardPosition(OnPlacedShopItemSignal signal)
    {
        var placed = signal.ShopItem;
        if (placed.ShopItemLimits is not [] && HasPlaced(placed, LargestAmount(placed)))
            MoveToEnd(ShelfOf(placed.Category), item => item == placed);
    }

    private static int LargestAmount(IShopItem item) => item.ShopItemLimits.Max(row => (int?)row.TotalAmount) ?? 0;

    private static void MoveToEnd(List<IShopItem> items, Predicate<IShopItem> moves)
    {
        var moved = items.FindAll(moves);
        items.RemoveAll(moved.Contains);
        items.AddRange(moved);
    }

    /// <summary>Whether the player owns that many, and none of them waits in storage.</summary>
    private bool HasPlaced(IShopItem item, int amount) =>
        !m_shopItemService.HasBuildingStored(item.BuildingId) && GetBuildingQuantity(item.BuildingId) >= amount;

    private void Shelve(IShopItem item)
    {
        if (!string.IsNullOrEmpty(item.EventID))
            m_eventShopItems.Add(item);
        ShelfOf(item.Category).Add(item);
    }

    /// <summary>Events have no list of their own that lasts.</summary>
    private List<IShopItem> ShelfOf(ShopItemCategory category) =>
        category switch
        {
            ShopItemCategory.Decorations => m_decorationShopItems,
            ShopItemCategory.Housing => m_housingShopItems,
            ShopItemCategory.Attraction => m_attractionShopItems,
            ShopItemCategory.Factories => m_factoriesShopItems,
            ShopItemCategory.Production => m_productionShopItems,
            _ => [],
        };
}
