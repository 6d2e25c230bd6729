/*
 * Asks the player to confirm a pretend purchase and reports the outcome through the controller's
 * Answer callback. OnBeforeShow fills in the product and presumes a cancellation; the buy and fail
 * buttons replace that outcome through Close before hiding. OnAfterHide then passes on whatever
 * m_failure holds, so each way of closing ends in the same callback. In LocalStoreBilling that
 * callback takes the money and records the transaction.
 */
using Solmira.Common.Services.Logging;

namespace Solmira.Common.Platform.Billing;

/// <param name="Title">Empty for the product's own.</param>
/// <param name="Answer">Hears why nothing was bought, or null for a purchase, once the dialog has closed.</param>
internal sealed record PretendStoreScreenController(
    BillingProduct Product,
    string Title,
    PocketMoney PocketMoney,
    Action<BillingFailure?> Answer
) : IScreenController;

/// <summary>The pretend store's question. Whatever closes it, other than its buttons, cancels.</summary>
internal sealed class PretendStoreScreen : UIScreen<PretendStoreScreenController>
{
    internal required Label m_name;
    internal required Label m_price;
    internal required Label m_pocketMoney;
    internal required Button m_buyButton;
    internal required Button m_cancelButton;
    internal required Button m_failButton;

    /// <summary>
    /// The outcome to report once the dialog has closed; null means bought.
    /// </summary>
    private BillingFailure? m_failure;

    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(),
                Kit.Dialog(
                        Kit.Title("billing.title", ButtonStyle.Secondary),
                        Kit.Entry(
                            Kit.Icon("bag", 96),
                            Kit.Heading(out var name),
                            Kit.Spacer(),
                            Kit.Heading(out var price)
                        ),
                        Kit.Body("billing.notice"),
                        Kit.Heading(out var pocketMoney),
                        Kit.Row(
                            Kit.Button(ButtonStyle.Secondary, "billing.cancel", out var cancel).Named("PretendCancel"),
                            Kit.Button(ButtonStyle.Danger, "billing.fail", out var fail).Named("PretendFail"),
                            Kit.Button(ButtonStyle.Primary, "billing.buy", out var buy).Named("PretendBuy")
                        )
                    )
                    .AtLeast(860)
                    .Out(out var dialog)
            )
            .Popping(dialog)
            .With(
                new PretendStoreScreen
                {
                    m_name = name,
                    m_price = price,
                    m_pocketMoney = pocketMoney,
                    m_buyButton = buy,
                    m_cancelButton = cancel,
                    m_failButton = fail,
                    ShouldShowWorld = true,
                }
            );

    protected override void OnInit()
    {
        m_buyButton.Clicked += () => Close(null);
        m_failButton.Clicked += () => Close(BillingFailure.Declined);
        // Needs no outcome of its own, since OnBeforeShow has already set UserCancelled.
        m_cancelButton.Clicked += Hide;
    }

    protected override void OnBeforeShow()
    {
        var product = Controller.Product;
        // Must be set at each showing: a null left from an earlier purchase would make closing the
        // dialog count as buying.
        m_failure = BillingFailure.UserCancelled;
        m_name.Text = Controller.Title is "" ? product.LocalizedTitle : Controller.Title;
        m_price.Text = product.LocalizedPriceString;
        var (left, isPutAside) = (Controller.PocketMoney.Left, Controller.PocketMoney.IsPutAside(product));
        m_pocketMoney.Text = isPutAside
            ? m_i18N.Get("billing.put_aside", product.LocalizedPriceString)
            : m_i18N.Get("billing.pocket_money", $"${left:0.00}");
        // Goods put aside can be bought whatever is left, because Pay then uses up the set-aside
        // entry and leaves the pocket money alone. Otherwise the price must fit: with 5 left, a
        // product at 5 is allowed and one at 5.99 is not.
        m_buyButton.AllowIf(isPutAside || product.LocalizedPrice <= left, "greyed.pocket_money");
        m_failButton.Node.SetActive(TavishLogHandler.IsPlayerDebugger());
    }

    protected override void OnAfterHide() => Controller.Answer(m_failure);

    /// <summary>
    /// The outcome is stored before Hide, because OnAfterHide reads it.
    /// </summary>
    private void Close(BillingFailure? failure)
    {
        m_failure = failure;
        Hide();
    }
}
