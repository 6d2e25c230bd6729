using System.Text.RegularExpressions;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using Corvane.SDK;
using Solmira.Common.Hud.Processing;
using Solmira.Common.Platform.Billing;
using Solmira.Common.Services.HelpDesk;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Resort.Shop.Purchases;

// From the payment to the backend's answer. An answer that outlives the scene is ignored: the next one asks again.
internal sealed partial class IAPService : IDisposable
{
    private const string PLATFORM = "android";
    private const int SAVE_ATTEMPTS = 4;
    private const float PROCESSING_SECONDS = 10;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogFactory = null!;

    [Inject]
    private readonly ProcessingScreenController.Factory m_processingFactory = null!;

    [Inject]
    private readonly HelpshiftCustomManager m_helpDesk = null!;

    private bool m_isSaving;
    private bool m_isDisposed;

    private ProcessingScreen Processing => m_screenManager.GetScreen<ProcessingScreen>();
    private GenericScreen Dialog => m_screenManager.GetScreen<GenericScreen>();

    /// <summary>Empty if the receipt has none.</summary>
    public static string GetOrderIDFromReceipt(string receipt) => OrderId().Match(receipt).Groups[1].Value;

    public void Dispose() => m_isDisposed = true;

    [GeneratedRegex(@"orderId.*?(GPA\.[^\\]*)\\", RegexOptions.Singleline)]
    private static partial Regex OrderId();

    private void CorvanePurchaseSave()
    {
        if (m_paid is null || m_isSaving)
            return;
        Processing.Show(m_processingFactory.Create(PROCESSING_SECONDS));
        var step = m_persistence.PurchaseStepIdentify;
        Log.Info($"[IAPService][CorvanePurchaseSave] step is: {step}");
        if (step == PurchaseStepIdentify.StoreValidated)
            Send(m_paid, attempt: 1);
        else if (step == PurchaseStepIdentify.CorvaneValidated)
            OnAfterCorvanePurchaseSave();
        else
        {
            if (step == PurchaseStepIdentify.InvalidPurchase)
                m_manager.ConfirmPendingPurchase(m_paid);
            else
                Log.Error($"[IAPService][CorvanePurchaseSave] A purchase at the step {step} cannot be saved.");
            ForgetProduct();
        }
    }

    private void Send(BillingProduct paid, int attempt)
    {
        var (itemId, amount) = CurrentProduct switch
        {
            IAPStoreProduct card => (card.ItemRewardID, card.ItemRewardQuantity),
            IAPSpecialOfferData offer => ($"{offer.ID}", 1),
            PiggyBankData => ("Hard_Currency", m_persistence.PiggyBankHardCurrencyAmount),
            var other => (other!.UniqueKey, 1),
        };
        m_isSaving = true;
        CorvaneSDK.PurchasesController.Save(
            amount,
            paid.Receipt,
            itemId,
            paid.StoreId,
            (double)paid.LocalizedPrice,
            GetOrderIDFromReceipt(paid.Receipt) is { Length: > 0 } orderId ? orderId : paid.TransactionId,
            PLATFORM,
            paid.IsoCurrencyCode,
            PurchaseType.CONSUMABLE,
            _ => OnAnswer(paid, attempt, null),
            error => OnAnswer(paid, attempt, error)
        );
    }

    private void OnAnswer(BillingProduct paid, int attempt, CorvaneError? error)
    {
        m_isSaving = false;
        if (m_isDisposed || paid != m_paid)
            return;
        if (error is null)
        {
            m_persistence.SetPurchaseStepIdentify(PurchaseStepIdentify.CorvaneValidated);
            OnAfterCorvanePurchaseSave();
            return;
        }
        Log.Error($"[IAPService][CorvanePurchaseSave] Attempt {attempt} failed: {error.Message}");
        if (m_persistenceManager.TryOfferRestart(error))
            Processing.Hide();
        else if (error.Message == SavePurchase.DUPLICATED)
        {
            ShowDuplicate(error.Message);
            CancelPurchase();
        }
        else if (attempt < SAVE_ATTEMPTS)
            Send(paid, attempt + 1);
        else
            ShowFailure(error.Message);
    }

    private void ShowDuplicate(string error) =>
        ShowOutcome(
            new(
                null,
                () => OpenHelpDesk(error),
                "screen.generic.duplicated_purchase.title",
                "screen.generic.duplicated_purchase.description",
                "button.ok",
                "button.support"
            )
            {
                OffersHelp = true,
            }
        );

    private void ShowFailure(string error) =>
        ShowOutcome(
            new(
                () => OpenHelpDesk(error),
                null,
                "screen.generic.connection_fail.title",
                "screen.generic.purchase_second_fail.description",
                "button.support"
            )
        );

    private void ShowOutcome(GenericScreenData outcome)
    {
        Processing.Hide();
        Dialog.Show(m_dialogFactory.Create(outcome));
    }

    private void OpenHelpDesk(string error)
    {
        Log.Info($"[IAPService]: Error: {error}");
        m_helpDesk.ShowHelpshiftFAQ();
    }
}
