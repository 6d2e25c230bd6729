namespace Solmira.Resort.Trade.Dealer;

internal enum DrugDealerActions
{
    BUY_ITEM,
    BUY_SLOT,
    SPEED_UP,
    CONTRACT_DEALER,
    BUY_FROM_DEALER,
}

/// <summary>Something that the player has paid the dealer for.</summary>
internal abstract record DealerActionSignal(
    DrugDealerActions ActionName,
    string CurrencySpent,
    int CurrencySpentQuantity
);

/// <param name="BudsCapacity">How full the warehouse is, in percent.</param>
/// <param name="ProductsCapacity">How full the shed is, in percent.</param>
internal sealed record OnPlayerBuyItemFromDrugDealerMarketSignal(
    string CurrencySpent,
    int CurrencySpentQuantity,
    string ProductId,
    int ProductQuantity,
    float BudsCapacity,
    float ProductsCapacity,
    bool IsSpecialOffer = false
) : DealerActionSignal(DrugDealerActions.BUY_ITEM, CurrencySpent, CurrencySpentQuantity);

/// <param name="SlotsAmount">The boxes after the purchase.</param>
internal sealed record OnPlayerBuySlotOnDrugDealerMarketSignal(
    string CurrencySpent,
    int CurrencySpentQuantity,
    int SlotsAmount
) : DealerActionSignal(DrugDealerActions.BUY_SLOT, CurrencySpent, CurrencySpentQuantity);

internal sealed record OnPlayerSpeedUpDrugDealerSignal(
    string CurrencySpent,
    int CurrencySpentQuantity,
    int RefreshTimeRemain
) : DealerActionSignal(DrugDealerActions.SPEED_UP, CurrencySpent, CurrencySpentQuantity);

/// <param name="HiringTime">In seconds; -1 for a single contract.</param>
internal sealed record OnPlayerHireDrugDealerSignal(
    string CurrencySpent,
    int CurrencySpentQuantity,
    int CouponsInStorage,
    float ContractDiscount,
    int HiringTime
) : DealerActionSignal(DrugDealerActions.CONTRACT_DEALER, CurrencySpent, CurrencySpentQuantity);

/// <param name="HiringTime">In seconds; 0 for a single contract.</param>
/// <param name="TypeOfContractOffers">Which of the offers was bought, from 1.</param>
internal sealed record OnPlayerbuyItemFromDealerContractSignal(
    string CurrencySpent,
    int CurrencySpentQuantity,
    string ProductId,
    bool IsTutorial,
    int ProductQuantity,
    float BudsCapacity,
    float ProductsCapacity,
    int HiringTime,
    int TypeOfContractOffers,
    int ContractTimeRemaining
) : DealerActionSignal(DrugDealerActions.BUY_FROM_DEALER, CurrencySpent, CurrencySpentQuantity);

internal sealed record OnPlayerClicksSearchButtonOnDrugDealerSignal;

internal sealed record OnPlayerSelectItemToFetch;
