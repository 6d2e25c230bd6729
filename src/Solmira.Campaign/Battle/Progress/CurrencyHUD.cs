using Solmira.Common.Hud;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>The coin counter. It catches up with the inventory when it is shown and when a burst of icons has landed.</summary>
internal sealed class CurrencyHUD : HUDBase
{
    internal required Label m_amount;

    [Inject]
    private readonly InventoryPersistence m_inventory = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    /// <summary>The large coin, where the small ones start and land.</summary>
    public required Node Coin { get; init; }

    public static Node Template()
    {
        var counter = Kit.Counter("battle-coin", out var coin, out var amount).Named(nameof(HUDElements.CurrencyHUD));
        return counter.With(new CanvasGroup(), new CurrencyHUD { m_amount = amount, Coin = coin });
    }

    public override void Visible()
    {
        base.Visible();
        UpdateCurrency();
    }

    public void UpdateCurrency() => m_amount.SetNumber(m_inventory.GetItemQuantity(ItemConstants.SoftCurrency));

    protected override void OnEnable() => m_signalBus.Subscribe<OnExplosionEnd>(UpdateCurrency);

    protected override void OnDisable() => m_signalBus.Unsubscribe<OnExplosionEnd>(UpdateCurrency);
}
