using Corvane.SDK;
using Solmira.Common.Platform.Billing;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>Which of the store's packs are doubled at their first purchase.</summary>
internal enum FirstPurchaseBonusType
{
    FIRST_PACKAGE,
    ALL_PACKAGES,
    DISABLED,
}

/// <summary>
/// Runs a purchase: the store is paid, the backend saves it, the player gets it, and only then is the store's
/// transaction closed. One that was cut short goes on when the store delivers it again, at the next start.
/// </summary>
internal sealed partial class IAPService
{
    private const string SECTION = "General";
    private const string DEFAULT_STORE = "iap_store_01";

    [Inject]
    private readonly IAPManager m_manager = null!;

    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    [Inject]
    private readonly PlayerPersistenceManager m_persistenceManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    /// <summary>The transaction of the current product, once that is paid.</summary>
    private BillingProduct? m_paid;

    public IProduct? CurrentProduct { get; private set; }
    public FirstPurchaseBonusType BonusOfferType { get; private set; } = FirstPurchaseBonusType.DISABLED;

    public void Initialize(
        IReadOnlyList<IAPStoreProduct> storeProducts,
        IReadOnlyList<IAPSpecialOfferData> specialOffers,
        IReadOnlyList<PiggyBankData> piggyBankDatas,
        IReadOnlyList<IAPRequirement> iapRequirements
    )
    {
        m_signalBus.Subscribe<OnProductBoughtSignal>(OnPurchaseSuccess);
        m_signalBus.Subscribe<OnProductPurchaseFailedSignal>(ForgetProduct);
        m_signalBus.Subscribe<OnFreeProductCollectedSignal>(UpdateNotifications);
        BonusOfferType = ReadBonusType();
        m_manager.Initialize(storeProducts, specialOffers, piggyBankDatas, iapRequirements);
    }

    public bool IsActiveStore(string store) => IsActive("iap_store", store);

    public bool IsActiveSpecialOfferStore(string store) => IsActive("iap_special_offers_store", store);

    public bool IsActivePiggyBankStore(string store) => IsActive("iap_piggy_bank_store", store);

    public bool IsChainOfferStoreActive(string store) => IsActive("iap_chain_offer_store", store);

    public bool IsIAPRequirementStoreActive(IAPRequirement.TargetType target, string store) =>
        target == IAPRequirement.TargetType.ChainOffer && IsChainOfferStoreActive(store);

    /// <summary>While an earlier purchase is paid and not granted, that one is tried again instead.</summary>
    public void Buy(IProduct product)
    {
        if (!m_manager.IsInitialized || !IAPManager.IsSold(product))
            m_announcer.Refuse("screen.shopping.store_unavailable");
        else if (m_manager.HasPurchaseInProgress || m_paid is not null)
        {
            m_announcer.Refuse("screen.shopping.purchase_in_progress");
            CorvanePurchaseSave();
        }
        else
            AskStore(product);
    }

    /// <summary>Gives the running purchase up. Its transaction stays open, and is passed over from now on.</summary>
    public void CancelPurchase()
    {
        ForgetProduct();
        m_persistence.EndPurchase(PurchaseStepIdentify.InvalidPurchase);
    }

    /// <summary>
    /// Not if another device has saved since: what the player sees and buys would not be theirs for long. If the backend does
    /// not answer, the store asks all the same.
    /// </summary>
    private void AskStore(IProduct product)
    {
        var (processing, isOutdated) = (Processing, false);
        processing.Show(m_processingFactory.Create(PROCESSING_SECONDS), onAfterHide: Ask);
        CorvaneSDK.SyncController.Save(CorvaneSDK.Player.Player, [], [], _ => processing.Hide(), OnFailure);

        void OnFailure(CorvaneError error)
        {
            isOutdated = m_persistenceManager.TryOfferRestart(error);
            processing.Hide();
        }

        void Ask()
        {
            if (isOutdated)
                return;
            CurrentProduct = product;
            m_manager.BuyProduct(product, KindOf(product));
        }
    }

    private static CurrentPurchaseType KindOf(IProduct product) =>
        product switch
        {
            IAPStoreProduct => CurrentPurchaseType.StoreProduct,
            IAPSpecialOfferData => CurrentPurchaseType.SpecialOffer,
            PiggyBankData => CurrentPurchaseType.PiggyBank,
            IAPRequirement => CurrentPurchaseType.IAPRequirement,
            _ => CurrentPurchaseType.None,
        };

    private bool IsActive(string setting, string store) => store == m_settings.Get(SECTION, setting, DEFAULT_STORE);

    private FirstPurchaseBonusType ReadBonusType()
    {
        var name = m_settings.Get(SECTION, "iap_package_first_buy_bonus_type", "disabled");
        if (Enum.TryParse<FirstPurchaseBonusType>(name, ignoreCase: true, out var type) && Enum.IsDefined(type))
            return type;
        Log.Error($"[IAPService][Initialize] \"{name}\" is no kind of first-purchase bonus.");
        return FirstPurchaseBonusType.DISABLED;
    }

    private void ForgetProduct() => (CurrentProduct, m_paid) = (null, null);

    private void OnPurchaseSuccess(OnProductBoughtSignal signal)
    {
        if (m_paid is not null || !m_manager.IsForSavedPurchase(signal.Product))
            return;
        CurrentProduct ??= FindSavedProduct(signal.Product.StoreId);
        if (CurrentProduct is null)
        {
            ShowFailure($"There is no IAPStoreProduct with ProductId {signal.Product.StoreId}");
            CancelPurchase();
            return;
        }
        m_paid = signal.Product;
        CorvanePurchaseSave();
    }

    private IProduct? FindSavedProduct(string storeId)
    {
        var (key, kind) = (m_persistence.UniqueKey, m_persistence.CurrentPurchaseType);
        if (m_manager.GetIProductByUniqueID(key, kind) is { IAPData: not null } product)
            return product;
        Log.Warning($"[IAPService][OnPurchaseSuccess] There is no IAPStoreProduct with UniqueKey {key}");
        return m_manager.GetIProductByID(storeId, kind);
    }
}
