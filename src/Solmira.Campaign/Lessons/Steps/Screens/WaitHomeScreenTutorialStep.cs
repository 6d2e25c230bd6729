using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Screens;

/// <summary>Lets the player finish with whatever screens lie over the map or the team, if there are any.</summary>
internal sealed class WaitHomeScreenTutorialStep : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        LockManager.Unlock();
        m_screenManager.AllowHideUsingEscape = true;
        OnLeaving(() => m_screenManager.AllowHideUsingEscape = false);
        Run(WaitForHome());
    }

    private IEnumerator<Wait> WaitForHome()
    {
        yield return Wait.Frame; // At the end of loading, an act that is still owed opens first.
        yield return Wait.Until(() => m_screenManager.IsAtHome);
        CompleteStep();
    }
}
