using Solmira.Resort.Trade.Algorithms;

namespace Solmira.Resort.Trade.Dealer;

/// <summary>Stocks and prices the boxes of the dealer's market.</summary>
internal sealed class DrugDealerManager
{
    public const int SOFT_CURRENCY_ID = (int)ItemID.Soft_Currency;
    public const string PARAMS_KEY = "drug_dealer_default";

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly DrugDealerDeal.Factory m_dealFactory = null!;

    /// <summary>Null if the table is empty: the dealer then offers nothing.</summary>
    public DrugDealerDefinitionData? DrugDealerDefinitionData { get; private set; }
    public IReadOnlyList<DrugDealerHiringData> DrugDealerHiringData { get; private set; } = [];

    /// <summary>The mix of item kinds, by ascending player level.</summary>
    public List<WeightedItemsAlgorithmParam> DrugDealerParams { get; set; } = [];
    public DrugDealerWeightsCalculator DealerWeightsCalculator { get; private set; } = null!;

    // For debugging: while a switch is on, its seconds replace those of the tables.
    public bool ShouldOverrideRefreshTime { get; set; }
    public int OverrideRefreshTime { get; set; }
    public bool ShouldOverrideBreakTime { get; set; }
    public int OverrideBreakTime { get; set; }
    public bool ShouldOverrideHireTime { get; set; }
    public int OverrideHireTime { get; set; }

    /// <summary>How many boxes the market should have.</summary>
    public int SlotsAmount =>
        DrugDealerDefinitionData is { } definition ? definition.InitialBoxesAmount + m_persistence.BoughtSlots : 0;

    public void Init(List<DrugDealerDefinitionData> definitions, List<DrugDealerHiringData> contracts)
    {
        DrugDealerHiringData = contracts;
        DrugDealerDefinitionData = definitions.FirstOrDefault();
        if (DrugDealerDefinitionData is null)
            Log.Error("DrugDealerManager.Init: DrugDealerDefinitionData is empty!");
        DealerWeightsCalculator = m_container.Create<DrugDealerWeightsCalculator>();
    }

    public void CreateDeals()
    {
        if (CreateDrugDealerItems() is { Count: > 0 } deals)
            m_persistence.SetDrugDealerDeals(deals);
    }

    /// <summary>New boxes from a position to the market's end; none if there is nothing to sell.</summary>
    public List<DrugDealerDeal> CreateDrugDealerItems(int from = 0) => BuildDealerDeals(from, SlotsAmount - from);

    /// <summary>Refills the saved boxes in place.</summary>
    public void ReplaceDrugDealerItems()
    {
        var saved = m_persistence.DrugDealerDeals;
        foreach (var (box, fresh) in saved.Zip(BuildDealerDeals(0, saved.Count)))
            box.ReplaceDeal(fresh.Reward, fresh.Requirement, fresh.Item, hasBought: false);
    }

    public void FinishDealerDeal(DrugDealerDeal drugDealerDeal) => m_persistence.SetDealBought(drugDealerDeal, true);

    public int GetSlotPrice() =>
        DrugDealerDefinitionData?.NewBoxPricesValues is [_, ..] prices
            ? prices[Math.Min(m_persistence.BoughtSlots, prices.Count - 1)]
            : 0;

    public int GetItemIdToBuySlot() => (int)ItemID.Hard_Currency;

    /// <summary>A slot whose box cannot be built stays counted, and is filled at a later start.</summary>
    public void AddNewSlot()
    {
        m_persistence.AddBouthSlot();
        if (CreateSingleDealerItem(m_persistence.DrugDealerDeals.Count) is { } deal)
            m_persistence.AddNewSlot(deal);
        else
            Log.Error("DrugDealerManager.AddNewSlot: The single deal cannot be created.");
    }

    public DrugDealerDeal? CreateSingleDealerItem(int index)
    {
        if (DrugDealerParams.Count > 0)
            return BuildDealerDeals(index, 1).FirstOrDefault();
        if (m_persistence.DrugDealerDeals.Count == 0)
        {
            Log.Error("DrugDealerManager.CreateSingleDealerItem: failed to give a deal");
            return null;
        }
        Log.Error("DrugDealerManager.CreateSingleDealerItem: failed to give a deal returned a random existing deal.");
        var model = Rng.Pick(m_persistence.DrugDealerDeals);
        return m_dealFactory.Create(model.Item, model.Reward.Quantity, model.Requirement.Quantity, index);
    }

    public DrugDealerDeal CreateSpecificDealerItem(IItem item, int quantity, bool isFree, int index) =>
        m_dealFactory.Create(item, quantity, isFree ? 0 : SetMarketItemPrice(item, quantity), index);

    /// <summary>Draws how many of an item a box holds.</summary>
    public int SetItemQuantity(IItem item)
    {
        if (DrugDealerDefinitionData?.ProductRangeAmount is not [var least, ..] range || item.DealerMaxAmount < 2)
            return 1;
        var most = range.Count > 1 ? range[1] : least;
        var drawn = Rng.Range(least / 100f * item.DealerMaxAmount, most / 100f * item.DealerMaxAmount);
        return Math.Max(1, (int)MathF.Round(drawn));
    }

    public int SetMarketItemPrice(IItem item, int quantity)
    {
        var markup = DrugDealerDefinitionData?.ProductsPriceMultiplier ?? 0;
        return (int)MathF.Round(item.BasePrice * quantity * (markup / 100f + 1));
    }

    private List<DrugDealerDeal> BuildDealerDeals(int from, int count)
    {
        List<DrugDealerDeal> deals = [];
        if (count <= 0 || DrugDealerDefinitionData is null)
            return deals;
        DealerWeightsCalculator.SetAvailabeItemsAndProbability();
        while (deals.Count < count && DealerWeightsCalculator.GetRandomAvalilabeItemByProbability() is { } item)
            deals.Add(CreateSpecificDealerItem(item, SetItemQuantity(item), isFree: false, from + deals.Count));
        return deals;
    }
}
