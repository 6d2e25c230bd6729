/*
 * Holds a lesson until the screen with the given key is up: OnStart completes at once if it is
 * shown, and otherwise compares the key of every screen that opens.
 */
namespace Solmira.Common.Tutorial.Steps.Screens;

/// <summary>Waits until a screen has opened, unless it is shown already.</summary>
internal sealed class WaitOpenScreenTutorialStep(string screenName, bool unlockPlayer = false) : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        if (unlockPlayer)
            LockManager.Unlock();
        if (m_screenManager.IsShown(screenName))
            CompleteStep();
        else
            Listen<OnScreenAfterShowSignal>(OnScreenShown);
    }

    protected override void OnComplete() => LockManager.Lock();

    private void OnScreenShown(OnScreenAfterShowSignal signal)
    {
        // Run ties the one-frame delay to the step, so completing it earlier stops the pending
        // call.
        if (signal.Screen.Key == screenName)
            Run(Coroutiner.WaitForFrames(1, CompleteStep));
    }
}
