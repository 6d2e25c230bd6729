using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>Pays the materials that the player lacks for the next attraction, land or storage upgrade.</summary>
internal sealed class SelectionByItemTypeSourceAlgorithm : MaterialSource
{
    private const float BUILDING_ITEM_PROBABILITY_FALLBACK = 50;
    private const float EXPANSION_ITEM_PROBABILITY_FALLBACK = 20;
    private const float WAREHOUSE_ITEM_PROBABILITY_FALLBACK = 15;
    private const float SHED_ITEM_PROBABILITY_FALLBACK = 15;
    private const float STORAGE_LOWET_LEVEL_PROBABILITY = 30;
    private const int CARGO_SHIP_PICKS = 30;

    [Inject]
    private readonly MaterialNeeds m_needs = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly CargoShipService m_cargoShipService = null!;

    /// <summary>What the running request has paid so far, by item.</summary>
    private readonly Dictionary<int, int> m_itemQuantityDelta = [];
    private List<List<float>> m_constants = [];
    private bool m_isWarehouseBuilding;

    private float BuildingItemProbability => Constant(0, 0, BUILDING_ITEM_PROBABILITY_FALLBACK);
    private float ExpansionItemProbability => Constant(0, 1, EXPANSION_ITEM_PROBABILITY_FALLBACK);
    private float WarehouseItemProbability => Constant(0, 2, WAREHOUSE_ITEM_PROBABILITY_FALLBACK);
    private float ShedItemProbability => Constant(0, 3, SHED_ITEM_PROBABILITY_FALLBACK);
    private float LootboxToolProbability => Constant(0, 4, 0);
    private float StorageLowestLevelProbabilities => Constant(1, 0, STORAGE_LOWET_LEVEL_PROBABILITY);

    public override void SetConstants(string constantsJson) =>
        m_constants = Json.ReadOr<List<float>>(constantsJson, [], this, count: 0);

    protected override IEnumerable<IItem> GetItemReward(int count, bool isCargoShipItem)
    {
        m_itemQuantityDelta.Clear();
        for (var slot = 0; slot < count; slot++)
        {
            var item = isCargoShipItem ? GetRandomCargoShipItemByPercentage() : GetRandomItemByPercentage();
            m_itemQuantityDelta[item.Id] = m_itemQuantityDelta.GetValueOrDefault(item.Id) + 1;
            yield return item;
        }
    }

    private float Constant(int list, int index, float fallback) =>
        m_constants.ElementAtOrDefault(list) is { } numbers && index < numbers.Count ? numbers[index] : fallback;

    private IItem GetRandomCargoShipItemByPercentage()
    {
        for (var pick = 1; pick < CARGO_SHIP_PICKS; pick++)
        {
            if (GetRandomItemByPercentage() is var item && m_cargoShipService.IsCargoShipItemUnlocked(item))
                return item;
        }
        Log.Error("There is no one item for cargo ship in this level");
        return GetRandomItemByPercentage();
    }

    private IItem GetRandomItemByPercentage()
    {
        var expansion = BuildingItemProbability + ExpansionItemProbability;
        var storage = expansion + WarehouseItemProbability + ShedItemProbability;
        var roll = Rng.Range(0f, storage + LootboxToolProbability);
        if (roll <= BuildingItemProbability)
            return BuildingItemReward();
        if (roll <= expansion)
            return ExpansionItemReward();
        return roll <= storage ? StorageItemReward() : GetItemRandom(ItemType.TOOLS_LOOTBOX);
    }

    private IItem BuildingItemReward() =>
        GetItem(m_needs.GetBuildingRequirementBase(), isModularly: true) ?? GetItemRandom(ItemType.BUILDING_ITEM);

    private IItem ExpansionItemReward() =>
        GetItem(m_needs.GetNeighborhoodRequirementBase(), isModularly: false) ?? GetItemRandom(ItemType.EXPANSION_ITEM);

    private IItem StorageItemReward() =>
        GetItem(GetStorageUpgradeRequirementBase(), isModularly: false)
        ?? GetItemRandom(m_isWarehouseBuilding ? ItemType.WAREHOUSE_ITEM : ItemType.SHED_ITEM);

    private List<ItemRequirement> GetStorageUpgradeRequirementBase()
    {
        if (m_needs.FindStorages() is not var (warehouse, shed))
        {
            Log.Error(
                "[SelectionByItemTypeSourceAlgorithm][GetStorageUpgradeRequirementBase]: There is no building for model key warehouse or shed"
            );
            return [];
        }
        var wantsLower = Rng.Range(0f, 100f) <= StorageLowestLevelProbabilities;
        m_isWarehouseBuilding = warehouse.Level != shed.Level && wantsLower == warehouse.Level < shed.Level;
        return MaterialNeeds.NextUpgradeOf(m_isWarehouseBuilding ? warehouse : shed);
    }

    private IItem GetItemRandom(ItemType kind) =>
        ItemManager.GetItems().Where(item => item.ItemType == kind && string.IsNullOrEmpty(item.EventId)).ToList()
            is [_, ..] items
            ? Rng.Pick(items)
            : throw new InvalidDataException($"A trade lane pays items of the kind {kind}, but there are none.");

    private IItem? GetItem(List<ItemRequirement> requirementBase, bool isModularly) =>
        NeedChoice.Draw(NeedChoice.Weigh(requirementBase, Held, isModularly)) is { } id
            ? ItemManager.GetItem(id)
            : null;

    private int Held(int itemId) =>
        m_storageManager.GetItemAmount(itemId) + m_itemQuantityDelta.GetValueOrDefault(itemId);
}

/// <summary>Chooses among needed items, the more likely the more of one is missing.</summary>
internal static class NeedChoice
{
    /// <param name="isModularly">Items of which there are enough keep a chance too.</param>
    public static List<SelectionObject> Weigh(List<ItemRequirement> needs, Func<int, int> held, bool isModularly)
    {
        var candidates = needs
            .Select(need => new SelectionObject(need.ItemId, need.Quantity, held(need.ItemId)))
            .Where(candidate => isModularly || candidate.RequirementQuantity > candidate.StorageQuantity)
            .ToList();
        float sum = candidates.Sum(candidate => candidate.Difference);
        candidates.ForEach(candidate => candidate.Percentagem = candidate.Difference / sum);
        CapSurpluses(candidates);
        return candidates;
    }

    public static int? Draw(List<SelectionObject> candidates)
    {
        var roll = Rng.Range(0f, candidates.Sum(candidate => candidate.Percentagem));
        var cumulative = 0f;
        return (
            candidates.Find(candidate => roll <= (cumulative += candidate.Percentagem)) ?? candidates.LastOrDefault()
        )?.ItemId;
    }

    /// <summary>One or two items in surplus are no likelier than the least likely of the others.</summary>
    private static void CapSurpluses(List<SelectionObject> candidates)
    {
        var surpluses = candidates.FindAll(candidate => candidate.IsModulary);
        var others = candidates.FindAll(candidate => !candidate.IsModulary);
        if (surpluses.Count > 2 || others is [])
            return;
        var least = others.Min(other => other.Percentagem);
        foreach (var surplus in surpluses.Where(surplus => surplus.Percentagem > least))
        {
            var part = (surplus.Percentagem - least) / others.Count;
            surplus.Percentagem = least;
            others.ForEach(other => other.Percentagem += part);
        }
    }

    internal sealed record SelectionObject(int ItemId, int RequirementQuantity, int StorageQuantity)
    {
        public int Difference => Math.Max(Math.Abs(RequirementQuantity - StorageQuantity), 1);
        public bool IsModulary => StorageQuantity > RequirementQuantity;
        public float Percentagem { get; set; }
    }
}
