using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Dragging;
using static Solmira.Campaign.Battle.Spells.PlayerSkillUIItem;

namespace Solmira.Campaign.Battle.Spells;

/// <summary>The face of a ready spell: a tap starts or cancels the aiming, and a drop on the board casts.</summary>
internal sealed class PlayerSkillUIDraggable : DragNDrop
{
    // Small enough to leave the target under it in sight.
    private const float DRAGGED_SCALE = 0.6f;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    /// <summary>The cell under the pointer at the last step of the drag.</summary>
    public BattleGridNode? CurrentNode { get; private set; }

    /// <summary>The unit under the pointer at the last step of the drag.</summary>
    public BattleUnit? CurrentUnit { get; private set; }

    private PlayerSkillUIItem Item => field ??= Node.FindInParents<PlayerSkillUIItem>()!;
    private BattleGridNode? RootNode => m_grid.GetNodeOrDeathNodeByUnit(CurrentUnit) ?? CurrentNode;

    public override void SetInitialPosition()
    {
        base.SetInitialPosition();
        Node.LocalScale = Vector2.One;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_initialPositionSet = true;
        AddOnStartDragCallback(_ => OnStartDrag());
        AddOnDraggingCallback((_, hits) => OnDragging(hits));
        AddPointerUpCallback(_ => OnRelease());
        AddOnFinishDragCallback(_ => OnFinishDrag());
    }

    /// <summary>The foremost unit, whom a click would mean too.</summary>
    private static BattleUnit? FindUnit(List<Node> hits) =>
        hits.Find(static hit => hit.FindInParents<BattleUnit>() is not null)?.FindInParents<BattleUnit>();

    private void OnStartDrag()
    {
        (CurrentUnit, CurrentNode) = (null, null);
        Node.LocalScale = new Vector2(DRAGGED_SCALE);
        Item.SetSkillState(State.PendingNode, 1);
    }

    private void OnDragging(List<Node> hits)
    {
        var before = RootNode;
        (CurrentUnit, CurrentNode) = (FindUnit(hits), hits.FindCell());
        if (RootNode != before)
            Item.ApplyVisualFeedbacksOnDrag(RootNode);
    }

    // The release of a drag comes before its end, so a drop passes through a cancel on its way to the cast.
    private void OnRelease()
    {
        if (Item.CurrentState == State.Interactable)
            Item.SetSkillState(State.PendingNode, 1);
        else if (Item.CurrentState == State.PendingNode)
            Item.CancelSkill(areAllPlayerSkillsFinished: true);
    }

    private void OnFinishDrag()
    {
        if (RootNode is { } target)
            Item.ExecuteSkill(target);
        else
            Item.CancelSkill(areAllPlayerSkillsFinished: true);
        SetInitialPosition();
    }
}
