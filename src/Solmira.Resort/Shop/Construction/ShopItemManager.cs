using Newtonsoft.Json;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Shop.Construction;

/// <inheritdoc cref="IShopItemManager"/>
[StoredAs("ShopItemManager")]
[JsonObject(MemberSerialization.OptIn)]
internal sealed partial class ShopItemManager : BasePersistable<ShopItemManager>, IShopItemManager, IOnLoadComplete
{
    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly BuildingPersistence m_buildingPersistence = null!;

    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    [Inject]
    private readonly ShopItemPersistence m_shopItemPersistence = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly TilemapSceneData m_sceneData = null!;

    [Inject]
    private readonly IsoTilemapUtility m_tilemapUtility = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [JsonProperty("viewed_shop_items")]
    private readonly OrderedDictionary<int, int> m_viewedShopItems = [];

    private List<IShopItem> m_shopItems = [];

    /// <summary>For debugging: the shop then shows its hidden cards too.</summary>
    public static bool s_ShouldShowAllBuidingsInTheShop { get; set; }

    public IReadOnlyList<IShopItem> ShopItems => m_shopItems;

    public void LoadShopItems(List<IShopItem> shopItems)
    {
        m_signalBus.Subscribe<OnPlacedShopItemSignal>(UpdateShopItemCardPosition);
        m_shopItems = shopItems.FindAll(HasModel);
        m_shopItems.ForEach(Shelve);
    }

    public void OnLoadComplete()
    {
        m_signalBus.Subscribe<OnPlayerLevelUpSignal>(SetupShopItemsPositions);
        m_signalBus.Subscribe<OnResortLevelUpSignal>(SetupShopItemsPositions);
        SetupShopItemsPositions();
    }

    public IShopItem? GetShopItemById(int id) => m_shopItems.Find(item => item.Id == id);

    public IShopItem? GetShopItemByBuildingId(int id) => m_shopItems.Find(item => item.BuildingId == id);

    public IShopItem? GetShopItemByKey(string key) => m_shopItems.Find(item => item.Key == key);

    public IBuildingModel GetBuildingModelByShopItem(IShopItem shopItem) =>
        m_buildingManager.GetBuildingModel(shopItem.BuildingId);

    public List<IShopItem> GetAllBuildings(bool includingLocked) =>
        m_shopItems.FindAll(item =>
            m_buildingManager.GetFirstBuildingByModelId(item.BuildingId) is { } building
            && (includingLocked || !building.IsLocked)
        );

    public int GetBuildingQuantity(int buildingId) =>
        m_buildingManager.GetBuildingsCountOnUnlockedNeighborhoods(buildingId)
        + m_storageBuilding.GetStoredBuildingAmountById(buildingId);

    public int GetLimit(IShopItem shopItem) =>
        GetLimit(shopItem, m_playerManager.CurrentLevel, m_resortLevelManager.CurrentLevel, true);

    public int GetLimit(IShopItem shopItem, int playerLevel, int resortLevel, bool considerSceneDesignedCount)
    {
        if (shopItem.ShopItemLimits is [])
            Log.Warning(
                $"[ShopItem.GetLimit]: ShopItem with id {shopItem.Key} doesn't have level and population limit. Make sure this is intended design"
            );
        var reached = shopItem.ShopItemLimits.FindAll(row => row.IsReachedAt(playerLevel, resortLevel));
        if (reached is [])
            return 0;
        var designed = considerSceneDesignedCount
            ? m_sceneData.GetDesignedBuildingAmountInsideSaveBounds(shopItem.Key, m_tilemapUtility)
            : 0;
        return reached.Max(row => row.TotalAmount)
            + m_buildingPersistence.GetBonusBuildingLimit(shopItem.Key)
            + designed;
    }

    public Guid GenerateBuildingGuid(IShopItem shopItem)
    {
        // The store is asked first: after a restart, nobody has fetched the buildings in it.
        var id = m_storageBuilding.GetFirstGuidById(shopItem.BuildingId);
        var model = GetBuildingModelByShopItem(shopItem);
        if (id == Guid.Empty)
            id =
                m_buildingManager.GetFirstBuildingInactiveByModelId(model.Id)?.Id
                ?? NeverPlaced(model.Key)
                ?? InstanceIds.New();
        return m_buildingManager.BuildingExists(id) ? id : m_buildingManager.CreateBuilding(id, byShop: true, model).Id;
    }

    public void AddShopItem(IShopItem shopItem, int quantity) => m_shopItemPersistence.AddShopItem(shopItem, quantity);

    public bool HasViewedShopItem(int id) => m_viewedShopItems.ContainsKey(id);

    public void AddViewedShopItem(int id, int totalAmount) => (m_viewedShopItems[id], IsDirty) = (totalAmount, true);

    public void RemoveViewedShopItem(int id) => IsDirty |= m_viewedShopItems.Remove(id);

    public int GetViewedShopItemTotalAmount(int id) => m_viewedShopItems.GetValueOrDefault(id);

    /// <summary>A copy that was lifted in an earlier run and put back into the shop has left its record.</summary>
    private Guid? NeverPlaced(string modelKey) =>
        m_buildingPersistence.GetBuildingWithModelKeyAndNullView(modelKey) is { Level: 0 } building
            ? building.Id
            : null;

    private bool HasModel(IShopItem item)
    {
        var exists = m_buildingManager.ModelExists(item.BuildingId);
        if (!exists)
            Log.Error($"The shop item \"{item.Key}\" is left out: there is no building with id {item.BuildingId}.");
        return exists;
    }
}
