using System.Globalization;
using Solmira.Common.Platform.Billing;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>The platform's store, and the catalogue of what it sells. A look-up that fails logs an error.</summary>
internal interface IIAPManager
{
    bool IsInitialized { get; }

    /// <summary>From the start of a purchase until the store has answered.</summary>
    bool HasPurchaseInProgress { get; }
    bool HasTimedProducts { get; }

    /// <summary>The cards that cost real money.</summary>
    IReadOnlyList<IAPStoreProduct> InappProducts { get; }
    IReadOnlyList<IAPStoreProduct> AllProducts { get; }
    IReadOnlyList<IAPSpecialOfferData> AllSpecialOffers { get; }
    IReadOnlyList<PiggyBankData> AllPiggyBankDatas { get; }
    IReadOnlyList<IAPSpecialOfferData> SpecialOffersPopUp { get; }

    /// <summary>For <see cref="IAPService.Buy"/>, which everybody else calls.</summary>
    void BuyProduct(IProduct product, CurrentPurchaseType currentPurchaseType);

    /// <summary>As the store writes it, or "-".</summary>
    string FetchPrice(IAPData iapData);

    /// <summary>The price before an offer's discount, or null if it has none or the store is not ready.</summary>
    string? FetchFullPrice(IAPSpecialOfferData offer);

    void RestorePurchases();

    void ConfirmPendingPurchase(BillingProduct? product);

    BillingProduct? GetProductWithId(string id);

    /// <summary>Among the rows of the active set.</summary>
    IProduct? GetIProductByUniqueID(string uniqueID, CurrentPurchaseType purchaseType);

    /// <summary>By store id, among the rows of the active set.</summary>
    IProduct? GetIProductByID(string productID, CurrentPurchaseType purchaseType);

    IAPSpecialOfferData? GetIAPSpecialOfferDataByID(int id);

    PiggyBankData? GetPiggyBankDataByID(int id);

    CultureInfo? GetCultureInfoFromISOCurrencyCode(string code);
}

internal interface IIAPInitializer
{
    void Initialize(
        IReadOnlyList<IAPStoreProduct> storeProducts,
        IReadOnlyList<IAPSpecialOfferData> specialOffers,
        IReadOnlyList<PiggyBankData> piggyBankDatas,
        IReadOnlyList<IAPRequirement> iapRequirements
    );
}
