using Solmira.Common.Platform.Billing;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Offers;

/// <summary>Puts each new offer's price into the pretend store's pocket, so that nobody must save up for what soon ends.</summary>
internal sealed class OfferMoney(PocketMoney pocketMoney, SignalBus signalBus) : IInitializable
{
    public void Initialize()
    {
        signalBus.Subscribe<OnSpecialOfferStartedSignal>(signal => Add(signal.Offer));
        signalBus.Subscribe<OnChainOfferStartedSignal>(signal =>
            signal.ChainOfferData?.ChainOfferStepDatas.ForEach(step => step.Requirements.ForEach(Add))
        );
    }

    private void Add(Requirement cost)
    {
        if (cost is IProduct product)
            Add(product);
    }

    private void Add(IProduct product) => pocketMoney.Left += (decimal)(product.IAPData?.Cost ?? 0);
}
