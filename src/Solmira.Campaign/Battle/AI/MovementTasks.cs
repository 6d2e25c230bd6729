using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;
using Solmira.Engine.Behaviours;

namespace Solmira.Campaign.Battle.AI;

/// <summary>There is a target to walk to.</summary>
internal sealed class BD_CanMove : UnitConditional
{
    protected override bool Holds()
    {
        if (Target is null)
            Log.Info($"Unit without target: {Node.Name}");
        return Target is not null;
    }
}

/// <summary>The unit stands still, and there is no way to its target.</summary>
internal sealed class BD_CantMove : UnitTask
{
    private const TaskResult CAN_REACH = TaskResult.Failure;
    private const TaskResult CAN_NOT_REACH = TaskResult.Success;

    protected override TaskResult OnUpdate()
    {
        if (Target is not { } target)
            return CAN_NOT_REACH;
        if (Navigation.IsUnitMoving(Unit))
            return CAN_REACH;
        return Navigation.GetPathForTarget(Unit, target).Status == TargetCalculationStatus.CannotComplete
            ? CAN_NOT_REACH
            : CAN_REACH;
    }
}

/// <summary>The unit is on its way to another cell.</summary>
internal sealed class IsMoving : UnitConditional
{
    protected override bool Holds() => Navigation.IsUnitMoving(Unit);
}

/// <summary>The unit stands within reach of its target.</summary>
internal sealed class IsInReach : UnitConditional
{
    protected override bool Holds() =>
        Target is { } target && !Navigation.IsUnitMoving(Unit) && Navigation.TargetInRangeOfCharacter(Unit, target);
}

/// <summary>Walks cell by cell until the target is in range; waits where it is while there is no way.</summary>
internal sealed class BD_MoveToTarget : UnitTask
{
    private PathToUnitStrategy? m_walk;

    protected override void OnStart()
    {
        if (Target is { } target)
            WalkTo(target);
    }

    protected override TaskResult OnUpdate()
    {
        if (Target is not { } target)
            return TaskResult.Failure;
        if (Navigation.IsUnitMoving(Unit))
            return TaskResult.Running;
        if (Navigation.TargetInRangeOfCharacter(Unit, target))
            return TaskResult.Success;

        if (Navigation.GetPathForTarget(Unit, target).Status != TargetCalculationStatus.CannotComplete)
            WalkTo(target);
        return TaskResult.Running;
    }

    // A walk under way cannot be replaced, so it is redirected; it would otherwise go on towards a fallen target.
    private void WalkTo(BattleUnit target)
    {
        m_walk ??= new PathToUnitStrategy(target);
        m_walk.Target = target;
        Navigation.TrySetUnitTargetStrategy(Unit, m_walk);
    }
}

/// <summary>
/// Moves in a straight line, heedless of the grid: to the target or, without one, to a fixed point.
/// Nothing calls this yet.
/// </summary>
internal sealed class BD_MoveToTargetSimple(Vector2 targetPosition = default, float arriveDistance = 0.1f) : UnitTask
{
    private float m_speed;

    protected override void OnStart() => m_speed = Unit.GetCurrentStat(Stats.Speed);

    protected override TaskResult OnUpdate()
    {
        var goal = Target?.Node.Position ?? targetPosition;
        if (Vector2.Distance(Node.Position, goal) < arriveDistance)
            return TaskResult.Success;
        Node.Position = MathX.MoveTowards(Node.Position, goal, m_speed * Time.Delta);
        return TaskResult.Running;
    }
}
