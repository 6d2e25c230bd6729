using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Production.Rooms;

/// <summary>The price of one more tray or machine, in any item. It asks twice, and leaves the charging to its listener.</summary>
internal sealed class SlotPriceButton(ActionType purpose) : Component
{
    internal required Image m_currencyIconToBuySlot;
    internal required Label m_priceValueText;
    internal required TooltipConfirmSpendHC m_tooltipConfirmHC;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_buyMissingItems = null!;

    private ItemRequirement m_requirement = null!;

    /// <summary>The player can pay and has tapped twice.</summary>
    public event Action? Confirmed;

    public required Button Button { get; init; }
    public Label PriceText => m_priceValueText;

    /// <param name="purpose">What missing items are bought for.</param>
    public static Node Template(out SlotPriceButton price, ActionType purpose)
    {
        var node = Kit.Button(
            ButtonStyle.Reward,
            out var button,
            Kit.Icon(out var icon, 54),
            Kit.Number(out var amount),
            TooltipConfirmSpendHC.Template(out var confirm)
        );
        price = new SlotPriceButton(purpose)
        {
            Button = button,
            m_currencyIconToBuySlot = icon,
            m_priceValueText = amount,
            m_tooltipConfirmHC = confirm,
        };
        return node.Named("BuySlot").Gap(4).Padded(new Edges(16, 4, 20, 22)).AtLeast(140, 104).With(price);
    }

    public void Show(int itemId, int price)
    {
        m_requirement = new ItemRequirement(itemId, price);
        m_currencyIconToBuySlot.Sprite = m_assetService.GetItemSprite(m_itemManager.GetItem(itemId));
        m_priceValueText.Text = m_currencyService.GetMultipliedHardCurrencyValueAsText(price, itemId);
    }

    public void ConfirmSpend()
    {
        if (m_storageManager.GetItemAmount(m_requirement.ItemId) >= m_requirement.Quantity)
            m_tooltipConfirmHC.ShowTooltip(Confirmed);
        else if (m_requirement.ItemId == (int)ItemID.Hard_Currency)
            m_inAppShop.Open();
        else if (!m_screenManager.IsShown<BuyMissingItemScreen>())
            m_buyMissingItems.Offer([m_requirement], ConfirmSpend, purpose);
    }

    protected override void OnCreate() => Button.Clicked += ConfirmSpend;
}
