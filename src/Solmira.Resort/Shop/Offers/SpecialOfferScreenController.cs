using Solmira.Common.Platform.Billing;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Offers;

internal sealed class SpecialOfferScreenController(
    SpecialOffer specialOffer,
    BillingProduct product,
    IAPSpecialOfferData data,
    IIAPManager manager
) : IScreenController
{
    public SpecialOffer SpecialOffer => specialOffer;
    public IAPSpecialOfferData IapSpecialOfferData => data;
    public string OfferResource => data.Resource;
    public List<Reward> Rewards => data.Rewards;
    public float Percentage => data.Discount;
    public string ActorKey => data.ActorKey;
    public string OfferMoney => product.LocalizedPriceString;

    /// <summary>The price before the discount, if there is one.</summary>
    public string? FullRealMoney => manager.FetchFullPrice(data);

    public sealed class Factory(IIAPManager manager)
    {
        public SpecialOfferScreenController Create(
            SpecialOffer offer,
            BillingProduct product,
            IAPSpecialOfferData data
        ) => new(offer, product, data, manager);
    }
}
