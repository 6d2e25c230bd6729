using Solmira.Common.Platform.Billing;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Purchases;

internal enum IAPProductType
{
    CONSUMABLE,
    NON_CONSUMABLE,
    SUBSCRIPTION,
}

/// <summary>The only one who talks to the platform's store. It notes each step of a purchase in the save.</summary>
internal sealed partial class IAPManager : IIAPManager, IIAPInitializer, IStoreListener
{
    [Inject]
    private readonly ChainOfferManager m_chainOfferManager = null!;

    [Inject]
    private readonly IStoreBilling m_billing = null!;

    [Inject]
    private readonly IAPService m_service = null!;

    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private IStoreController? m_storeController;

    public bool IsInitialized => m_storeController is not null;
    public bool HasPurchaseInProgress { get; private set; }

    public void Initialize(
        IReadOnlyList<IAPStoreProduct> storeProducts,
        IReadOnlyList<IAPSpecialOfferData> specialOffers,
        IReadOnlyList<PiggyBankData> piggyBankDatas,
        IReadOnlyList<IAPRequirement> iapRequirements
    )
    {
        if (IsInitialized)
            throw new InvalidOperationException("[IAPManager][Initialize] has already been initialized.");
        (AllProducts, AllSpecialOffers) = (storeProducts, specialOffers);
        (AllPiggyBankDatas, AllIAPRequirements) = (piggyBankDatas, iapRequirements);
        IProduct[] all = [.. iapRequirements, .. storeProducts, .. specialOffers, .. piggyBankDatas];
        m_billing.Initialize(this, [.. all.Where(IsSold).Select(product => DefinitionOf(product.IAPData!))]);
    }

    public void OnInitialized(IStoreController controller) => m_storeController = controller;

    public void OnInitializeFailed(string reason) => Log.Error($"[IAPManager][OnInitializeFailed] {reason}");

    public void BuyProduct(IProduct product, CurrentPurchaseType currentPurchaseType)
    {
        var store = RequireStore(nameof(BuyProduct));
        if (!IsSold(product))
            throw new InvalidOperationException("Inapp not found Exception");
        if (HasPurchaseInProgress)
            throw new InvalidOperationException("One purchase is still in progress.");
        var storeId = product.IAPData!.GetStoreID();
        Log.Info($"[IAPManager][BuyProduct] Buying {storeId}");
        HasPurchaseInProgress = true;
        m_persistence.SetPurchaseStepIdentify(PurchaseStepIdentify.StartPurchase);
        m_persistence.SetProductId(product.UniqueKey is "" ? storeId : product.UniqueKey, currentPurchaseType);

        // Should the game end once the player has paid, the next start must know what for.
        m_saver.ExecuteLocalSaveLogic(nameof(BuyProduct), force: true);
        store.InitiatePurchase(storeId, TitleOf(product));
    }

    public void ProcessPurchase(BillingProduct product)
    {
        m_persistence.RecallPurchase();
        var step = m_persistence.PurchaseStepIdentify;
        Log.Info($"[IAPManager][ProcessPurchase] step is: {step}");
        HasPurchaseInProgress = false;
        if (
            step is PurchaseStepIdentify.StartPurchase or PurchaseStepIdentify.PurchaseFinished
            && IsForSavedPurchase(product)
        )
            m_persistence.SetPurchaseStepIdentify(PurchaseStepIdentify.StoreValidated);
        m_signalBus.Fire(new OnProductBoughtSignal(product));
    }

    public void OnPurchaseFailed(BillingProduct product, BillingFailure reason)
    {
        if (reason != BillingFailure.UserCancelled)
            m_announcer.Refuse("floating_text.purchase_failed");
        Log.Warning(
            $"[IAPManager][OnPurchaseFailed] Messages: Tried to buy product with id '{product.StoreId}' but failed with reason '{reason}'!"
        );
        HasPurchaseInProgress = false;
        m_persistence.EndPurchase(PurchaseStepIdentify.PurchaseFinished);
        m_signalBus.Fire(new OnProductPurchaseFailedSignal(product, reason));
    }

    public void ConfirmPendingPurchase(BillingProduct? product)
    {
        if (product is null)
            Log.Error("[IAPManager][ConfirmPendingPurchase] product is null");
        else
        {
            RequireStore(nameof(ConfirmPendingPurchase)).ConfirmPendingPurchase(product);
            m_persistence.SetPurchaseStepIdentify(PurchaseStepIdentify.PurchaseFinished);

            // A listener that throws must not keep the grant from being saved with its confirmation.
            Log.Guard(product, AnnounceSuccess);
        }
        m_persistence.EndPurchase(PurchaseStepIdentify.None);
    }

    // All that is sold is used up, so there is nothing to bring back.
    public void RestorePurchases()
    {
        RequireStore(nameof(RestorePurchases));
        m_signalBus.Fire(new OnPurchasesRestoredSignal(Success: true));
    }

    /// <summary>
    /// The offers share their products, but each has a name in the shop or on its own screen. Of money, and of a chain's
    /// step, it says what comes and how much.
    /// </summary>
    private string TitleOf(IProduct product) =>
        product switch
        {
            IAPSpecialOfferData { Key: var key } => m_i18N.GetOrDefault(
                $"screen.iap.title.{key}",
                m_i18N.GetOrDefault($"screen.special_offer.title.{key}", "")
            ),
            IAPRequirement { Target: IAPRequirement.TargetType.ChainOffer } step => m_service.NameAmountIn(
                m_chainOfferManager.GetChainOfferStepData(step.UniqueKey)?.Rewards.FirstOrDefault()
            ),
            _ => m_service.NameAmountIn(product),
        };

    private static BillingDefinition DefinitionOf(IAPData data) =>
        new(data.GetStoreID(), KindOf(IAPProductType.CONSUMABLE), (decimal)data.Cost);

    private static BillingKind KindOf(IAPProductType type) =>
        type switch
        {
            IAPProductType.CONSUMABLE => BillingKind.Consumable,
            IAPProductType.NON_CONSUMABLE => BillingKind.NonConsumable,
            IAPProductType.SUBSCRIPTION => BillingKind.Subscription,
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        };

    private IStoreController RequireStore(string operation) =>
        m_storeController
        ?? throw new InvalidOperationException($"[IAPManager][{operation}] has not been initialized.");

    private void AnnounceSuccess(BillingProduct bought)
    {
        var product = m_service.CurrentProduct;
        if (SuccessOf(bought, product) is not { } signal)
            return;
        m_signalBus.Fire(
            signal with
            {
                RewardGroup = (product as IAPSpecialOfferData)?.Key ?? m_persistence.UniqueKey,
                IapDataAnalyticsCost = product!.IAPData!.Cost,
            }
        );
        if (product is IAPSpecialOfferData offer)
            m_service.OnSpecialOfferFinished(offer.ID);
        else if (product is PiggyBankData bank)
            m_service.OnPiggyBankFinished(bank.ID);
    }

    private OnProductPurchaseSuccessSignal? SuccessOf(BillingProduct bought, IProduct? product)
    {
        var gems = m_persistence.PiggyBankHardCurrencyAmount;
        return product switch
        {
            IAPStoreProduct { ItemRewardID: var key } card => new(
                bought,
                [m_service.RewardOf(card)],
                key,
                card.StoreGroup,
                key.ToLowerInvariant()
            )
            {
                RewardQuantity = card.ItemRewardQuantity,
                WasDouble = card.IsDoubleReward,
                IsHardCurrency = true,
            },
            IAPSpecialOfferData offer => new(
                bought,
                offer.Rewards,
                offer.RewardGroup,
                "special_offers",
                "special_offer"
            ),
            PiggyBankData => new(
                bought,
                [new ItemReward((int)ItemID.Hard_Currency, gems)],
                "hard_currency",
                "piggy_bank",
                "piggy_bank"
            )
            {
                RewardQuantity = gems,
            },
            IAPRequirement { Target: IAPRequirement.TargetType.ChainOffer } step => new(
                bought,
                m_chainOfferManager.GetChainOfferStepData(step.UniqueKey)?.Rewards ?? [],
                step.UniqueKey,
                "chain_offer",
                "iap_requirement"
            ),
            IAPRequirement other => new(bought, [], other.UniqueKey, "none", "iap_requirement"),
            _ => null,
        };
    }
}
