using Solmira.Common.Tutorial;

namespace Solmira.Resort.Shop.Offers;

/// <summary>
/// Opens the offers that were running when the resort loaded, unless one has been seen since the start of the game: the
/// special offer over whatever greets the player, and the chain offers after it. The HUD's column has them all.
/// </summary>
internal sealed class OfferReminder(TutorialManager tutorialManager)
{
    private readonly List<Action> m_chainOffers = [];
    private Action? m_specialOffer;
    private bool m_isWaiting;

    public static void NoteSeen() => Runtime.Current.Get<Start>().HasSeenOffer = true;

    public void Remind(Action openSpecialOffer)
    {
        m_specialOffer = openSpecialOffer;
        OpenOnceLoaded();
    }

    /// <param name="queueChainOffer">Opens it, or has it wait for the screens in front.</param>
    public void RemindNext(Action queueChainOffer)
    {
        m_chainOffers.Add(queueChainOffer);
        OpenOnceLoaded();
    }

    private void OpenOnceLoaded()
    {
        if (!m_isWaiting)
            Coroutiner.WaitOneFrame(Open);
        m_isWaiting = true;
    }

    private void Open()
    {
        if (Runtime.Current.Get<Start>().HasSeenOffer || tutorialManager.HasActiveTutorial)
            return;
        NoteSeen();
        m_specialOffer?.Invoke();
        m_chainOffers.ForEach(queue => queue());
    }

    /// <summary>Outlives the scene.</summary>
    private sealed class Start
    {
        public bool HasSeenOffer { get; set; }
    }
}
