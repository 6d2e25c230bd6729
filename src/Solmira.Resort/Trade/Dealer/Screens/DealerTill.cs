using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;

namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>What buying a box and buying an offer have in common.</summary>
internal sealed class DealerTill(
    StorageManager storageManager,
    IItemManager itemManager,
    ScreenManager screenManager,
    BuyMissingItemScreenController.Factory missingItems,
    Announcer announcer,
    I18N i18N
)
{
    /// <summary>Tells the player if there is no room, and offers missing coins.</summary>
    /// <param name="retry">Runs once those are bought.</param>
    public bool CanBuy(ItemReward goods, ItemRequirement price, Action retry)
    {
        if (storageManager.HasCapacity(goods.ItemId, goods.Quantity))
            return HasEnoughCurrency(price, retry);
        announcer.Refuse("floating_text.storage_full");
        return false;
    }

    public void Take(ItemRequirement price) =>
        storageManager.RemoveItem(
            price.ItemId,
            price.Quantity,
            ActionType.DrugDealerDeal,
            AnalyticsOrigin.DrugDealerDeal
        );

    public string TextOf(ItemRequirement price) => price.Quantity == 0 ? i18N.Get("word.free") : $"{price.Quantity:N0}";

    public string CurrencyOf(ItemRequirement price) => itemManager.GetItem(price.ItemId).Key;

    /// <summary>How full the storage of a kind is, in percent.</summary>
    public float Filled(ItemType type) =>
        100f * storageManager.GetTotalByType(type) / Math.Max(1, storageManager.GetStorageCapacity(type));

    private bool HasEnoughCurrency(ItemRequirement price, Action retry)
    {
        if (storageManager.GetItemAmount(price.ItemId) >= price.Quantity)
            return true;
        if (!screenManager.IsShown<BuyMissingItemScreen>())
            missingItems.Offer([price], retry, ActionType.NewFactorySlot);
        return false;
    }
}
