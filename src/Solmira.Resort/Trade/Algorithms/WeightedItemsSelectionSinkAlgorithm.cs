using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>Draws a budget by the player's level and spends it on goods by their weights, so that slow goods are asked in small numbers.</summary>
internal sealed class WeightedItemsSelectionSinkAlgorithm : ProductSink, ISinkAlgorithm
{
    public const int PLAYER_LEVEL = -1;

    private const string SETTINGS_REGION_KEY = "General";
    private const string MAX_PRODUCTS_KEY = "max_products_per_requirements";
    private const int MAX_DUPLICATES = 4;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private readonly List<WeightedItemsAlgorithmParam> m_algorithmParamList = [];
    private List<(List<IItem> Items, float UpTo)> m_itemProbability = [];
    private IReadOnlyList<double> m_constants = new double[11];
    private int m_playerCurrentLevel;
    private int m_maxProductsPerRequirement;

    public WeightedItemsAlgorithmParam? CurrentParams { get; private set; }

    private double LowThresholdMinLastLevel => m_constants[0];
    private double LowThresholdMinConstant => m_constants[1];
    private double LowThresholdMinMultiplier => m_constants[2];
    private double LowThresholdMaxConstant => m_constants[3];
    private double LowThresholdMaxMultiplier => m_constants[4];
    private double HighThresholdLogBase => m_constants[5];
    private double HighThresholdMultiplier => m_constants[6];
    private double HighThresholdMinDelta => m_constants[7];
    private double HighThresholdMaxDelta => m_constants[8];
    private int MinRequirements => (int)m_constants[9];
    private int MaxRequirements => (int)m_constants[10];

    public void SetConstants(string constantsJson)
    {
        if (Json.Deserialize<List<double>>(constantsJson) is [_, ..] constants)
            m_constants = LaneConstants.Checked(constants, m_constants.Count, constantsJson);
        else
            Log.Error("WeightedItemsSelectionSinkAlgorithm.SetConstants: Constant list is empty.");
    }

    public void PreCalculate() => m_instantiator.Create<TradingPostSinkWeightsCalculator>().Calculate();

    public void SetAlgorithmParams(ISinkAlgorithmParams param)
    {
        if (param is not WeightedItemsAlgorithmParam row)
            return;
        m_algorithmParamList.Add(row);
        SetCurrentParam();
        m_maxProductsPerRequirement = m_settings.Get(SETTINGS_REGION_KEY, MAX_PRODUCTS_KEY, 0);
    }

    public int MinWeightThreshold(int level = PLAYER_LEVEL)
    {
        level = Resolve(level);
        var threshold =
            level <= LowThresholdMinLastLevel
                ? LowThresholdMinConstant + LowThresholdMinMultiplier * level
                : Math.Log(level, HighThresholdLogBase) * HighThresholdMultiplier + HighThresholdMinDelta;
        return Math.Max((int)Math.Floor(threshold), 1);
    }

    public int MaxWeightThreshold(int level = PLAYER_LEVEL)
    {
        level = Resolve(level);
        var threshold =
            level <= LowThresholdMinLastLevel
                ? (LowThresholdMaxConstant + level) * LowThresholdMaxMultiplier
                : HighThresholdMaxDelta * MinWeightThreshold(level);
        return (int)Math.Floor(threshold);
    }

    public List<Requirement> GetRequirements(bool withoutEvent)
    {
        var budget = Draw(MinWeightThreshold(), MaxWeightThreshold());
        if (m_playerManager.CurrentLevel != m_playerCurrentLevel)
            SetCurrentParam();
        var available = GetAvailableItems(withoutEvent);
        if (CurrentParams is { } row)
            return [.. GetRequirementsByProbability(row, budget, available)];
        Log.Error($"Doesn't has any param for that level: {m_playerCurrentLevel}");
        return [.. GetRandomRequirements(budget, OrCoins(available))];
    }

    private static int WeightOf(IItem item) => Math.Max(item.TradingPostWeight, 1);

    private int Resolve(int level) => level == PLAYER_LEVEL ? m_playerManager.CurrentLevel : level;

    private void SetCurrentParam()
    {
        m_playerCurrentLevel = m_playerManager.CurrentLevel;
        CurrentParams =
            WeightedItemsAlgorithmParam.InForce(m_algorithmParamList, m_playerCurrentLevel) ?? CurrentParams;
    }

    /// <summary>In the catalogue's order.</summary>
    private List<IItem> GetAvailableItems(bool withoutEvent)
    {
        var products = GetUnlockedProducts(withoutEvent);
        var reach = m_playerCurrentLevel + (CurrentParams?.LevelOffset ?? 0);
        return [.. ItemManager.GetItems().Where(item => item.AlgorithmLevel <= reach && products.Contains(item))];
    }

    private void SetAvailabeItemsAndProbability(WeightedItemsAlgorithmParam row, List<IItem> available)
    {
        m_itemProbability = [];
        var cumulative = 0f;
        foreach (var (kind, share) in row.NormalizePercentages())
        {
            var isMade = kind is ItemType.BUD or ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM;
            var items = (isMade ? available : ItemManager.GetItems()).Where(item => item.ItemType == kind);
            m_itemProbability.Add(([.. items], cumulative += share));
        }
    }

    /// <summary>The share of a kind that has no items yet goes to the next kind.</summary>
    private IItem GetRandomAvalilabeItemByProbability(List<IItem> available)
    {
        var roll = Rng.Range(0f, 100f);
        var bucket = m_itemProbability.Find(bucket => roll <= bucket.UpTo && bucket.Items is not []);
        return Rng.Pick(bucket.Items ?? OrCoins(available));
    }

    private List<ItemRequirement> GetRequirementsByProbability(
        WeightedItemsAlgorithmParam row,
        int budget,
        List<IItem> available
    )
    {
        SetAvailabeItemsAndProbability(row, available);
        var count = Draw(row.MinDealsAmount, row.MaxDealsAmount + 1);
        var cap = m_maxProductsPerRequirement > 0 ? m_maxProductsPerRequirement : int.MaxValue;
        List<ItemRequirement> requirements = [];
        for (var duplicates = 0; requirements.Count < count && duplicates <= MAX_DUPLICATES && budget > 0; )
        {
            var item = GetRandomAvalilabeItemByProbability(available);
            if (requirements.Exists(asked => asked.ItemId == item.Id))
            {
                duplicates++;
                Log.Info(
                    "[WeightedItemsSelectionSinkAlgorithm][GetRequirementsByProbability] "
                        + $"Duplicate item id {item.Id}. Attempt number {duplicates}"
                );
            }
            else
                requirements.Add(Ask(item, ref budget, cap));
        }
        return requirements;
    }

    private List<ItemRequirement> GetRandomRequirements(int budget, List<IItem> items)
    {
        var count = Draw(MinRequirements, items.Count >= MaxRequirements ? MaxRequirements + 1 : items.Count);
        List<ItemRequirement> requirements = [];
        for (var draw = 0; draw < count; draw++)
        {
            var item = Rng.Pick(items);
            if (budget > 0 && !requirements.Exists(asked => asked.ItemId == item.Id))
                requirements.Add(Ask(item, ref budget, int.MaxValue));
        }
        return requirements;
    }

    /// <summary>Asks for at least one, even if that overspends.</summary>
    private static ItemRequirement Ask(IItem item, ref int budget, int cap)
    {
        var quantity = Math.Min(Draw(1, budget / WeightOf(item)), cap);
        budget -= WeightOf(item) * quantity;
        return new(item.Id, quantity);
    }
}
