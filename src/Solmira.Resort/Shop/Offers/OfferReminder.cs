using Solmira.Common.Tutorial;

namespace Solmira.Resort.Shop.Offers;

/// <summary>
/// Opens an offer that was running when the resort loaded: one in each start of the game, and none if anything else
/// greets the player. The HUD's column has them all.
/// </summary>
internal sealed class OfferReminder
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private Action? m_show;

    /// <summary>The first that asks during a load is shown once all else has had its turn.</summary>
    public void Ask(Action show)
    {
        if (m_show is null)
            Coroutiner.WaitOneFrame(ShowUnlessGreeted);
        m_show ??= show;
    }

    private void ShowUnlessGreeted()
    {
        var start = Runtime.Current.Get<Start>();
        if (start.HasReminded || m_screenManager.ScreenStackCount > 0 || m_tutorialManager.HasActiveTutorial)
            return;
        start.HasReminded = true;
        m_show?.Invoke();
    }

    /// <summary>Outlives the scene.</summary>
    private sealed class Start
    {
        public bool HasReminded { get; set; }
    }
}
