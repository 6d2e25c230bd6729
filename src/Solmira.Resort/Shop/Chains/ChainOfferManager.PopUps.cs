using Solmira.Common.Tutorial;
using Solmira.Resort.Shop.Offers;

namespace Solmira.Resort.Shop.Chains;

// An offer's screen opens by itself when nothing else is going on.
internal sealed partial class ChainOfferManager
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly OfferReminder m_reminder = null!;

    /// <summary>By key, since an offer may be started anew while it waits.</summary>
    private readonly List<string> m_chainOffersToShow = [];

    public bool IsChainOfferAvailableToShow() =>
        m_screenManager.ScreenStackCount == 0 && !m_tutorialManager.HasActiveTutorial;

    /// <summary>With only one step left, it no longer opens by itself.</summary>
    public void CheckChainOfferPopUp(ChainOffer offer) => CheckChainOfferPopUp(offer, TryShowChainOffer);

    public void TryShowChainOffer(ChainOffer offer)
    {
        if (IsChainOfferAvailableToShow())
            ShowChainOffer(offer);
        else if (!m_chainOffersToShow.Contains(offer.Key))
            m_chainOffersToShow.Add(offer.Key);
    }

    public void TryShowChainOffer()
    {
        if (m_chainOffersToShow is [var key, ..] && m_persistence.GetChainOfferActive(key) is { } offer)
            TryShowChainOffer(offer);
    }

    public void ShowChainOffer(ChainOffer offer)
    {
        m_chainOffersToShow.Remove(offer.Key);
        if (GetChainOfferData(offer.Key) is not { } data)
            return;
        OfferReminder.NoteSeen();
        m_screenManager.GetScreen<ChainOfferScreen>().Show(new(offer, data));
    }

    private void CheckChainOfferPopUp(ChainOffer offer, Action<ChainOffer> show)
    {
        if (ChainOfferDatas.Find(row => row.Key == offer.Key) is not { } data)
            FinishChainOffer(offer);
        else if (data.IsPopUp && m_persistence.GetChainOfferProgress(offer.Key) < data.ChainOfferStepDatas.Count)
            show(offer);
    }
}
