using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>
/// Lights some cells and shows the drag to the first. A drop anywhere else leaves the step open. Nothing calls this yet.
/// </summary>
internal sealed class MoveBattleUnitTutorialStep(string unitKey, Int2 nodeIndex, params Int2[] allowedNodes)
    : DragUnitTutorialStep
{
    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    /// <inheritdoc cref="TutorialPointer.Data.DestinationOffset"/>
    public Vector2 NodeOffset { get; init; }

    protected override void OnStart()
    {
        if (unitKey == "")
            GiveUp("Unit key cannot be empty!");
        else if (
            m_unitManager.GetBattleUnitByKey(unitKey) is not { } unit
            || m_grid.GetNodeOrDeathNodeByUnit(unit) is not { } start
        )
            GiveUp($"Can't find unit to move: {unitKey}");
        else if (m_grid.FindNode(nodeIndex) is not { } target)
            GiveUp($"Node {nodeIndex} does not exist");
        else
            Guide(unit, start, [target, .. allowedNodes.Select(m_grid.FindNode).OfType<BattleGridNode>()]);
    }

    private void Guide(BattleUnit unit, BattleGridNode start, List<BattleGridNode> goals)
    {
        List<BattleGridNode> lit = [start, .. goals];
        ShowDrag(unit, goals[0].Node, lit.Select(cell => cell.Node), NodeOffset);
        Light();
        m_shop.IsSellLocked = true;
        OnLeaving(() =>
        {
            m_shop.IsSellLocked = false;
            lit.ForEach(cell => cell.ClearHighlight());
        });

        Listen<OnFinishDragUnitSignal>(OnEndDrag);

        // Every end of a drag puts the cells out.
        void OnEndDrag(OnFinishDragUnitSignal signal)
        {
            if (goals.Exists(cell => cell.NodeUnit == unit))
                CompleteStep();
            else
                Light();
        }

        void Light() => lit.ForEach(cell => cell.Highlight());
    }
}
