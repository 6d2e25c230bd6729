using Newtonsoft.Json;

namespace Solmira.Resort.Trade.Dealer;

[StoredAs("DrugDealerPersistence")]
internal sealed class DrugDealerPersistence : BasePersistable<DrugDealerPersistence>
{
    /// <summary>The <see cref="HiringTimeType"/> of a contract for one errand.</summary>
    public const int SINGLE_CONTRACT = -1;

    private static readonly DateTime s_never = DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);

    [JsonProperty("drug_dealer_deals", NullValueHandling = NullValueHandling.Ignore)]
    private List<DrugDealerDeal> m_drugDealerDeals = [];

    public IReadOnlyList<DrugDealerDeal> DrugDealerDeals => m_drugDealerDeals;

    [JsonProperty("bought_slots")]
    public int BoughtSlots { get; private set; }

    /// <summary>The next restock. The market's clock starts when the player first sees it.</summary>
    [JsonProperty("drug_dealer_deals_end_time")]
    public DateTime DealsEndTime { get; private set; } = s_never;

    public bool HasDealsEndTime => DealsEndTime != s_never;

    /// <summary>The end of the break.</summary>
    [JsonProperty("hiring_break_time")]
    public DateTime HiringBreakTime { get; private set; } = s_never;

    /// <summary>The end of the paid contract.</summary>
    [JsonProperty("hiring_time")]
    public DateTime HiringTime { get; private set; } = s_never;

    /// <summary>The row of the contract that was chosen last.</summary>
    [JsonProperty("hiring_time_Type")]
    public int HiringTimeType { get; private set; }

    /// <summary>What the dealer was sent for, until one of her offers is bought.</summary>
    [JsonProperty("current_dealer_item")]
    public IItem? CurrentDealerItem { get; private set; }

    [JsonProperty("single_contract_active_state")]
    public bool SingleContractActiveState { get; private set; }

    public void SetDrugDealerDeals(List<DrugDealerDeal> deals) => (m_drugDealerDeals, IsDirty) = (deals, true);

    public void AddNewSlot(DrugDealerDeal deal)
    {
        m_drugDealerDeals.Add(deal);
        IsDirty = true;
    }

    public void AddBouthSlot() => (BoughtSlots, IsDirty) = (BoughtSlots + 1, true);

    public void SetDealsEndTime(DateTime end) => (DealsEndTime, IsDirty) = (end, true);

    public void SetHiringBreakTime(DateTime end) => (HiringBreakTime, IsDirty) = (end, true);

    public void SetHiringTime(DateTime end) => (HiringTime, IsDirty) = (end, true);

    public void SetHiringTimeType(int row) => (HiringTimeType, IsDirty) = (row, true);

    public void SetCurrentDealerItem(IItem? item) => (CurrentDealerItem, IsDirty) = (item, true);

    public void SetSingleContractState(bool isActive) => (SingleContractActiveState, IsDirty) = (isActive, true);

    public void SetDealBought(DrugDealerDeal drugDealerDeal, bool hasBought)
    {
        if (m_drugDealerDeals.Find(deal => deal.Index == drugDealerDeal.Index) is not { } saved)
        {
            Log.Error("DrugDealerPersistence.SetDealBought: DrugDealerDeal not found.");
            return;
        }
        saved.SetHasBought(hasBought);
        IsDirty = true;
    }

    /// <summary>Does nothing for a position that has no box.</summary>
    public void SetSpecificDrugDealerDeal(DrugDealerDeal deal, int index)
    {
        if (index >= 0 && index < m_drugDealerDeals.Count)
            (m_drugDealerDeals[index], IsDirty) = (deal, true);
    }
}
