using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A pack for real money. While its bonus lasts, it shows the plain amount struck out beside the double.</summary>
internal sealed class IAPScreenCommonItemRealMoney : IAPScreenProductItem
{
    internal required Node m_bonusContainer;
    internal required Label m_oldQuantityText;

    public static Node Template()
    {
        var parts = CardParts.Make("pink", ButtonStyle.Primary);
        var bonus = Kit.Stack(
                Kit.Plate(Theme.Danger.Base, Kit.Text(Theme.Small, "screen.iap.bonus")).Padded(14, 4).Pinned(Anchor.Top, 58, -98),
                PriceTag.StruckOut(out var plain, 22).Pinned(Anchor.Center, -91, -96)
            )
            .Named("Bonus")
            .Fill();
        return parts.Assemble(new IAPScreenCommonItemRealMoney { Parts = parts, m_bonusContainer = bonus, m_oldQuantityText = plain }, bonus);
    }

    public override void OnBuy() => m_iapService.Buy(Product);

    protected override void OnStart() => Listen<OnProductPurchaseSuccessSignal>(SetData);

    protected override void SetData()
    {
        base.SetData();
        var hasBonus = m_iapService.HasBonusOffer(Product.OfferKey);
        m_bonusContainer.SetActive(hasBonus);
        m_oldQuantityText.Text = Amount(1);
        Parts.Ware.HorizontalText.Text = Amount(hasBonus ? IAPService.BONUS_MULTIPLIER : 1);
    }

    private string Amount(int multiplier) =>
        m_currencyService.GetMultipliedHardCurrencyValueAsText(multiplier * Product.ItemRewardQuantity, (int)ItemID.Hard_Currency);
}
