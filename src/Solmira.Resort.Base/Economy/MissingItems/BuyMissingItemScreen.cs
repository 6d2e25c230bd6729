using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Economy.MissingItems;

/// <summary>Offers all that the player lacks of a cost at one price, and then lets the caller try again.</summary>
internal sealed class BuyMissingItemScreen : UIScreen<BuyMissingItemScreenController>
{
    private const int GEMS = (int)ItemID.Hard_Currency;

    internal required Cart m_cart;
    internal required CellList<ItemView> m_items;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    [Inject]
    private readonly IItemMakers m_itemMakers = null!;

    public Button CloseButton => m_cart.CloseButton;

    public static Node Template()
    {
        var items = new CellList<ItemView>(() => ResortKit.Item(out _, Cart.WARE_SIZE));
        return Cart.Template("screen.buy_missing_item", Kit.Row().With(items), out var cart)
            .With(new BuyMissingItemScreen { m_cart = cart, m_items = items });
    }

    protected override void OnInit() => m_cart.BuyButton.Clicked += OnBuyClick;

    protected override void OnBeforeShow()
    {
        Controller.CalculateTotalCost();
        m_cart.Greeting.Text = string.Join('\n', Makers().Prepend(m_i18N.GetAny("screen.buy_missing_item.subtitle")));
        m_items.Show(
            Controller.ItemsQuantities,
            (cell, missing) => cell.Construct(missing.Key, $"x{missing.Value.Quantity:N0}")
        );
        m_cart.PriceText.Text = m_currencyService.GetMultipliedHardCurrencyValueAsText(Controller.TotalValue, GEMS);
        m_cart.ShowPrice(!Controller.LacksOnlyGems);
    }

    protected override void OnRefresh() => OnBeforeShow();

    /// <summary>Where the player can get what is missing without gems.</summary>
    private IEnumerable<string> Makers() =>
        from item in Controller.ItemsQuantities.Keys
        let maker = m_itemMakers.MakerOf(item)
        where maker is not null
        select m_i18N.Get("screen.buy_missing_item.maker", item.Name, maker);

    private void OnBuyClick()
    {
        if (!Controller.LacksOnlyGems && Controller.CanAfford)
        {
            m_explosionService.DoItemSpentExplosion(
                new ItemRequirement(GEMS, Controller.TotalValue),
                m_cart.BuyButton.Node,
                finishAllExplosionCallback: OnExplosionFinished
            );
            return;
        }
        m_inAppShop.Open();
        if (Controller.LacksOnlyGems)
            Hide();
    }

    private void OnExplosionFinished()
    {
        Controller.Purchase();
        Hide();
        Controller.Callback?.Invoke();
    }
}
