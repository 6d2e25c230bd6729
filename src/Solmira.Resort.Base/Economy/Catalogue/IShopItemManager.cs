using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Economy.Catalogue;

/// <summary>The construction shop's catalogue: what is sold, in which order, and how many the player may own.</summary>
internal interface IShopItemManager
{
    IReadOnlyList<IShopItem> ShopItems { get; }
    IReadOnlyList<IShopItem> DecorationShopItems { get; }
    IReadOnlyList<IShopItem> HousingShopItems { get; }
    IReadOnlyList<IShopItem> AttractionShopItems { get; }
    IReadOnlyList<IShopItem> FactoriesShopItems { get; }
    IReadOnlyList<IShopItem> ProductionShopItems { get; }

    /// <summary>The items of all events, running or not.</summary>
    IReadOnlyList<IShopItem> EventShopItems { get; }

    void LoadShopItems(List<IShopItem> shopItems);

    /// <summary>Moves the items that are at their limit to the end of their category.</summary>
    void SetupShopItemsPositions();

    void UpdateShopItemCardPosition(OnPlacedShopItemSignal signal);

    ShopItemCategory[] GetShopCategories();

    IReadOnlyList<IShopItem> GetShopItemsByCategory(ShopItemCategory category);

    List<IShopItem> GetShopItemsByFilter(ShopDecorationFilters filter);

    /// <summary>How many of a model the player owns, on the map and in storage.</summary>
    int GetBuildingQuantity(int buildingId);

    /// <summary>The limit as the shop shows and enforces it now.</summary>
    int GetLimit(IShopItem shopItem);

    /// <param name="considerSceneDesignedCount">Whether copies that came with the map leave the allowance whole.</param>
    int GetLimit(IShopItem shopItem, int playerLevel, int resortLevel, bool considerSceneDesignedCount);

    /// <summary>The items of which this scene has fetched a building.</summary>
    List<IShopItem> GetAllBuildings(bool includingLocked);

    void AddShopItem(IShopItem shopItem, int quantity);

    IShopItem? GetShopItemById(int id);

    IShopItem? GetShopItemByBuildingId(int id);

    IShopItem? GetShopItemByKey(string key);

    IBuildingModel GetBuildingModelByShopItem(IShopItem shopItem);

    /// <summary>The building that a purchase will place: one that stands nowhere, or else a new one.</summary>
    Guid GenerateBuildingGuid(IShopItem shopItem);

    /// <param name="id">A building model's id, here and in the other viewed marks.</param>
    bool HasViewedShopItem(int id);

    /// <param name="totalAmount">The limit that the card showed.</param>
    void AddViewedShopItem(int id, int totalAmount);

    void RemoveViewedShopItem(int id);

    int GetViewedShopItemTotalAmount(int id);

    /// <summary>For the level screens. An item may be listed more than once.</summary>
    List<RewardViewData> GetShopItemUnlockedByResortLevel(int level);

    List<RewardViewData> GetShopItemUnlockedByPlayerLevel(int level);
}

/// <summary>The player has confirmed the place of a building from the shop.</summary>
internal sealed record OnPlacedShopItemSignal(IShopItem ShopItem);
