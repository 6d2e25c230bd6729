using Newtonsoft.Json;
using Solmira.Engine.Storage;

namespace Solmira.Common.Platform.Billing;

/// <summary>A pretend store: it asks in a dialog, takes pocket money alone, and keeps its open transactions on the device.</summary>
internal sealed class LocalStoreBilling(ScreenManager screenManager, I18N i18N, PocketMoney pocketMoney)
    : IStoreBilling,
        IStoreController,
        IOnLoadComplete
{
    /// <summary>While this preference is set the store does not start, which lets a tester see the game without one.</summary>
    public const string OUT_OF_ORDER_KEY = "billing_out_of_order";

    // Among the preferences, so that a confirmation and the save of its grant reach the disk in one write. Outside the
    // game's index, so that it outlives a wipe.
    private const string PENDING_KEY = "billing_pending_transactions";
    private const string CURRENCY = "USD";

    private readonly Dictionary<string, BillingProduct> m_products = [];
    private IStoreListener? m_listener;

    /// <summary>Paid and not confirmed, the newest first: an older one may have been given up.</summary>
    public static IReadOnlyList<(string StoreId, string TransactionId)> Pending
    {
        get =>
            [
                .. Preferences
                    .Current.GetString(PENDING_KEY)
                    .Split('\n')
                    .Select(line => line.Split(' ', 2))
                    .Where(words => words.Length == 2)
                    .Select(words => (words[1], words[0])),
            ];
        private set =>
            Preferences.Current.SetString(
                PENDING_KEY,
                string.Join('\n', value.Select(open => $"{open.TransactionId} {open.StoreId}"))
            );
    }

    public void Initialize(IStoreListener listener, IReadOnlyList<BillingDefinition> products)
    {
        if (FennickPlayerPrefs.GetBool(OUT_OF_ORDER_KEY))
        {
            Coroutiner.WaitOneFrame(() => listener.OnInitializeFailed("The store is out of order."));
            return;
        }
        m_listener = listener;
        foreach (var (id, _, price) in products)
            m_products[id] = new(id, i18N.GetOrDefault($"billing.product.{id}", id), price, $"${price:0.00}", CURRENCY);
        Coroutiner.WaitOneFrame(() => listener.OnInitialized(this));
    }

    // No sooner, because nothing that is granted while a scene loads can be saved.
    public void OnLoadComplete() => Coroutiner.WaitOneFrame(DeliverPending);

    public BillingProduct? FindProduct(string storeId) => m_products.GetValueOrDefault(storeId);

    public void InitiatePurchase(string storeId, string title = "")
    {
        var product = m_products[storeId];
        screenManager
            .GetScreen<PretendStoreScreen>()
            .Show(new(product, title, pocketMoney, failure => Answer(product, failure)));
    }

    public void ConfirmPendingPurchase(BillingProduct product) =>
        Pending = [.. Pending.Where(open => open.TransactionId != product.TransactionId)];

    private static BillingProduct Bought(BillingProduct product, string transactionId)
    {
        var order = JsonConvert.SerializeObject(new { orderId = $"GPA.{transactionId}", productId = product.StoreId });
        return product with
        {
            TransactionId = transactionId,
            Receipt = JsonConvert.SerializeObject(new { store = "pretend", order }),
        };
    }

    private void Answer(BillingProduct product, BillingFailure? failure)
    {
        if (failure is { } reason)
        {
            Coroutiner.WaitOneFrame(() => m_listener!.OnPurchaseFailed(product, reason));
            return;
        }
        pocketMoney.Pay(product);
        var transactionId = Guid.NewGuid().ToString();
        Pending = [(product.StoreId, transactionId), .. Pending];
        Coroutiner.WaitOneFrame(() => m_listener!.ProcessPurchase(Bought(product, transactionId)));
    }

    private void DeliverPending()
    {
        foreach (var (storeId, transactionId) in Pending)
            if (FindProduct(storeId) is { } product)
                m_listener!.ProcessPurchase(Bought(product, transactionId));
    }
}
