using System.Globalization;
using Solmira.Common.Platform.Billing;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Resort.Shop.Purchases;

// What is on sale, and for how much.
internal sealed partial class IAPManager
{
    private const string NO_PRICE = "-";

    // The game carries none of the system's cultures.
    private static readonly Dictionary<string, CultureInfo> s_currencyCultures = new()
    {
        ["USD"] = CultureWith("$"),
        ["EUR"] = CultureWith("€"),
        ["GBP"] = CultureWith("£"),
    };

    public IReadOnlyList<IAPStoreProduct> AllProducts { get; private set; } = [];
    public IReadOnlyList<IAPSpecialOfferData> AllSpecialOffers { get; private set; } = [];
    public IReadOnlyList<PiggyBankData> AllPiggyBankDatas { get; private set; } = [];
    public IReadOnlyList<IAPRequirement> AllIAPRequirements { get; private set; } = [];
    public IReadOnlyList<IAPStoreProduct> InappProducts => [.. AllProducts.Where(IsSold)];
    public IReadOnlyList<IAPRequirement> IAPRequirements => [.. AllIAPRequirements.Where(IsSold)];
    public IReadOnlyList<IAPSpecialOfferData> SpecialOffersPopUp =>
        [.. AllSpecialOffers.Where(offer => offer.IsPopUp && IsSold(offer))];
    public bool HasTimedProducts => AllProducts.Any(product => product.RefreshTimeSeconds > 0);

    public static bool IsSold(IProduct? product) => product?.IAPData is { GoogleID.Length: > 0 };

    public string FetchPrice(IAPData iapData)
    {
        ArgumentNullException.ThrowIfNull(iapData);
        return m_storeController?.FindProduct(iapData.GetStoreID())?.LocalizedPriceString ?? NO_PRICE;
    }

    public string? FetchFullPrice(IAPSpecialOfferData offer)
    {
        if (
            offer is not { Discount: > 0 and < 100, IAPData: { } data }
            || m_storeController?.FindProduct(data.GetStoreID()) is not { } product
        )
            return null;
        var price = offer.GetPriceWithDiscountSum(product.LocalizedPrice);
        return GetCultureInfoFromISOCurrencyCode(product.IsoCurrencyCode) is { } culture
            ? price.ToString("C", culture)
            : $"{product.IsoCurrencyCode}{price:0.##}";
    }

    public CultureInfo? GetCultureInfoFromISOCurrencyCode(string code) => s_currencyCultures.GetValueOrDefault(code);

    public BillingProduct? GetProductWithId(string id) =>
        Found(
            m_storeController?.FindProduct(id),
            "[IAPManager][GetProductWithId] "
                + (IsInitialized ? $"Product not found for {id}" : $"m_storeController is null / productId {id}")
        );

    public IProduct? GetIProductByUniqueID(string uniqueID, CurrentPurchaseType purchaseType) =>
        purchaseType == CurrentPurchaseType.None
            ? null
            : Found(FindByKey(uniqueID, purchaseType), NotFound(purchaseType, "UniqueID", uniqueID));

    public IProduct? GetIProductByID(string productID, CurrentPurchaseType purchaseType) =>
        purchaseType == CurrentPurchaseType.None
            ? null
            : Found(
                OnSale(purchaseType).FirstOrDefault(product => product.IAPData?.GetStoreID() == productID),
                NotFound(purchaseType, "ID", productID)
            );

    public IAPSpecialOfferData? GetIAPSpecialOfferDataByID(int id) =>
        Found(AllSpecialOffers.FirstOrDefault(offer => offer.ID == id), $"Special Offer Data not found by ID: {id}");

    public PiggyBankData? GetPiggyBankDataByID(int id) =>
        Found(AllPiggyBankDatas.FirstOrDefault(bank => bank.ID == id), $"Piggy Bank Data not found by ID: {id}");

    public IAPRequirement? GetIAPRequirement(string key) =>
        Found(
            AllIAPRequirements.FirstOrDefault(price => price.UniqueKey == key),
            $"IAP Requirement not found by key: {key}"
        );

    /// <summary>False when nothing is being bought, or something that has another store id.</summary>
    public bool IsForSavedPurchase(BillingProduct delivered)
    {
        var (key, kind) = (m_persistence.UniqueKey, m_persistence.CurrentPurchaseType);
        var saved = m_service.CurrentProduct ?? FindByKey(key, kind);
        return kind != CurrentPurchaseType.None
            && key != ""
            && (saved?.IAPData is not { } data || data.GetStoreID() == delivered.StoreId);
    }

    private static CultureInfo CultureWith(string currencySymbol)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.CurrencySymbol = currencySymbol;
        return CultureInfo.ReadOnly(culture);
    }

    private static T? Found<T>(T? found, string error)
        where T : class
    {
        if (found is null)
            Log.Error(error);
        return found;
    }

    private static string NotFound(CurrentPurchaseType kind, string by, string key) =>
        kind switch
        {
            CurrentPurchaseType.StoreProduct => "[IAPManager][GetProductByID]",
            CurrentPurchaseType.SpecialOffer when by == "ID" => "[IAPManager][GetIAPSpecialOfferProductByID]",
            CurrentPurchaseType.SpecialOffer => "[IAPManager][GetIAPSpecialOfferByUniqueID]",
            _ => $"[IAPManager.GetIProductBy{by}]:",
        } + $" inapp not found: {key}";

    private IProduct? FindByKey(string key, CurrentPurchaseType kind) =>
        OnSale(kind).FirstOrDefault(product => product.UniqueKey == key);

    private IEnumerable<IProduct> OnSale(CurrentPurchaseType kind) =>
        kind switch
        {
            CurrentPurchaseType.StoreProduct => InappProducts.Where(card => m_service.IsActiveStore(card.Store)),
            CurrentPurchaseType.SpecialOffer => AllSpecialOffers.Where(offer =>
                m_service.IsActiveSpecialOfferStore(offer.Store)
            ),
            CurrentPurchaseType.PiggyBank => AllPiggyBankDatas.Where(bank =>
                m_service.IsActivePiggyBankStore(bank.Store)
            ),
            CurrentPurchaseType.IAPRequirement => AllIAPRequirements.Where(price =>
                m_service.IsIAPRequirementStoreActive(price.Target, price.Store)
            ),
            _ => [],
        };
}
