using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Slides the grid one column to the left, and brings the column that left back as the last.</summary>
internal sealed class RuinsMovementService
{
    public const float ANIMATION_DURATION = 1;

    [Inject]
    private readonly RuinsGridService m_gridService = null!;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly RuinsMovementSettings m_settings = null!;

    [Inject]
    private readonly RuinsCamera m_ruinsCamera = null!;

    [Inject]
    private readonly ShakeMotionService m_shakeService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private int m_animationQueueCount;
    private ShakeMotionInfo? m_shakeInfo;

    public bool IsMoving { get; private set; }

    /// <summary>A slide that is asked for during another follows it.</summary>
    public void MoveGrid()
    {
        if (IsMoving)
            m_animationQueueCount++;
        else
            DoMoveGrid();
    }

    private void DoMoveGrid()
    {
        IsMoving = true;
        m_animationQueueCount = Math.Max(0, m_animationQueueCount - 1);
        var view = m_gridService.RuinsGridView!;
        var slide = Tween.Together(view.MoveBackground());
        foreach (var column in m_gridService.RuinsColumns)
            column.AnimateToLeft(slide);
        slide.For(view).OnComplete(OnMovementComplete);
        ExecuteShake();
        m_signalBus.Fire<OnRuinsStartMovingSignal>();
    }

    private void ExecuteShake()
    {
        m_shakeInfo = new ShakeMotionInfo(
            m_settings.ShakeIntensity,
            m_settings.ShakeDuration,
            m_ruinsCamera.InitialPosition,
            m_ruinsCamera.Node
        );
        m_shakeService.Shake(m_shakeInfo, m_settings.ShakeType);
    }

    private void OnMovementComplete()
    {
        foreach (var column in m_gridService.RuinsColumns)
            column.OnCompleteMovement();
        SetFirstColumnOnFinish();
        CheckExplodingBlocks();
        StopShake();
        m_signalBus.Fire<OnRuinsEndSingleMovementSignal>();
        ScheduleNextMovement();
    }

    private void SetFirstColumnOnFinish()
    {
        if (m_persistence.RuinsGrid.Count == 0)
            return;
        m_persistence.DeleteColumn();
        m_persistence.IncreaseRuinsProgress();
        m_gridService.ReinsertFirstColumn();
        m_gridService.UpdateColumn(RuinsGridService.GRID_WIDTH - 1);
    }

    private void CheckExplodingBlocks()
    {
        foreach (var column in m_gridService.RuinsColumns)
            column.CheckExplodingBlocks();
    }

    private void StopShake()
    {
        if (m_shakeInfo is not null && m_shakeService.IsShaking(m_shakeInfo))
            m_shakeService.StopShaking(m_shakeInfo);
    }

    private void ScheduleNextMovement()
    {
        if (m_animationQueueCount > 0)
        {
            DoMoveGrid();
            return;
        }
        IsMoving = false;
        m_persistence.ClearLastBlockVisited();
        m_signalBus.Fire<OnRuinsStoppedSignal>();
    }
}
