using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Lessons.Steps.Quests;

/// <summary>
/// Has the open quest claimed, or closed. Without the button, the step is complete. Nothing calls this yet.
/// </summary>
internal sealed class ClickOnQuestScreenButtonTutorialStep(Func<QuestScreen, Button> pick)
    : ClickOnScreenButtonTutorialStep
{
    protected override void OnStart()
    {
        CompleteOn<OnScreenBeforeHideSignal>(signal => signal.Screen is QuestScreen);
        if (m_screenManager.GetScreen<QuestScreen>() is var screen && pick(screen) is { Node.IsActive: true } button)
            ActivatePointer(button);
        else
            CompleteStep();
    }
}

/// <summary>Has the lens of one of the open quest's goals clicked.</summary>
internal sealed class GoToQuestScreenTutorialStep(int goalButtonIndex) : TutorialStep
{
    private const int FRAMES_TO_LAY_OUT = 3;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        var screen = m_screenManager.GetScreen<QuestScreen>();
        if (!screen.IsShown())
            GiveUp("Quest screen should be open");
        else if (screen.Goals.ElementAtOrDefault(goalButtonIndex) is { GoToButton.Node.IsActive: true } goal)
        {
            CompleteOn<OnScreenAfterHideSignal>(signal => signal.Screen is QuestScreen);
            Run(Coroutiner.WaitForFrames(FRAMES_TO_LAY_OUT, () => Select(goal)));
        }
        else
            GiveUp($"The quest \"{screen.QuestKey}\" has no button for its goal {goalButtonIndex}");
    }

    private void Select(GoalItem goal)
    {
        Point(new(goal.GoToButton.Node, PointerDirection.LowerLeft, PointerType.CURVE_ARROW), [goal.Node]);
        Illuminate(goal.GoToButton.Node, OverlaySize.Small);
    }
}

/// <summary>Waits for the camera that a lens has sent off, and a moment for what it finds there to open.</summary>
internal sealed class WaitForGoToTutorialStep : TutorialStep
{
    private const float WAIT_SECONDS = 1;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        if (m_cameraManager.IsTweening())
            Run(WaitForArrival());
        else
            CompleteStep();
    }

    private IEnumerator<Wait> WaitForArrival()
    {
        yield return Wait.While(() => m_cameraManager.IsTweening() && m_screenManager.ScreenStackCount == 0);
        yield return Wait.Seconds(WAIT_SECONDS);
        CompleteStep();
    }
}
