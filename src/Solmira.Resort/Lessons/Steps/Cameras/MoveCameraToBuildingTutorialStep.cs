using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Lessons.Steps.Cameras;

/// <summary>Flies to a building, and leaves room for a hint above it.</summary>
internal sealed class MoveCameraToBuildingTutorialStep(string buildingKey) : TutorialStep
{
    private static readonly Vector2 s_overhead = new(0, 1.5f);

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    protected override void OnStart()
    {
        if (m_buildingService.FindSite(buildingKey) is { } view)
            m_cameraManager.MoveAndZoom(
                view.CenterBuildingView() + s_overhead,
                CameraZoom.Medium,
                IfStillRunning(CompleteStep)
            );
        else
            CompleteStep();
    }
}
