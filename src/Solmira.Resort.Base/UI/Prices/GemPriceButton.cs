using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI.Prices;

/// <summary>A golden button with a price in gems. It asks twice, and leaves the charging to its listener.</summary>
internal sealed class GemPriceButton : Component
{
    private const int GEMS = (int)ItemID.Hard_Currency;

    internal required Label m_priceText;
    internal required Node m_gem;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    private int? m_price;

    /// <summary>The player can pay and has tapped twice; or once, if it is free.</summary>
    public event Action? Confirmed;

    /// <summary>The player has tapped with too few gems. Without a listener, the player is sent to the store.</summary>
    public event Action? Refused;

    public required Button Button { get; init; }
    public required TooltipConfirmSpendHC Confirmation { get; init; }

    /// <summary>Of the word that stands in for a price of nothing.</summary>
    public FontStyleType FreeStyle { get; set; } = FontStyleType.LightBlue;

    /// <summary>Even a price of nothing takes two taps.</summary>
    public bool AsksWhenFree { get; set; }

    /// <summary>Cheap to set every frame. The question was asked of one price: it closes when that rises, or nothing is left to pay.</summary>
    public int Price
    {
        get => m_price ?? 0;
        set
        {
            if (m_price == value)
                return;
            if ((value > m_price || value <= 0) && Confirmation.IsShown)
                Confirmation.DoHideAnimation();
            m_price = value;
            m_gem.SetActive(value > 0);
            m_priceText.Text =
                value > 0
                    ? m_currencyService.GetMultipliedHardCurrencyValueAsText(value, GEMS)
                    : m_i18N.Get("word.free");
            m_assetService.ChangeFontByPreset(m_priceText, value > 0 ? FontStyleType.Purple : FreeStyle);
        }
    }

    protected override void OnCreate() => Button.Clicked += OnClicked;

    private void OnClicked()
    {
        if (Price <= 0 && !AsksWhenFree)
            Confirmed?.Invoke();
        else if (m_storageManager.GetItemAmount(GEMS) >= Price)
            Confirmation.ShowTooltip(Confirmed);
        else if (Refused is null)
            m_inAppShop.Open();
        else
            Refused();
    }
}
