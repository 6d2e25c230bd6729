using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>A basket with one of the quantities that the dealer has found. Buying it ends the errand.</summary>
internal sealed class DrugDealerFetchItemsView : Component
{
    internal required Label m_quantityText;
    internal required Label m_priceText;

    /// <summary>Each further offer shows one more.</summary>
    internal required Image[] m_itemIcons;

    [Inject]
    private readonly DrugDealerManager m_manager = null!;

    [Inject]
    private readonly DrugDealerService m_service = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly DealerTill m_till = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private DrugDealerFetchItems m_drugDealerFetchItems = null!;

    public required Button BuyButton { get; init; }

    public static Node Template()
    {
        var basket = Kit.Stack(
            Kit.Picture(WagonKit.ART + "basket-back"),
            Kit.Icon(out var third, 120).Pinned(Anchor.Center, 66, 30),
            Kit.Icon(out var second, 120).Pinned(Anchor.Center, -66, 30),
            Kit.Icon(out var first, 150).Pinned(Anchor.Center, 0, 26),
            Kit.Picture(WagonKit.ART + "basket-front"),
            Kit.Pill(Kit.Number(out var quantity)).AtLeast(110).Anchored(Anchor.Bottom, 0, 28)
        );
        return Kit.Column(basket, WagonKit.CoinPrice(out var buy, out var price).AtLeast(230, 104))
            .Gap(4)
            .ClickedAsAWhole(buy)
            .With(
                new DrugDealerFetchItemsView
                {
                    BuyButton = buy,
                    m_quantityText = quantity,
                    m_priceText = price,
                    m_itemIcons = [first, second, third],
                }
            );
    }

    public void SetFetchItem(DrugDealerFetchItems offer)
    {
        (m_drugDealerFetchItems, Node.Name) = (offer, $"Offer{offer.ContractIndex}");
        m_quantityText.Text = $"x{offer.Reward.Quantity:N0}";
        m_priceText.Text = m_till.TextOf(offer.Requirement);
        foreach (var (index, icon) in m_itemIcons.Index())
        {
            icon.Sprite = m_assetService.GetItemSprite(offer.Item);
            icon.Node.SetActive(index < Math.Min(offer.ContractIndex, offer.Reward.Quantity));
        }
    }

    protected override void OnCreate() => BuyButton.Clicked += OnButtonClicked;

    private void OnButtonClicked()
    {
        var (goods, price, _, _) = m_drugDealerFetchItems;
        if (m_persistence.CurrentDealerItem is not null && m_till.CanBuy(goods, price, OnButtonClicked))
            HireDealer(price, goods);
    }

    private void HireDealer(ItemRequirement price, ItemReward goods)
    {
        m_persistence.SetSingleContractState(false);
        m_persistence.SetCurrentDealerItem(null);
        m_service.FinishFetchItem(goods);
        m_till.Take(price);
        m_explosionService.DoItemSpentExplosion(price, Node, m_screenManager.GetScreen<DrugDealerHiringScreen>().Hide);
        m_screenManager.GetScreen<DrugDealerScreen>().Harvest.Celebrate([goods], Node.Position);
        m_signalBus.Fire(
            new OnPlayerbuyItemFromDealerContractSignal(
                m_till.CurrencyOf(price),
                price.Quantity,
                m_drugDealerFetchItems.Item.Key,
                m_tutorialManager.IsTutorialActive(),
                goods.Quantity,
                m_till.Filled(ItemType.BUD),
                m_till.Filled(ItemType.FACTORY_PRODUCT),
                m_manager.DrugDealerHiringData.ElementAtOrDefault(m_persistence.HiringTimeType)?.HiringTime ?? 0,
                m_drugDealerFetchItems.ContractIndex,
                (int)Math.Max(0, (m_persistence.HiringTime - m_timeManager.UtcNow).TotalSeconds)
            )
        );
    }

    public sealed class Factory : FactoryBase
    {
        public DrugDealerFetchItemsView Create(Node parent) =>
            Container.Instantiate<DrugDealerFetchItemsView>(Template(), parent);
    }
}
