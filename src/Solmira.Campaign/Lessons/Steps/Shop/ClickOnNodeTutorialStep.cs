using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Selection;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Points at a cell until it, or one that does as well, is tapped.</summary>
internal class ClickOnNodeTutorialStep(Int2 nodeIndexToPlace) : TutorialStep<OnTapOnGridSignal>
{
    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly UnitSelectionHighlightManager m_highlights = null!;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 GridPointerOffset { get; init; }

    /// <summary>Which free cells of the player's half do as well as the one that is pointed at.</summary>
    public Predicate<Int2> AlsoAllowed { get; init; } = _ => false;

    protected override void OnStart() => ForceClickOnGridNode();

    protected override void OnComplete(OnTapOnGridSignal? signal) => m_highlights.RefreshSelectedUnitHighlight();

    protected void ForceClickOnGridNode(params ReadOnlySpan<Node> alsoTouchable)
    {
        if (m_grid.FindNode(nodeIndexToPlace) is not { } cell)
        {
            GiveUp($"Node {nodeIndexToPlace} does not exist");
            return;
        }

        var others = m_grid
            .AllNodes.Where(other => !other.IsEnemyNode && other.IsAvailable() && AlsoAllowed(other.Index))
            .Select(other => other.Node);
        Point(
            new(cell.Node, PointerDirection.Up) { Offset = GridPointerOffset },
            [cell.Node, .. others, .. alsoTouchable]
        );
        m_highlights.SetGlowOnPlayerAvailableNodes();
    }
}
