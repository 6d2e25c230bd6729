using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>The materials that the player's next projects cost. Coins are never listed.</summary>
internal sealed class MaterialNeeds
{
    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly ShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    /// <summary>At its last level, what that level cost.</summary>
    public static List<ItemRequirement> NextUpgradeOf(IBuilding building) =>
        Materials(
            building.CurrentUpgradeRequirements
                ?? building.Model.GetBuildingUpgrade(building.Model.FindLastUpgradeLevel()).Requirements
        );

    /// <summary>For the attractions that wait to be built, or else for the last one that the shop still offers.</summary>
    public List<ItemRequirement> GetBuildingRequirementBase() =>
        ForUnbuiltAttractions() is [_, ..] needs
            ? needs
            : RequirementByShopItemCategory(ShopItemCategory.Attraction).FirstOrDefault(costs => costs is not []) ?? [];

    public List<ItemRequirement> ForUnbuiltAttractions() =>
        Summed(
            m_buildingManager
                .Buildings.Values.Where(building => building is { Model.Type: BuildingType.Attraction, IsLocked: true })
                .SelectMany(building => building.CurrentUpgradeRequirements ?? []),
            kind => kind is null or ItemType.BUILDING_ITEM
        );

    /// <summary>What each building that may still be bought takes to build, from the shop's last to its first.</summary>
    public IEnumerable<List<ItemRequirement>> RequirementByShopItemCategory(ShopItemCategory category) =>
        m_shopItemManager
            .GetShopItemsByCategory(category)
            .Reverse()
            .Where(item => m_shopItemManager.GetBuildingQuantity(item.BuildingId) < m_shopItemManager.GetLimit(item))
            .Where(item => m_buildingManager.ModelExists(item.BuildingId))
            .Select(item => m_buildingManager.GetBuildingModel(item.BuildingId))
            .Where(model => model.UpgradesCount() > 0)
            .Select(model => Materials(model.GetBuildingUpgrade(model.FindFirstUpgradeLevel()).Requirements));

    public List<ItemRequirement> GetNeighborhoodRequirementBase() =>
        Summed(
            m_neighborhoodService.GetNextNeighborhoodsUnlock().SelectMany(land => land.Requirements),
            kind => kind != ItemType.RELIC
        );

    public (IBuilding Warehouse, IBuilding Shed)? FindStorages() =>
        m_buildingManager.GetBuilding(StorageKeys.WAREHOUSE) is { } warehouse
        && m_buildingManager.GetBuilding(StorageKeys.SHED) is { } shed
            ? (warehouse, shed)
            : null;

    private static List<ItemRequirement> Materials(IEnumerable<Requirement> costs) =>
        [.. costs.OfType<ItemRequirement>().Where(cost => cost.ItemId != (int)ItemID.Soft_Currency)];

    private List<ItemRequirement> Summed(IEnumerable<Requirement> costs, Func<ItemType?, bool> counts) =>
        [.. Materials(costs).Where(cost => counts(m_itemManager.FindItem(cost.ItemId)?.ItemType)).SummedItems()];
}
