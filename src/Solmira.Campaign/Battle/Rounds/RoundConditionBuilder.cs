namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Makes the conditions of the round states. The arguments are matched to the constructor by type.</summary>
internal sealed class RoundConditionBuilder(Container container, ResultConditionData conditionData) : IBuilder
{
    public T Create<T>(params object[] args) => container.Create<T>(args.AsSpan());

    public T CreateFromData<T>(Enum enumDataType, params object[] args) =>
        conditionData.GetResultConditionByKey((StageCondition)enumDataType) is { } type
            ? (T)container.Create(type, args.AsSpan())
            : throw new ArgumentOutOfRangeException(nameof(enumDataType), enumDataType, "It names no condition.");
}

/// <summary>The class behind each victory condition that a stage can name.</summary>
internal sealed class ResultConditionData
{
    private readonly Dictionary<StageCondition, Type> m_conditions = new()
    {
        [StageCondition.KillAllEnemies] = typeof(TeamEliminatedTransitionCondition),
    };

    public Type? GetResultConditionByKey(StageCondition key)
    {
        if (!m_conditions.TryGetValue(key, out var type))
            Log.Warning("No condition was found");
        return type;
    }
}

/// <summary>Makes a transition condition from the name of its class. Nothing calls this yet.</summary>
internal sealed class ResultConditionAdapter(Container container)
{
    public IRoundStateTransitionCondition? GetResultConditionByKey(string key)
    {
        var contract = typeof(IRoundStateTransitionCondition);
        if (
            contract.Assembly.GetType($"{contract.Namespace}.{key}") is { IsAbstract: false } type
            && type.IsAssignableTo(contract)
        )
            return (IRoundStateTransitionCondition)container.Create(type);
        Log.Warning("No condition was found!");
        return null;
    }
}
