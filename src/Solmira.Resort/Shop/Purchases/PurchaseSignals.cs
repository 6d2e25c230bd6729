using Solmira.Common.Platform.Billing;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>The store has been paid. Nothing is granted yet.</summary>
internal sealed record OnProductBoughtSignal(BillingProduct Product);

internal sealed record OnPurchasesRestoredSignal(bool Success);

internal sealed record OnFreeProductCollectedSignal(int ID, int RewardId, int RewardQuantity, string StoreGroup);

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
