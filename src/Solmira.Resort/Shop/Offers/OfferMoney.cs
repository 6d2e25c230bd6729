using Solmira.Common.Platform.Billing;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Offers;

/// <summary>Puts the price of each new offer aside, so that nobody must save up for what soon ends.</summary>
internal sealed class OfferMoney(PocketMoney pocketMoney, SignalBus signalBus) : IInitializable
{
    public void Initialize()
    {
        signalBus.Subscribe<OnSpecialOfferStartedSignal>(signal => PutAside(signal.Offer));
        signalBus.Subscribe<OnChainOfferStartedSignal>(signal =>
            signal.ChainOfferData?.ChainOfferStepDatas.ForEach(step => step.Requirements.ForEach(PutAside))
        );
    }

    private void PutAside(Requirement cost)
    {
        if (cost is IProduct product)
            PutAside(product);
    }

    private void PutAside(IProduct product)
    {
        if (product.IAPData is { } data)
            pocketMoney.PutAside(data.GetStoreID());
    }
}
