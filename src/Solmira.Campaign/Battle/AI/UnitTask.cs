using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;
using Solmira.Engine.Behaviours;

namespace Solmira.Campaign.Battle.AI;

/// <summary>A task of a unit's tree.</summary>
internal abstract class UnitTask : BehaviourTask
{
    protected UnitBlackboard Board { get; private set; } = null!;
    protected BattleUnit Unit => Board.Unit;
    protected BattleBehaviour BattleManager => Board.BattleManager;
    protected BattleGridNavigationService Navigation => Board.Navigation;

    /// <summary>One that has been taken off the field reads as none.</summary>
    protected BattleUnit? Target
    {
        get => Unit.Target.Exists() ? Unit.Target : null;
        set => Unit.Target = value;
    }

    protected static TaskResult RunningWhile(bool condition) => condition ? TaskResult.Running : TaskResult.Success;

    protected sealed override void OnAttach() => Board = Node.Get<UnitBlackboard>();
}

/// <summary>A task that does its work at once and always succeeds.</summary>
internal abstract class UnitAction : UnitTask
{
    protected abstract void Act();

    protected sealed override TaskResult OnUpdate()
    {
        Act();
        return TaskResult.Success;
    }
}

/// <summary>A task that answers a question.</summary>
internal abstract class UnitConditional : UnitTask
{
    protected abstract bool Holds();

    protected sealed override TaskResult OnUpdate() => Holds() ? TaskResult.Success : TaskResult.Failure;
}
