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

    private PointerEvent? m_press;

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

    public override void OnPointerDown(PointerEvent pointer)
    {
        m_press = pointer;
        base.OnPointerDown(pointer);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        if (Item.IsLoaded)
            base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (IsDragging)
            base.OnDrag(pointer);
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

    // Who has taken hold too early gets the spell in hand as soon as it is ready.
    protected override void OnUpdate()
    {
        if (IsDragging || ActiveDrag != this || m_press is not { IsDragging: true })
            return;
        OnBeginDrag(m_press);
        OnDrag(m_press);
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
        else
            Item.SayItIsLoading();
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
