using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>
/// Lights a strip around a unit, as wide as the way from one cell to another on its right. Nothing calls this yet.
/// </summary>
internal sealed class ActiveVignetteAreaAroundUnitTutorialStep(
    string characterKey,
    Int2 initialNodeIndex,
    Int2 targetNodeIndex
) : SpotlightTutorialStep
{
    private const float HEIGHT = 100;

    [Inject]
    private readonly SquareVignetteEffect m_squareVignette = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    protected override void Execute()
    {
        if (m_unitManager.GetBattleUnitByKey(characterKey) is not { } unit)
            ReportMissing($"unit {characterKey}");
        else if (m_grid.FindNode(initialNodeIndex) is { } initial && m_grid.FindNode(targetNodeIndex) is { } target)
            m_squareVignette.KeepPlaced(() =>
                m_squareVignette.SetOverlay(
                    unit.Node,
                    new Vector2(XOf(target) - XOf(initial), HEIGHT),
                    default,
                    Darkness,
                    SortingLayers.CLICKABLE
                )
            );
        else
            ReportMissing($"nodes {initialNodeIndex} to {targetNodeIndex}");
    }

    private float XOf(BattleGridNode cell) =>
        CameraService.GetWorldToScreenPosition(cell.Node, m_squareVignette.CanvasRect).X;
}
