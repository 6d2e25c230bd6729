using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Economy.MissingItems;

/// <param name="Requirements">The whole cost; what the player has of it is left out of the offer.</param>
/// <param name="Callback">Runs after a purchase, to try the action again.</param>
/// <param name="ActionType">What the player was doing.</param>
internal sealed record BuyMissingItemData(
    IReadOnlyList<Requirement> Requirements,
    Action? Callback,
    ActionType ActionType
);

/// <param name="Price">In gems, for the whole quantity.</param>
internal sealed record PriceAndQuantity(int Price, int Quantity);

/// <summary>Works out what the player lacks of a cost, and sells it for gems.</summary>
internal sealed class BuyMissingItemScreenController(
    BuyMissingItemData data,
    IRequirementService requirementService,
    IItemManager itemManager,
    StorageManager storageManager
) : IScreenController
{
    private const int GEMS = (int)ItemID.Hard_Currency;

    public ActionType ActionType => data.ActionType;
    public Action? Callback => data.Callback;
    public OrderedDictionary<IItem, PriceAndQuantity> ItemsQuantities { get; } = [];
    public int TotalValue => ItemsQuantities.Values.Sum(missing => missing.Price);

    /// <summary>Also true when nothing is missing.</summary>
    public bool LacksOnlyGems => ItemsQuantities.Keys.All(item => item.Id == GEMS);

    /// <summary>The gems that the cost itself names must be left over.</summary>
    public bool CanAfford =>
        storageManager.GetItemAmount(GEMS)
        >= TotalValue + data.Requirements.SummedItems().Where(cost => cost.ItemId == GEMS).Sum(cost => cost.Quantity);

    public void CalculateTotalCost()
    {
        ItemsQuantities.Clear();
        foreach (var cost in data.Requirements.SummedItems().Where(cost => !requirementService.CanConsume(cost)))
        {
            var item = itemManager.GetItem(cost.ItemId);
            var missing = cost.Quantity - storageManager.GetItemAmount(item.Id);

            // Most pieces cost a fraction of a gem, and the noise of its last digits must not cost a whole one.
            var price = MathF.Round(item.MissingCostHardCurrency * missing, 2);
            ItemsQuantities[item] = new((int)MathF.Ceiling(price), missing);
        }
    }

    public void Purchase()
    {
        const AnalyticsOrigin ORIGIN = AnalyticsOrigin.BuyMissingItem;
        foreach (var (item, (price, quantity)) in ItemsQuantities)
        {
            storageManager.RemoveHardCurrency(price, ActionType, ORIGIN, $"Item Key: {item.Key}");
            storageManager.AddItem(item, quantity, ActionType, ORIGIN);
        }
    }

    public sealed class Factory : TavishFactory<BuyMissingItemData, BuyMissingItemScreenController>
    {
        /// <summary>In gems; 0 when nothing is missing.</summary>
        public int PriceOf(IReadOnlyList<Requirement> requirements)
        {
            var offer = Create(new BuyMissingItemData(requirements, null, ActionType.None));
            offer.CalculateTotalCost();
            return offer.TotalValue;
        }

        /// <summary>Opens the screen with an offer of what is missing.</summary>
        public void Offer(IReadOnlyList<Requirement> requirements, Action? callback, ActionType actionType) =>
            Container
                .Resolve<ScreenManager>()
                .GetScreen<BuyMissingItemScreen>()
                .Show(Create(new BuyMissingItemData(requirements, callback, actionType)));
    }
}
