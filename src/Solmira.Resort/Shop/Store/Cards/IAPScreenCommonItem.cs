using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A ware that is paid with an item, at the second tap.</summary>
internal sealed class IAPScreenCommonItem : IAPScreenProductItem
{
    private const string TOKEN_KEY = "solmira_token";

    internal required TooltipConfirmSpendHC m_confirmation;

    public static Node Template(string stand)
    {
        var parts = CardParts.Make(stand, ButtonStyle.Reward);
        parts.Price.Node.Add(TooltipConfirmSpendHC.Template(out var confirmation));
        return parts.Assemble(new IAPScreenCommonItem { Parts = parts, m_confirmation = confirmation });
    }

    public override void OnBuy()
    {
        if (Product.IsFree)
            Pay();
        else if (CheckPrice())
            m_confirmation.ShowTooltip(Pay);
    }

    private void Pay() =>
        PayAndGrant(
            AnalyticsOrigin.StoreItem,
            Product.RequirementKey == TOKEN_KEY ? AnalyticsOrigin.SolmiraTokens : AnalyticsOrigin.Diamond
        );
}
