namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A pack for real money. While its bonus lasts, it shows the plain amount struck out beside the double.</summary>
internal sealed class IAPScreenCommonItemRealMoney : IAPScreenProductItem
{
    internal required Node m_oldQuantity;
    internal required Label m_oldQuantityText;

    public static Node Template()
    {
        var parts = CardParts.Make("pink", ButtonStyle.Primary);
        parts.Amounts.Add(PriceTag.StruckOut(out var plain, 28).AlignedSelf(Align.End).Out(out var plainAmount));
        return parts.Assemble(
            new IAPScreenCommonItemRealMoney
            {
                Parts = parts,
                m_oldQuantity = plainAmount,
                m_oldQuantityText = plain,
            }
        );
    }

    public override void OnBuy() => m_iapService.Buy(Product);

    protected override void SetData()
    {
        base.SetData();
        m_oldQuantity.SetActive(Parts.Bonus.IsActiveSelf);
        m_oldQuantityText.Text = m_currencyService.GetMultipliedHardCurrencyValueAsText(
            Product.ItemRewardQuantity,
            (int)ItemID.Hard_Currency
        );
    }
}
