namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>A box on the market's shelves. Its goods and its price both buy it.</summary>
internal sealed class DrugDealerDealView : Component
{
    public static readonly Vector2 Size = new(250, 288);

    internal required Button m_boxButton;
    internal required Label m_requirementText;
    internal required Image m_itemImage;
    internal required Label m_quantityText;
    internal required Node m_soldOut;

    /// <summary>All that goes when the box is sold.</summary>
    internal required Node[] m_onSale;

    [Inject]
    private readonly DrugDealerService m_service = null!;

    [Inject]
    private readonly DealerTill m_till = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public required Button BuyButton { get; init; }
    public DrugDealerDeal DealerDeal { get; private set; } = null!;

    public static Node Template()
    {
        var crate = Kit.Stack(
                Kit.Picture(WagonKit.ART + "crate-back").Anchored(Anchor.Bottom),
                Kit.Icon(out var item, 136).Anchored(Anchor.Top).Out(out var goods),
                Kit.Picture(WagonKit.ART + "crate-front").Anchored(Anchor.Bottom),
                Kit.Tag(out var quantity).Anchored(Anchor.Bottom, 0, 14).Out(out var tag)
            )
            .Named("Crate")
            .Sized(216, 186);
        var price = WagonKit.CoinPrice(out var buy, out var priceText).Anchored(Anchor.Bottom);
        var soldOut = Kit.Stack(
                Kit.Picture(WagonKit.ART + "sign"),
                Kit.Caption("screen.drug_dealer.sold_out").Pinned(Anchor.Center, 0, -10)
            )
            .Anchored(Anchor.Bottom, 0, 4);
        return Kit.Stack(Kit.Tappable(out var box, crate).Anchored(Anchor.Top, 0, 8), price, soldOut)
            .Sized(Size.X, Size.Y)
            .With(
                new DrugDealerDealView
                {
                    BuyButton = buy,
                    m_boxButton = box,
                    m_requirementText = priceText,
                    m_itemImage = item,
                    m_quantityText = quantity,
                    m_soldOut = soldOut,
                    m_onSale = [goods, tag, price],
                }
            );
    }

    public void SetDrugDealerDeal(DrugDealerDeal deal)
    {
        DealerDeal = deal;
        Node.Name = $"Box{deal.Index}";
        m_soldOut.SetActive(deal.HasBought);
        m_boxButton.Interactable = !deal.HasBought;
        Array.ForEach(m_onSale, part => part.SetActive(!deal.HasBought));
        m_requirementText.Text = m_till.TextOf(deal.Requirement);
        m_quantityText.Text = $"x{deal.Reward.Quantity:N0}";
        m_itemImage.Sprite = m_assetService.GetItemSprite(deal.Item);
    }

    public void OnBuyButtonClicked()
    {
        var goods = DealerDeal.Reward;
        if (!DealerDeal.HasBought && m_till.CanBuy(goods, DealerDeal.Requirement, Retry))
            BuyItem();

        // The market may restock while the player buys coins.
        void Retry()
        {
            if (DealerDeal.Reward == goods)
                OnBuyButtonClicked();
        }
    }

    protected override void OnCreate()
    {
        BuyButton.Clicked += OnBuyButtonClicked;
        m_boxButton.Clicked += OnBuyButtonClicked;
    }

    private void BuyItem()
    {
        var (goods, price) = (DealerDeal.Reward, DealerDeal.Requirement);
        m_service.FinishDeal(DealerDeal);
        m_till.Take(price);
        m_screenManager.GetScreen<DrugDealerScreen>().Harvest.Celebrate([goods], Node.Position);
        SetDrugDealerDeal(DealerDeal);
        m_soldOut.TweenScale(1, 0.25f).From(1.4f).Ease(Ease.OutBack).Unscaled();
        m_signalBus.Fire(
            new OnPlayerBuyItemFromDrugDealerMarketSignal(
                m_till.CurrencyOf(price),
                price.Quantity,
                DealerDeal.Item.Key,
                goods.Quantity,
                m_till.Filled(ItemType.BUD),
                m_till.Filled(ItemType.FACTORY_PRODUCT)
            )
        );
    }

    public sealed class Factory : FactoryBase
    {
        public DrugDealerDealView Create(Node parent) => Container.Instantiate<DrugDealerDealView>(Template(), parent);
    }
}
