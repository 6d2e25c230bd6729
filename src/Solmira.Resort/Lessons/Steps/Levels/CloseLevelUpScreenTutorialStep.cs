using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Celebrations;

namespace Solmira.Resort.Lessons.Steps.Levels;

/// <summary>Lets the player take the rewards of the level that is on the screen.</summary>
internal sealed class CloseLevelUpScreenTutorialStep : TutorialStep
{
    private const int MOST_FRAMES = 1000;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly LevelScreenHold m_hold = null!;

    private LevelUpScreen Screen => m_screenManager.GetScreen<LevelUpScreen>();

    protected override void OnStart() => Run(WaitUntilReady());

    private IEnumerator<Wait> WaitUntilReady()
    {
        while (m_hold.IsHeld)
            yield return Wait.Frame;
        for (var frame = 0; frame < MOST_FRAMES && Screen.IsShown() && !Screen.IsScreenReady; frame++)
            yield return Wait.Frame;

        if (!Screen.IsShown())
        {
            CompleteStep();
            yield break;
        }
        Point(new(Screen.OkButton.Node, PointerDirection.Left), [Screen.OkButton.Node, Screen.m_scrollView.Node]);
        CompleteOn<OnScreenAfterHideSignal>(signal => signal.Screen is LevelUpScreen);
    }
}
