using Solmira.Common.Tutorial;

namespace Solmira.Resort.Lessons.Steps.Screens;

/// <summary>Lets the player act freely until a screen has closed.</summary>
internal class WaitScreenCloseTutorialStep(string screenKey) : TutorialStep
{
    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    public string ScreenKey => screenKey;

    protected override void OnStart()
    {
        CompleteOn<OnScreenAfterHideSignal>(signal => signal.Screen.Key == screenKey);
        LockManager.Unlock();
        m_screenManager.AllowHideUsingEscape = true;
        OnLeaving(() => m_screenManager.AllowHideUsingEscape = false);
    }
}
