using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>Where the pivot of a hole between two cells lies.</summary>
internal enum VignettePosition
{
    InitialNode,
    TargetNode,
    Center,
}

/// <summary>Lights the stretch of the board that two cells span. Nothing calls this yet.</summary>
internal sealed class ActiveVignetteBetweenNodesTutorialStep(
    Int2 initialNodeIndex,
    Int2 targetNodeIndex,
    VignettePosition vignettePosition = VignettePosition.InitialNode,
    OverlayType overlayType = OverlayType.Square
) : SpotlightTutorialStep(vignetteOrderLayer: 0, pivotX: 0)
{
    [Inject]
    private readonly BattleGridService m_grid = null!;

    public Vector2 ExpandVignette { get; init; }
    public Vector2 VignetteOffset { get; init; }

    protected override void Execute()
    {
        if (m_grid.FindNode(initialNodeIndex) is { } initial && m_grid.FindNode(targetNodeIndex) is { } target)
            m_vignette.KeepPlaced(() => Place(initial, target));
        else
            ReportMissing($"nodes {initialNodeIndex} to {targetNodeIndex}");
    }

    private void Place(BattleGridNode initial, BattleGridNode target)
    {
        var (from, to) = (OnCanvas(initial.WorldPosition), OnCanvas(target.WorldPosition));
        var nodeSize = OnCanvas(initial.WorldPosition + initial.Size) - from;
        var size = Vector2.Abs(to - from) + nodeSize + ExpandVignette;
        var position = vignettePosition switch
        {
            VignettePosition.InitialNode => from,
            VignettePosition.TargetNode => to,
            _ => (from + to) / 2,
        };
        m_vignette.SetOverlay(
            null,
            overlayType,
            OverlaySize.Custom,
            size,
            position + VignetteOffset,
            Darkness,
            SortingLayers.CLICKABLE,
            VignetteOrderLayer,
            Pivot
        );
    }

    private Vector2 OnCanvas(Vector2 point) =>
        CameraService.GetWorldToScreenPosition(point, Camera.Main, m_vignette.CanvasRect);
}
