namespace Solmira.Common.Platform.Billing;

/// <summary>A store that sells for real money. It answers its listener in a later frame, never inside a call.</summary>
internal interface IStoreBilling
{
    void Initialize(IStoreListener listener, IReadOnlyList<BillingDefinition> products);
}

/// <summary>The store once it has started.</summary>
internal interface IStoreController
{
    BillingProduct? FindProduct(string storeId);

    /// <param name="title">What the game calls the offer, if several share the product; empty for the store's own title.</param>
    void InitiatePurchase(string storeId, string title = "");

    /// <summary>Closes a transaction. What it bought must be saved in the same frame.</summary>
    void ConfirmPendingPurchase(BillingProduct product);
}

internal interface IStoreListener
{
    void OnInitialized(IStoreController controller);

    void OnInitializeFailed(string reason);

    /// <summary>A purchase is paid. It stays pending, and comes again at every start, until it is confirmed.</summary>
    void ProcessPurchase(BillingProduct product);

    void OnPurchaseFailed(BillingProduct product, BillingFailure reason);
}

internal enum BillingFailure
{
    UserCancelled,
    Declined,
}

internal enum BillingKind
{
    Consumable,
    NonConsumable,
    Subscription,
}

internal sealed record BillingDefinition(string StoreId, BillingKind Kind, decimal ListPrice);

/// <summary>A product as the store knows it. One that has been bought has a transaction and a receipt.</summary>
internal sealed record BillingProduct(
    string StoreId,
    string LocalizedTitle,
    decimal LocalizedPrice,
    string LocalizedPriceString,
    string IsoCurrencyCode
)
{
    public string TransactionId { get; init; } = "";
    public string Receipt { get; init; } = "";
}
