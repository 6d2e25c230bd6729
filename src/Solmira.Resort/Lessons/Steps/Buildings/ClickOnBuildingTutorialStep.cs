using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Has a building clicked, or its construction finished. Without the building, the whole tutorial ends.</summary>
internal sealed class ClickOnBuildingTutorialStep(string buildingKey) : SelectBuildingTutorialStep
{
    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    public bool HideCurrentScreen { get; init; }
    public bool IsOnlyUnlockedBuilding { get; init; }

    /// <summary>Goes on only after the ribbon that the click cuts has fallen.</summary>
    public bool WaitScissorAnimationToAllowCompletion { get; init; }

    protected override void OnStart()
    {
        if (HideCurrentScreen)
            m_screenManager.GetLastScreen()?.Hide();
        var view =
            m_buildingService.GetBuildingView(buildingKey, IsOnlyUnlockedBuilding)
            ?? m_buildingService.GetBuildingView(buildingKey);
        if (view is null)
        {
            Log.Error($"Building {buildingKey} on tutorial step was not found");
            EndTutorial();
            return;
        }
        Listen<OnBuildingClickedSignal>(signal =>
        {
            if (signal.Building.ModelKey == buildingKey)
                OnClick(view);
        });
        CompleteOn<OnBuildingConstructionEndedSignal>(signal => signal.Building.ModelKey == buildingKey);
        Select(view);
    }

    private void OnClick(BuildingView view)
    {
        if (!WaitScissorAnimationToAllowCompletion)
        {
            CompleteStep();
            return;
        }
        TutorialPointer.HidePointer();
        m_cameraManager.Zoom(CameraZoom.Fixable, ease: Ease.OutSine);
        Run(WaitForRibbon(view));
    }

    private IEnumerator<Wait> WaitForRibbon(BuildingView view)
    {
        yield return Wait.Until(view.BuildingViewAnimationController.IsScissorAnimationEnded);
        CompleteStep();
    }
}
