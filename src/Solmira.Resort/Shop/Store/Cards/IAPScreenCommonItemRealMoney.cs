namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A pack for real money. While its bonus lasts, it shows the plain amount struck out beside the double.</summary>
internal sealed class IAPScreenCommonItemRealMoney : IAPScreenProductItem
{
    internal required Label m_oldQuantityText;

    public static Node Template()
    {
        var parts = CardParts.Make("pink", ButtonStyle.Primary);
        parts.Bonus.Add(PriceTag.StruckOut(out var plain, 22).Pinned(Anchor.Center, -91, -96));
        return parts.Assemble(new IAPScreenCommonItemRealMoney { Parts = parts, m_oldQuantityText = plain });
    }

    public override void OnBuy() => m_iapService.Buy(Product);

    protected override void SetData()
    {
        base.SetData();
        m_oldQuantityText.Text = m_currencyService.GetMultipliedHardCurrencyValueAsText(
            Product.ItemRewardQuantity,
            (int)ItemID.Hard_Currency
        );
    }
}
