using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Points at a cell until it is tapped.</summary>
internal class ClickOnNodeTutorialStep(Int2 nodeIndexToPlace) : TutorialStep<OnTapOnGridSignal>
{
    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly UnitSelectionHighlightManager m_highlights = null!;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 GridPointerOffset { get; init; }

    protected override void OnStart() => ForceClickOnGridNode();

    protected override void OnComplete(OnTapOnGridSignal? signal) => m_highlights.RefreshSelectedUnitHighlight();

    protected void ForceClickOnGridNode(params ReadOnlySpan<Node> alsoTouchable)
    {
        if (m_grid.FindNode(nodeIndexToPlace) is not { } cell)
        {
            GiveUp($"Node {nodeIndexToPlace} does not exist");
            return;
        }

        m_highlights.SetGlowOnNode(cell);
        Point(new(cell.Node, PointerDirection.Up) { Offset = GridPointerOffset }, [cell.Node, .. alsoTouchable]);
    }
}
