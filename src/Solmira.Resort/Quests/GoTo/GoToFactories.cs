using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>Makes the action of one class of goal.</summary>
[Collected]
internal interface IGoToFactory
{
    Type GoalType { get; }

    IGoTo Create(GoalBase goal);
}

/// <inheritdoc cref="IGoToFactory"/>
internal sealed class GoToFactory<TGoal, TAction> : TavishFactory<TGoal, TAction>, IGoToFactory
    where TGoal : GoalBase
    where TAction : GoTo<TGoal>
{
    public Type GoalType => typeof(TGoal);

    IGoTo IGoToFactory.Create(GoalBase goal) => Create((TGoal)goal);

    protected override TAction OnCreate(TGoal goal)
    {
        var action = Container.Create<TAction>();
        action.Goal = goal;
        return action;
    }
}

/// <summary>Picks a goal's action by the goal's exact class.</summary>
internal sealed class GenericGoToFactory
{
    private readonly Dictionary<Type, IGoToFactory> m_goToFactories = [];

    public GenericGoToFactory(List<IGoToFactory> factories)
    {
        foreach (var factory in factories)
            if (!m_goToFactories.TryAdd(factory.GoalType, factory))
                Log.Warning(
                    $"[GenericGoToFactory]: Looks like there's more than one factory bound to {factory.GoalType}. Discarding {factory.GetType()}"
                );
    }

    /// <returns>Null for a goal that leads nowhere, such as a level.</returns>
    public IGoTo? Create(GoalBase goal)
    {
        if (m_goToFactories.TryGetValue(goal.GetType(), out var factory))
            return factory.Create(goal);
        Log.Warning($"[GenericGoalToFactory.Create]: No factory found for {goal.GetType()}, returning null");
        return null;
    }
}
