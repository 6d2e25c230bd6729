using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Screens;

/// <summary>Closes a screen, and waits until it is gone.</summary>
internal sealed class CloseScreenTutorialStep(string screenKey) : TutorialStep<OnScreenAfterHideSignal>
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        if (m_screenManager.FindOpen(screenKey) is { } screen)
            screen.Hide();
        else
            ForceComplete();
    }
}
