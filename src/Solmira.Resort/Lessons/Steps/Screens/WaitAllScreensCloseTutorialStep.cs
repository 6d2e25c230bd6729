using Solmira.Common.Tutorial;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Lessons.Steps.Screens;

/// <summary>Lets the player finish with all screens, and with the resort levels that wait to be celebrated.</summary>
internal class WaitAllScreensCloseTutorialStep : TutorialStep
{
    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    protected virtual bool IsDone => m_screenManager.ScreenStackCount == 0 && !m_resortLevelManager.HasRewardToCollect;

    protected sealed override void OnStart()
    {
        var heldBack = LockManager.LockedScreenTypes;
        m_screenManager.AllowHideUsingEscape = true;
        OnLeaving(() =>
        {
            m_screenManager.AllowHideUsingEscape = false;
            LockManager.SetScreensLocked(heldBack);
        });
        Run(WaitForScreens());
    }

    private IEnumerator<Wait> WaitForScreens()
    {
        while (!IsDone)
        {
            if (m_resortLevelManager.HasRewardToCollect)
                Celebrate();
            yield return Wait.Frame;
            LockManager.Unlock();
        }
        CompleteStep();
    }

    // The lesson itself holds this screen back.
    private void Celebrate()
    {
        LockManager.SetScreensLocked(LockShowScreenTypes.None);
        if (!m_screenManager.IsShown<ResortLevelUpScreen>())
            m_resortLevelManager.TryClaimReward();
    }
}

/// <summary>The same, but one screen may stay open.</summary>
internal sealed class WaitAllExceptOneScreenCloseTutorialStep(string screenKey) : WaitAllScreensCloseTutorialStep
{
    protected override bool IsDone =>
        base.IsDone || (m_screenManager.ScreensStack is [var only] && only.Key == screenKey);
}
