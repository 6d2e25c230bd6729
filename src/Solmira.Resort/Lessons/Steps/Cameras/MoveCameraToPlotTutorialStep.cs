using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Editing;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Lessons.Steps.Cameras;

/// <summary>Flies to the nearest lawn that is free for a building, so that it can stand where it first appears.</summary>
internal sealed class MoveCameraToPlotTutorialStep(string buildingKey) : TutorialStep
{
    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly PlotFinder m_plotFinder = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    protected override void OnStart()
    {
        if (m_assetService.GetBuildingIsoTile(buildingKey) is { } tile && m_plotFinder.FindLawn(tile) is { } plot)
            m_cameraManager.MoveAndZoom(
                m_tilemap.GetCellCenterWorld(plot),
                CameraZoom.Medium,
                IfStillRunning(CompleteStep)
            );
        else
            CompleteStep();
    }
}
