using Solmira.Resort.Shop.Chains;

namespace Solmira.Resort.Hud.Offers;

internal sealed class HUDChainOffer : HUDOfferEntry
{
    [Inject]
    private readonly ChainOfferManager m_manager = null!;

    public ChainOffer ChainOffer { get; private set; } = null!;

    public static Node Template() => new HUDChainOffer().Build("ChainOffer", "resort/icons/trail");

    public void SetChainOffer(ChainOffer offer)
    {
        ChainOffer = offer;
        Timer.Run(offer.EndDate);
        Visible();
    }

    public override void OnOpenButtonClicked() => m_manager.ShowChainOffer(ChainOffer);

    // The last step moves the end.
    protected override void OnUpdate()
    {
        if (IsVisible && Timer.End != ChainOffer.EndDate)
            Timer.Run(ChainOffer.EndDate);
    }

    protected override void OnTimeUp() => m_manager.FinishChainOffer(ChainOffer.Key);
}
