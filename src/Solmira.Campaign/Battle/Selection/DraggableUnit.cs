using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Dragging;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>Lets a hero be dragged while a round is prepared: to a free cell, onto another to swap, or off the board to sell.</summary>
internal sealed partial class DraggableUnit : DragNDrop
{
    private static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    internal required BattleUnit m_battleUnit;
    internal required Collider m_colliderReference;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    private readonly SortingGroup m_lift = new() { SortingLayer = SortingLayers.DRAGGABLES, Enabled = false };
    private BattleGridNode? m_currentGridNode;
    private bool m_yieldsToCells;

    /// <summary>Breaks off a drag, as when the window loses focus. A unit that is not being dragged stays where it is.</summary>
    public override void SetInitialPosition()
    {
        if (!IsDragging)
            return;
        PutDown();
        m_unitManager.ClearDraggableUnit();
    }

    protected override void OnStart()
    {
        Node.With(m_lift);
        SetNeedToAnimateToInitialSpot(false);
        AddOnStartDragCallback(_ => OnStartDrag());
        AddOnDraggingCallback((_, hits) => Hover(hits.FindCell()));
        AddOnFinishDragCallback(_ => OnFinishDrag());
        Listen<OnRoundStateStartedSignal>(UpdateDragEnable);
        Listen<OnSelectedUnitChangeSignal>(signal => YieldToCells(signal.IsSelect));
        Listen<OnBuyUnitSignal>(() => YieldToCells(false));
        UpdateDragEnable();
    }

    private static bool IsFree(BattleGridNode cell) => !cell.IsEnemyNode && cell.IsAvailable();

    private static BattleUnit? AllyOn(BattleGridNode cell) =>
        cell.NodeUnit is { UnitType: BattleUnitType.Ally } ally ? ally : null;

    private void UpdateDragEnable() => Enabled = m_unitManager.CanDragCharacter(m_battleUnit);

    // While something is selected, a tap must reach the cell behind a tall figure.
    private void YieldToCells(bool yields)
    {
        m_yieldsToCells = yields;
        Lift(IsDragging);
    }

    // Carried, the figure is drawn over the shelf, where it must not hide the sell zone from the pointer.
    private void Lift(bool isLifted)
    {
        m_lift.Enabled = isLifted;
        m_colliderReference.Enabled = !isLifted && !m_yieldsToCells;
    }

    private void OnStartDrag()
    {
        m_initialPosition = Node.LocalPosition;
        Lift(true);
        m_unitManager.SetDraggableUnit(m_battleUnit);
    }

    private void Hover(BattleGridNode? cell)
    {
        if (cell == m_currentGridNode)
            return;
        m_currentGridNode?.ClearHighlight(s_grey);
        m_currentGridNode = cell;
        cell?.Highlight(s_grey, invites: IsFree(cell) || AllyOn(cell) is not null);
    }

    private void OnFinishDrag()
    {
        var cell = m_shop.IsOnSellZone ? null : m_currentGridNode;
        PutDown();
        if (cell is not null)
            DropOn(cell);
        else if (m_battleUnit.BattleUnitData is PlayerBattleUnitData hero)
            m_shop.TrySellUnit(hero);
        m_unitManager.ClearDraggableUnit();
    }

    private void PutDown()
    {
        base.SetInitialPosition();
        Lift(false);
        Hover(null);
    }

    private void DropOn(BattleGridNode cell)
    {
        if (IsFree(cell))
        {
            m_unitManager.SetUnitOnCell(m_battleUnit, cell);
            m_signalBus.Fire(new OnUnitDraggedSignal(m_battleUnit));
        }
        else if (AllyOn(cell) is { } other)
            // Set down where it stood, it is placed anew, and goes through a teleport that has opened there.
            m_unitManager.SwapUnitNodes(m_battleUnit, other);
        else if (cell.IsEnemyNode)
            m_shop.ShowEnemyGridNode();
        else
            m_shop.ShowNodeNotAvailable();
    }
}

internal static class PointerHits
{
    /// <summary>The hindmost cell among the nodes under the pointer.</summary>
    public static BattleGridNode? FindCell(this List<Node> hits) =>
        hits.FindLast(static hit => hit.FindInParents<BattleGridNode>() is not null)?.FindInParents<BattleGridNode>();
}
