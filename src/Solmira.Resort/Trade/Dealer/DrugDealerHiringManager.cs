using Solmira.Common.Tutorial;

namespace Solmira.Resort.Trade.Dealer;

/// <summary>What a hired dealer can be sent for, and what she then offers.</summary>
internal sealed class DrugDealerHiringManager
{
    [Inject]
    private readonly DrugDealerManager m_manager = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly DrugDealerFetchItems.Factory m_offerFactory = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private readonly List<ItemType> m_itemTypes = [];

    private DrugDealerDefinitionData Definition => m_manager.DrugDealerDefinitionData ?? new();

    public static void SetAvaliableTypes(List<ItemType> types, string name)
    {
        if (Enum.TryParse<ItemType>(name, ignoreCase: true, out var type))
            types.Add(type);
        else
            Log.Error($"DrugDealerHiringManager.SetAvaliableTypes: Item not found or not expected, item name: {name} ");
    }

    /// <summary>Unlike a box, an offer has no markup.</summary>
    public static int SetFetchedtItemPrice(IItem item, int quantity) => (int)MathF.Round(item.BasePrice * quantity);

    public List<IItem> GetHiringItems()
    {
        var types = GetItemTypes();
        var available = m_manager.DealerWeightsCalculator.GetAvaliableItems(withoutEvent: false);
        return [.. available.Where(item => types.Contains(item.ItemType))];
    }

    public List<ItemType> GetItemTypes()
    {
        if (m_itemTypes.Count == 0)
            Definition.HiringItemTypes.ForEach(name => SetAvaliableTypes(m_itemTypes, name));
        return m_itemTypes;
    }

    public List<DrugDealerFetchItems> FetchItems(IItem item) =>
        [.. Definition.HiringProductPercentegeValues.Select((percent, index) => Offer(item, percent, index + 1))];

    /// <summary>Starts her break.</summary>
    public void ReplaceBreakTime() =>
        m_persistence.SetHiringBreakTime(
            m_timeManager.UtcNow.AddSeconds(
                m_manager.ShouldOverrideBreakTime ? m_manager.OverrideBreakTime : Definition.HiringBreakTime
            )
        );

    private DrugDealerFetchItems Offer(IItem item, int percent, int contractIndex)
    {
        var quantity = Math.Max(1, (int)MathF.Round(percent / 100f * item.DealerMaxAmount));
        var price = m_tutorialManager.IsTutorialActive() ? 0 : SetFetchedtItemPrice(item, quantity);
        return m_offerFactory.Create(item, quantity, price, contractIndex);
    }
}
