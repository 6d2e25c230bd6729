using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>A source that pays one item for each box, whatever is in it.</summary>
internal abstract class MaterialSource : ISourceAlgorithm
{
    [Inject]
    protected IItemManager ItemManager { get; private set; } = null!;

    [Inject]
    protected IJsonNetConverter Json { get; private set; } = null!;

    public abstract void SetConstants(string constantsJson);

    public List<Reward> GetRewards(List<Requirement> requirements, TradeLane? tradeLane) =>
        GetRewards(requirements.Count, isCargoShipItem: false);

    public List<Reward> GetRewards(int quantity, bool isCargoShipItem) =>
        [.. GetItemReward(quantity, isCargoShipItem).Select(item => new ItemReward(item.Id, 1))];

    public List<Reward> RecalculateRewardsWithNewMultiplier(
        List<Requirement> requirements,
        List<Reward> currentRewards,
        string factoryKey,
        float multiplier
    ) => currentRewards;

    protected abstract IEnumerable<IItem> GetItemReward(int count, bool isCargoShipItem);
}

/// <summary>Pays nothing.</summary>
internal sealed class RandomItemSelectionSourceAlgorithm : MaterialSource
{
    public override void SetConstants(string constantsJson) { }

    protected override IEnumerable<IItem> GetItemReward(int count, bool isCargoShipItem) => [];
}

/// <summary>Draws a kind of material, and then one of its three items, by fixed chances.</summary>
internal sealed class SelectionByProbabilitiesSourceAlgorithm : MaterialSource
{
    private static readonly (ItemType Kind, string[] Keys)[] s_materials =
    [
        (ItemType.BUILDING_ITEM, ["paint_bucket", "nails", "planks"]),
        (ItemType.EXPANSION_ITEM, ["lunette", "compass", "axe"]),
        (ItemType.WAREHOUSE_ITEM, ["cables", "cement", "bricks"]),
        (ItemType.SHED_ITEM, ["shears", "glass", "slabs"]),
    ];

    private List<float> m_kindProbabilities = [];
    private List<(List<float> Probabilities, IItem[] Items)> m_kinds = [];

    public override void SetConstants(string constantsJson)
    {
        var lists = Json.Read<List<float>>(constantsJson, count: s_materials.Length + 1);
        m_kindProbabilities = LaneConstants.Checked(lists[0], s_materials.Length, constantsJson);
        m_kinds =
        [
            .. s_materials.Select(
                (material, index) =>
                    (
                        LaneConstants.Checked(lists[index + 1], material.Keys.Length, constantsJson),
                        Array.ConvertAll(material.Keys, key => Find(material.Kind, key))
                    )
            ),
        ];
    }

    protected override IEnumerable<IItem> GetItemReward(int count, bool isCargoShipItem) =>
        Enumerable.Range(0, count).Select(_ => DrawItem(DrawKind()));

    private IItem Find(ItemType kind, string key) =>
        ItemManager
            .GetItems()
            .FirstOrDefault(item => item.ItemType == kind && key.Equals(item.Key, StringComparison.OrdinalIgnoreCase))
        ?? throw new InvalidDataException($"The material \"{key}\" is missing from the items.");

    /// <summary>What the chances leave over goes to building materials.</summary>
    private int DrawKind()
    {
        var roll = Rng.Range(0f, 100f);
        var cumulative = 0f;
        for (var kind = 0; kind < m_kinds.Count; kind++)
        {
            if (roll <= (cumulative += m_kindProbabilities[kind]))
                return kind;
        }
        return 0;
    }

    private IItem DrawItem(int kind)
    {
        var (chances, items) = m_kinds[kind];
        var roll = Rng.Range(0f, 100f);
        var includesBound = s_materials[kind].Kind == ItemType.EXPANSION_ITEM;
        return items[
            Within(chances[0]) ? 0
            : Within(chances[0] + chances[1]) ? 1
            : 2
        ];

        bool Within(float bound) => roll < bound || (includesBound && roll == bound);
    }
}
