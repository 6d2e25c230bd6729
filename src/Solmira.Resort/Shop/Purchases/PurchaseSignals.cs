using Solmira.Common.Platform.Billing;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>The store has been paid. Nothing is granted yet.</summary>
internal sealed record OnProductBoughtSignal(BillingProduct Product);

internal sealed record OnProductPurchaseFailedSignal(BillingProduct Product, BillingFailure Reason);

/// <summary>A purchase for real money has been granted and confirmed. Its quantities are without any bonus.</summary>
internal sealed record OnProductPurchaseSuccessSignal(
    BillingProduct Product,
    IReadOnlyList<Reward> Rewards,
    string RewardKey,
    string StoreGroup,
    string PurchaseType
)
{
    public string RewardGroup { get; init; } = "";
    public int RewardQuantity { get; init; } = 1;
    public float IapDataAnalyticsCost { get; init; }
    public bool WasDouble { get; init; }

    /// <summary>Set for every card of the store, whatever it sells.</summary>
    public bool IsHardCurrency { get; init; }
}

internal sealed record OnPurchasesRestoredSignal(bool Success);

internal sealed record OnFreeProductCollectedSignal(int ID, int RewardId, int RewardQuantity, string StoreGroup);

/// <summary>A building of the store has been paid for with an item.</summary>
internal sealed class OnBuildingPurchaseSuccessSignal;

internal sealed class OnBuildingPurchaseFailedSignal;

internal sealed record OnIAPRequirementBoughtSignal(IAPRequirement IAPRequirement);

/// <param name="CocurrentOffers">How many offers are running, this one included.</param>
/// <param name="TimeLeft">In seconds; -1 for an offer that has already ended.</param>
internal abstract record SpecialOfferSignal(
    IAPSpecialOfferData Offer,
    int CocurrentOffers,
    bool ServerSide,
    int TimeLeft,
    string ActionName
)
{
    public string SpecialOfferKey => Offer.Key;
    public string RequirementID => Offer.RequirementID;
    public string StoreID => Offer.Store;
    public int Discount => (int)Offer.Discount;
    public int Duration => Offer.DurationInSeconds;
    public string RewardGroup => Offer.RewardGroup;
    public string? GoogleOrAppleID => Offer.IAPData?.GetStoreID();
}

internal sealed record OnSpecialOfferStartedSignal(IAPSpecialOfferData Offer, int CocurrentOffers, bool ServerSide)
    : SpecialOfferSignal(Offer, CocurrentOffers, ServerSide, Offer.DurationInSeconds, "triggered")
{
    public int Id => Offer.ID;
    public bool NeedScreenShow => Offer.IsPopUp;
}

internal sealed record OnSpecialOfferPurchasedSignal(
    IAPSpecialOfferData Offer,
    int CocurrentOffers,
    bool ServerSide,
    int TimeLeft
) : SpecialOfferSignal(Offer, CocurrentOffers, ServerSide, TimeLeft, "purchased");

internal sealed record OnSpecialOfferFinishedSignal(string SpecialOfferKey);
