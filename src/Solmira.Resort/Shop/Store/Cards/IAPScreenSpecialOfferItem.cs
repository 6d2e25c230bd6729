using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A running offer: its first reward large, the others beside it, its discount and its time.</summary>
internal sealed class IAPScreenSpecialOfferItem : IAPScreenItemBase<IAPSpecialOfferData>
{
    private const float REWARD_SIZE = 92;

    internal required RewardList m_extraRewards;
    internal required Node m_percentage;
    internal required Label m_percentageText;
    internal required Node m_fullPrice;
    internal required Label m_fullPriceText;

    protected override bool HasTooltip => false;

    public static Node Template()
    {
        var parts = CardParts.Make("offer", ButtonStyle.Primary, wareX: -126);
        parts.Amounts.Pinned(Anchor.Center, 0, -62);
        parts.Timer.Node.Pinned(Anchor.Bottom, -136, 46);
        parts.Price.Node.Anchored(Anchor.BottomRight, 22, 14);
        var extras = new RewardList(() => ResortKit.Reward(out _, REWARD_SIZE));
        var percentage = Kit.Stack(Kit.Text(Theme.Small, out var percentageText))
            .On("kit/badge")
            .Sized(96, 88)
            .Pinned(Anchor.TopLeft, 46, -50);
        var fullPrice = PriceTag.StruckOut(out var fullPriceText, 26).Pinned(Anchor.Bottom, 128, 132);
        var card = new IAPScreenSpecialOfferItem
        {
            Parts = parts,
            m_extraRewards = extras,
            m_percentage = percentage,
            m_percentageText = percentageText,
            m_fullPrice = fullPrice,
            m_fullPriceText = fullPriceText,
        };
        return parts.Assemble(
            card,
            Kit.Grid(2).Gap(8).With(extras).Pinned(Anchor.Center, 122, 38),
            percentage,
            fullPrice
        );
    }

    public override void OnBuy() => m_iapService.Buy(Product);

    protected override void SetData()
    {
        Parts.Name.Text = m_i18N.Get($"screen.iap.title.{Product.Key}");
        ShowPrices();
        var rewards = Product.Rewards.FindAll(reward => reward is ItemReward or ShopItemReward);
        Parts.Ware.Construct(rewards.FirstOrDefault());
        Parts.Ware.Icon.Sprite = m_assetService.FindPackSprite(Product.Resource) ?? Parts.Ware.Icon.Sprite;
        m_extraRewards.Show([.. rewards.Skip(1)]);

        var running = m_persistence.GetSpecialOfferByID(Product.ID);
        Parts.Timer.Node.SetActive(running is { IsEndless: false });
        if (running is { IsEndless: false })
            Parts.Timer.Run(running.EndDate, TimeSpan.FromSeconds(running.DurationInSeconds));
    }

    private void ShowPrices()
    {
        Parts.Price.Show(m_iapManager.FetchPrice(Product.IAPData!));
        m_percentage.SetActive(Product.Discount > 0);
        m_percentageText.Text = $"{Product.Discount:0}%\nOFF";
        m_fullPriceText.Text = m_iapManager.FetchFullPrice(Product) ?? "";
        m_fullPrice.SetActive(m_fullPriceText.Text != "");
    }
}
