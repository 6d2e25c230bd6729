using Solmira.Common.Tutorial;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Lessons.Steps.Cameras;

/// <summary>Flies to something that can be cleared away, and has it clicked.</summary>
/// <param name="fixablePosition">The cell where one is looked for first. Failing that, any will do that lies near the camera.</param>
/// <param name="stepIfNotFound">Where to go on if there is none.</param>
internal sealed class MoveCameraToFixableTutorialStep(Int2 fixablePosition, TutorialBaseStep stepIfNotFound)
    : TutorialStep
{
    /// <summary>Leaves room for the panel that opens over it.</summary>
    private static readonly Vector2 s_overhead = new(0, 2);

    [Inject]
    private readonly FixableService m_fixableService = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    protected override void OnStart()
    {
        CompleteOn<OnScreenAfterShowSignal>(signal => signal.Screen is FixableScreen);
        var fixable =
            m_fixableService.GetFixableByPosition(
                m_tilemap.CellToWorld(fixablePosition),
                tryCreateFixable: true,
                FixableAssets.FALLEN_TREE
            ) ?? m_fixableService.GetNearbyFixables().FirstOrDefault().View;
        if (fixable is not null)
        {
            Run(FlyTo(fixable.Node));
            return;
        }
        JumpTo(stepIfNotFound);
        CompleteStep();
    }

    private IEnumerator<Wait> FlyTo(Node fixable)
    {
        yield return Wait.EndOfFrame;
        m_cameraManager.MoveAndZoom(
            fixable.Position + s_overhead,
            CameraZoom.Medium,
            IfStillRunning(() => PointOut(MapPointing.DownTo(fixable))),
            CameraTweenSpeed.Slow
        );
    }
}
